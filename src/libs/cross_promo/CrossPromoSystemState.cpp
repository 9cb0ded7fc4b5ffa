#include "libs/cross_promo/CrossPromoSystemState.h"

#include "libs/cross_promo/CrossPromoExternalSettings.h"
#include "ql/json/ObjectJsonSerializer.h"

namespace QL {

DESCRIBE(CrossPromoSystemState, "QL.CrossPromoSystem.Internal.CrossPromoSystemState") {
    using State = CrossPromoSystemState;
    type.member("CurrentPromoId", &State::CurrentPromoId);
    type.member("CurrentPromoTimeEndStr", &State::CurrentPromoTimeEndStr);
    type.member("NextPromoTimeStartStr", &State::NextPromoTimeStartStr);
    type.member("LastPromoId", &State::LastPromoId);
    type.member("InstalledApps", &State::InstalledApps);
    type.member("LastConfigJsonText", &State::LastConfigJsonText);
    type.member("RewardedPromoHistory", &State::RewardedPromoHistory);
    type.member("PendingRewardPromoIds", &State::PendingRewardPromoIds);
    type.member("SkippedPromoHistory", &State::SkippedPromoHistory);
}

namespace {

constexpr std::string_view PromoTimeForm = "MM/dd/yyyy HH:mm:ss";

Runtime::DateTime ReadPromoTime(const std::string& text) {
    return Runtime::DateTime::ParseExact(text, PromoTimeForm).value_or(Runtime::DateTime::MinValue());
}

}  // namespace

Runtime::DateTime CrossPromoSystemState::CurrentPromoTimeEnd() const {
    return ReadPromoTime(CurrentPromoTimeEndStr);
}

Runtime::DateTime CrossPromoSystemState::NextPromoTimeStart() const {
    return ReadPromoTime(NextPromoTimeStartStr);
}

void CrossPromoSystemState::SetTimes(Runtime::DateTime currentPromoTimeEnd,
                                     Runtime::DateTime nextPromoTimeStart) {
    CurrentPromoTimeEndStr = currentPromoTimeEnd.ToString(PromoTimeForm);
    NextPromoTimeStartStr = nextPromoTimeStart.ToString(PromoTimeForm);
}

void CrossPromoStateManager::LoadState(const std::string& json) {
    if (!_settings.IsFeatureEnabled() || json.empty()) return;
    try {
        State = ObjectJsonSerializer().ToObject<CrossPromoSystemState>(json);
        _settings.Log("Quenlor.StateManager.LoadState: global state successfully loaded from '{0}'", json);
    } catch (const std::exception& failure) {
        _settings.LogError("Quenlor.StateManager.LoadState: failed to load global state from '{0}': {1}",
                           json, failure);
    }
}

void CrossPromoStateManager::SaveState() const {
    if (!_settings.IsFeatureEnabled()) return;
    try {
        const std::string json = ObjectJsonSerializer().ToJson(State);
        _settings.SaveCallback(json);
        _settings.Log("Quenlor.StateManager.SaveState: global state successfully saved: {0}", json);
    } catch (const std::exception& failure) {
        _settings.LogError("Quenlor.StateManager.SaveState: failed to save global state: {0}", failure);
    }
}

}  // namespace QL
