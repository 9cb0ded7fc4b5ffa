#include "game/core/live_events/CrossPromoController.h"

#include <algorithm>

#include "engine/files/Files.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/environment/NetUtils.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/live_events/CrossPromoControllerState.h"
#include "game/core/live_events/LiveEventHosting.h"
#include "game/core/live_events/PromoConfigConverter.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "game/events/ServiceEvents.h"
#include "game/events/WindowEvents.h"
#include "libs/cross_promo/AppDetect.h"
#include "libs/cross_promo/CrossPromoConfigSources.h"
#include "libs/cross_promo/CrossPromoSystem.h"
#include "libs/cross_promo/CrossPromoSystemState.h"
#include "ql/configs/loader/IConfigsLoader.h"
#include "ql/core/EventManager.h"
#include "ql/core/PlatformDetector.h"
#include "ql/json/ObjectJsonSerializer.h"
#include "ql/log/Log.h"

namespace Rerorod {

CrossPromoController::CrossPromoController(GameState& owner, TimeController& time,
                                           QL::IConfigsLoader& configsLoader)
    : StateController(owner),
      _time(time),
      _configsLoader(configsLoader),
      _configSource(std::make_shared<QL::ExternalCrossPromoConfigSource>()) {}
CrossPromoController::~CrossPromoController() = default;

void CrossPromoController::PostLoad() {
    StateController::PostLoad();
    if (std::exchange(_state->CacheVer, CacheVer) != CacheVer) CleanUpCachedFiles();
    if (_system) _system->Destroy();
    // The library looks at its promo at once, and needs the config for that.
    TryRefreshConfig();
    CreateSystem();
    QL::EventManager::Subscribe<OnNeededSoft>(this, {this, &CrossPromoController::OnSoftNeeded});
    QL::EventManager::Subscribe<PurchaseStateUpdated>(this, {this, &CrossPromoController::OnPurchase});
    QL::Log::Trace(RerorodLogTag::CrossPromo,
                   "Crosspromo. Current store:" + QL::StoreDetector::CurrentStore());
}

void CrossPromoController::CreateSystem() {
    QL::CrossPromoExternalSettings host;
    host.LogCallback = [](QL::LogType, std::string_view) {};
    host.IsFeatureEnabledCallback = [this] {
        return Owner.DefsController->FeaturesInfo()->CrossPromoAvailable;
    };
    host.UrlCallback = [] { return NetUtils::GetConfigsFolderUrl("cross_promo"); };
    host.SaveCallback = [this](const std::string& json) {
        if (std::exchange(_state->CrossPromoSystemState, json) != json) Owner.Save(true);
    };
    host.CurrentTimeCallback = [this] { return _time.InterpolatedTime(); };
    host.GlobalLevelIndexCallback = [this] { return Owner.ProgressController->TotalCompletedLevelsCount(); };
    host.IsAppInstalledCallback = [](const std::string& project) {
        return QL::AppDetect::IsAppInstalled(project, true);
    };
    host.AmplitudeLogEventCallback = LogLiveEvent;
    host.ConfigSourceOverride = _configSource;
    host.ManuallyTriggerResourcesProcessing = true;
    _system = std::make_shared<QL::CrossPromoSystem>(std::move(host));
    _system->LoadGlobalState(_state->CrossPromoSystemState.value_or(""));
    _system->Init();
}

void CrossPromoController::TryRefreshConfig() {
    bool isOutdated = false;
    const auto config = _configsLoader.GetOutdatable<ExternalPromoConfig>(isOutdated);
    // A new version of the program may lack the promo that runs, until the latest config has come.
    if (!config || isOutdated || config == _config) return;
    _config = config;
    _configSource->UpdateConfig(
        std::make_shared<QL::PromoConfig>(PromoConfigConverter::ConvertToSubmoduleConfig(*config)));
}

void CrossPromoController::Reset() {
    StateController::Reset();
    if (_system) _system->Destroy();
    QL::EventManager::Unsubscribe<OnNeededSoft>({this, &CrossPromoController::OnSoftNeeded});
    QL::EventManager::Unsubscribe<PurchaseStateUpdated>({this, &CrossPromoController::OnPurchase});
}

void CrossPromoController::OnClockSetBack(Runtime::TimeSpan by) {
    StateController::OnClockSetBack(by);
    std::optional<std::string>& text = _state->CrossPromoSystemState;
    if (!text) return;
    const QL::ObjectJsonSerializer json;
    auto promos = json.ToObject<QL::CrossPromoSystemState>(*text);
    Runtime::DateTime end = promos.CurrentPromoTimeEnd(), next = promos.NextPromoTimeStart();
    BaseState::MoveBack(end, by);
    BaseState::MoveBack(next, by);
    promos.SetTimes(end, next);
    text = json.ToJson(promos);
    if (_system) _system->LoadGlobalState(*text);
}

void CrossPromoController::TryStartPromo() {
    _hasPurchased = false;
    _system->RequestPromoStart();
}

bool CrossPromoController::HasActivePromo() const {
    return _system->CurrentPromoInfo() != nullptr;  // one that waits for the config has nothing to show
}

QL::PublicPromoInfo CrossPromoController::CurrentPromo() const {
    return _system->CurrentPromo();
}

const ExternalPromoInfo* CrossPromoController::GetCurrentPromoConfig() const {
    return FindPromo(_system->CurrentPromoId());
}

std::vector<RewardItemInfo> CrossPromoController::GetCurrentPromoReward() const {
    return FindReward(_system->CurrentPromoId());
}

void CrossPromoController::ApplyPromo() {
    _system->ApplyPromo();
}

bool CrossPromoController::HasPendingRewards() const {
    return _system->HasPendingRewards();
}

QL::PublicPromoInfo CrossPromoController::PendingRewardPromoInfo() const {
    return _system->GetPendingRewardPromoInfo();
}

std::vector<RewardItemInfo> CrossPromoController::GetPendingReward() {
    const QL::PublicPromoInfo promo = PendingRewardPromoInfo();
    if (promo.IsPromoValid) _system->ApplyReward(promo.PromoId);
    return FindReward(promo.PromoId);
}

const ExternalPromoInfo* CrossPromoController::FindPromo(const std::string& promoId) const {
    if (promoId.empty() || !_config) return nullptr;
    const auto promo = std::ranges::find(_config->PromoInfos, promoId, &ExternalPromoInfo::PromoId);
    return promo == _config->PromoInfos.end() ? nullptr : &*promo;
}

std::vector<RewardItemInfo> CrossPromoController::FindReward(const std::string& promoId) const {
    const ExternalPromoInfo* promo = FindPromo(promoId);
    return promo ? promo->Rewards : std::vector<RewardItemInfo>();
}

std::string CrossPromoController::LastPromoId() const {
    return _state->LastPromoId.value_or("");
}

Runtime::DateTime CrossPromoController::LastShownDate() const {
    return _state->LastPromoShownDate;
}

void CrossPromoController::SetAutoOpenedInfo() {
    _state->LastPromoShownDate = _time.InterpolatedTime();
    _state->LastPromoId = _system->CurrentPromoId();
    Owner.Save(true);
}

void CrossPromoController::OnSoftNeeded(const OnNeededSoft& event) {
    _isSoftNeeded = event.IsNeededSoft;
}

void CrossPromoController::OnPurchase(const PurchaseStateUpdated& event) {
    _hasPurchased = event.IsSuccess;
}

void CrossPromoController::ProcessDownloadedResources() {
    _system->ProcessDownloadedResources();
}

void CrossPromoController::CleanUpCachedFiles() {
    try {
        Engine::Files::DeleteFolder(
            Runtime::Format(CachedCrossPromoResourceFormat, Engine::Device::Shared().DataFolder(), ""));
    } catch (const Engine::FileException&) {
        // What could not be deleted is found again below.
    }
    if (_system) _system->ReloadCachedResourcesInfo();
}

bool CrossPromoController::IsFakeAppInstalled(const std::string& appId) const {
    return _system->IsFakeAppInstalled(appId);
}

void CrossPromoController::FakeAppInstall(const std::string& appId) {
    _system->ForceCountAppAsInstalled(appId);
}

void CrossPromoController::FakeAppRemove(const std::string& appId) {
    _system->RemoveForceInstallationStatus(appId);
}

}  // namespace Rerorod
