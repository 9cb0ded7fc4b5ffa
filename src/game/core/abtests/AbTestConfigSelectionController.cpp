#include "game/core/abtests/AbTestConfigSelectionController.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "game/config/abtests/AbTestConfigSelectorConfig.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/UserProperties.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/environment/GeoInformationController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "game/events/LevelEvents.h"
#include "game/events/ServiceEvents.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

namespace {

using Selection = AbTestConfigSelectionController;

/// The country's own entry, or else the one for all; null without either.
template <class Entry>
const Entry* FindForCountry(const std::vector<Entry>& entries, const std::string& country) {
    auto found = std::ranges::find(entries, country, &Entry::CountryCode);
    if (country.empty() || found == entries.end())
        found = std::ranges::find(entries, "ALL", &Entry::CountryCode);
    return found == entries.end() ? nullptr : &*found;
}

bool IsAmong(const std::vector<std::string>& names, const std::string& name) {
    return std::ranges::find(names, name) != names.end();
}

}  // namespace

AbTestConfigSelectionController::AbTestConfigSelectionController(GameState& owner, OrvantaContext& context)
    : StateController(owner), _configsLoader(*context.ConfigsLoader) {}

void AbTestConfigSelectionController::Init() {
    QL::EventManager::Subscribe<PurchaseStateUpdated>(this, {this, &Selection::OnPurchaseStateUpdated});
    QL::EventManager::Subscribe<UpdateProgress>(this, {this, &Selection::OnUpdateProgress});
    Owner.GeoInformationController->OnUserCountryCodeChanged.Subscribe(
        this, {this, &Selection::UpdateAbTestConfigVariant});
}

void AbTestConfigSelectionController::PostLoad() {
    StateController::PostLoad();
    // The first choice is made when the tests refresh all configs: until then the saved one holds.
    TryRefreshConfig();
    _isLoaded = true;
}

void AbTestConfigSelectionController::TryRefreshConfig() {
    UpdateAbTestConfigVariant();
}

void AbTestConfigSelectionController::Reset() {
    StateController::Reset();
    _isLoaded = false;
    QL::EventManager::Unsubscribe<PurchaseStateUpdated>({this, &Selection::OnPurchaseStateUpdated});
    QL::EventManager::Unsubscribe<UpdateProgress>({this, &Selection::OnUpdateProgress});
}

std::string AbTestConfigSelectionController::ChooseVariant() {
    _config = _configsLoader.GetLatest<AbTestConfigSelectorConfig>();
    if (!_config || !_isLoaded) return AbTestConfigVariant();
    std::string variant = PayerVariant();
    if (variant.empty()) variant = UaCampaignVariant();
    if (variant.empty()) variant = AnrDeviceVariant();
    if (variant.empty()) variant = FallbackVariant();
    return variant;
}

void AbTestConfigSelectionController::UpdateAbTestConfigVariant() {
    const std::string variant = ChooseVariant();
    if (!_config || !_isLoaded) return;
    GameAnalytics::Facade().SetUserProperty(UserProperties::UaCampaign, UaCampaign());
    GameAnalytics::Facade().SetUserProperty(UserProperties::AnrDevice, IsAnrDevice());

    if (variant == AbTestConfigVariant()) return;
    _state->AbTestConfigVariant = variant.empty() ? std::nullopt : std::optional(variant);
    AbConfigVariantChanged.Fire(variant);
}

void AbTestConfigSelectionController::SaveAndSelect() {
    Owner.Save(true);
    UpdateAbTestConfigVariant();
}

bool AbTestConfigSelectionController::IsPayerStatusRecorded() const {
    return !_state->PayerSetRestaurantName.value_or("").empty();
}

void AbTestConfigSelectionController::OnPurchaseStateUpdated(const PurchaseStateUpdated& purchase) {
    if (!purchase.IsSuccess || IsPayerStatusRecorded() || !Owner.PurchasesController->IsPayer()) return;
    _state->PayerSetRestaurantName = Owner.ProgressController->CurrentEpisode().KitchenName;
    SaveAndSelect();
}

void AbTestConfigSelectionController::OnUpdateProgress(const UpdateProgress& progress) {
    if (!IsPayerStatusRecorded() || progress.NextLevel.RestaurantName() == _state->PayerSetRestaurantName)
        return;
    if (!std::exchange(_state->PayerMovedFromStartRestaurant, true)) SaveAndSelect();
}

std::string AbTestConfigSelectionController::PayerVariant() const {
    const auto* entry =
        FindForCountry(_config->PayerSelectionInfo, Owner.GeoInformationController->UserCountryCode());
    if (!entry || !IsPayerStatusRecorded()) return {};
    return _state->PayerMovedFromStartRestaurant ? entry->NextRestaurantConfigVariant
                                                 : entry->CurrentRestaurantConfigVariant;
}

std::string AbTestConfigSelectionController::UaCampaign() const {
    return _state->UaInfo ? _state->UaInfo->Get(UaCampaignKey) : "";
}

void AbTestConfigSelectionController::UpdateUaInfo(const QL::TextMap& conversionData) {
    if (_state->UaInfo) return;
    _state->UaInfo = conversionData;
    SaveAndSelect();
}

void AbTestConfigSelectionController::OnConversionDataReceived(const QL::TextMap& conversionData) {
    GameState::Instance().AbTestConfigSelectionController->UpdateUaInfo(conversionData);
}

void AbTestConfigSelectionController::OverrideUaCampaign(const std::string& name) {
    if (name == UaCampaign()) return;
    if (!_state->UaInfo) _state->UaInfo.emplace();
    _state->UaInfo->Set(UaCampaignKey, name);
    _state->AfCampaignSetLevelIndex = Owner.ProgressController->FinishedRegularLevelsCount();
    SaveAndSelect();
}

std::string AbTestConfigSelectionController::UaCampaignVariant() const {
    const std::string campaign = UaCampaign();
    if (campaign.empty()) return {};
    for (const UaCampaignInfo& info : _config->AfCampaignInfos) {
        if (IsAmong(Runtime::Split(info.ValuesRaw, ";"), campaign))
            return info.MaxLevelProgress >= _state->AfCampaignSetLevelIndex ? info.ConfigVariant : "";
    }
    return {};
}

bool AbTestConfigSelectionController::IsAnrDevice() const {
    return IsAmong(_config->AnrDevicesConfigsInfo.AffectedDevices, Engine::Device::Shared().Model);
}

std::string AbTestConfigSelectionController::AnrDeviceVariant() const {
    return IsAnrDevice() ? _config->AnrDevicesConfigsInfo.ConfigVariant : "";
}

std::string AbTestConfigSelectionController::FallbackVariant() const {
    const auto* entry =
        FindForCountry(_config->NonPayersConfigsInfo, Owner.GeoInformationController->UserCountryCode());
    return entry ? entry->FallbackConfigVariant : "";
}

std::string AbTestConfigSelectionController::GetDebugInfo() const {
    return Runtime::Format(
        "Payer status recorded: {0}.\nPayer moved from start restaurant: {1}.\nPayer start restaurant {2}\n"
        "AfCampaign: {3}\nCurrent ab test variant: {4}.",
        IsPayerStatusRecorded(), _state->PayerMovedFromStartRestaurant, _state->PayerSetRestaurantName,
        UaCampaign(), AbTestConfigVariant());
}

}  // namespace Rerorod
