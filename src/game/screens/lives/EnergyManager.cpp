#include "game/screens/lives/EnergyManager.h"

#include "game/basics/RerorodLogTag.h"
#include "game/config/lives/EnergyInfo.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/state/GameState.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "game/screens/rewards/CurrencyManager.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"

namespace Rerorod {

namespace {

EnergyController& PlayerLives() {
    return *GameState::Instance().EnergyController;
}

bool CheckEnergyPackage(const EnergyPackageInfo* package) {
    if (!package) QL::Log::TraceError(RerorodLogTag::State, "EnergyPackage is null");
    return package != nullptr;
}

}  // namespace

EnergyManager::EnergyManager(std::shared_ptr<CommonWindowsHelper> windowsHelper)
    : _windowsHelper(std::move(windowsHelper)) {
    Name = "EnergyManager";
    _deliveryIntervalAsyncUpdater.Start();
    _endlessEnergyIntervalAsyncUpdater.Start();
}

void EnergyManager::DeInit() {
    _deliveryIntervalAsyncUpdater.Stop();
    _endlessEnergyIntervalAsyncUpdater.Stop();
}

int32_t EnergyManager::MaxEnergy() const {
    return PlayerLives().MaxEnergy();
}

int32_t EnergyManager::CurrentEnergy() const {
    return PlayerLives().EnergyAmount();
}

bool EnergyManager::CanStartLevel() const {
    return PlayerLives().CanStartLevel();
}

bool EnergyManager::IsEndlessEnergy() const {
    return PlayerLives().IsEndlessEnergy();
}

QL::TimeDelta EnergyManager::EndlessEnergyDelta() const {
    return PlayerLives().GetEndlessEnergyDelta();
}

void EnergyManager::ShowEnergyWindow(bool fromWindow) const {
    _windowsHelper->TryShowEnergyWindow();
    if (fromWindow) QL::EventManager::Fire(EnergyDepleted{CurrentEnergy()});
}

bool EnergyManager::CanBuyPackage(const EnergyPackageInfo* package, bool byAds) const {
    if (!CheckEnergyPackage(package)) return false;
    if (package->Ads && byAds) return true;
    const auto currency = GameState::TryGetManager<CurrencyManager>();
    return currency && currency->IsEnough(CurrencyType::Soft, package->Price);
}

bool EnergyManager::TryBuyPackage(const EnergyPackageInfo* package, bool byAds) {
    if (!CheckEnergyPackage(package)) return false;
    // A video that was watched is on the disk already: its life may not wait.
    const UnsaveGroup coinsAndLives = GameState::Instance().BeginGroupSave();
    if (package->Ads && byAds) {
        PlayerLives().AddEnergyAmount(package->EnergyAmount, true, false, 0, "ad_watched");
        return true;
    }
    if (!CurrencyManager::SpendCoinsOrShowShop(package->Price, "energy", "lives_refill")) return false;
    PlayerLives().AddEnergyAmount(package->EnergyAmount, true, false, package->Price, "purchase_life");
    return true;
}

void EnergyManager::CheckEnergyDelivery() {
    EnergyController& lives = PlayerLives();
    if (lives.IsEndlessEnergy()) return;
    if (lives.IsCompleteDelivery()) {
        if (lives.IsMaxEnergy()) return;
        lives.StartDelivery();
    }
    const QL::TimeDelta left = lives.GetDeliveryTimeDelta();
    QL::EventManager::Fire(EnergyTick{left});
    if (left.IsZero()) lives.CompleteDelivery();
}

void EnergyManager::CheckEndlessEnergy() {
    EnergyController& lives = PlayerLives();
    if (lives.IsCompleteEndlessEnergy()) return;
    const QL::TimeDelta left = lives.GetEndlessEnergyDelta();
    QL::EventManager::Fire(EndlessEnergyTick{left});
    if (left.IsZero()) lives.CompleteEndlessEnergy();
}

}  // namespace Rerorod
