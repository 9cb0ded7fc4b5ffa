#include "game/core/analytics/AnalyticsController.h"

#include "game/basics/Configs.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/environment/GeoInformationController.h"
#include "game/core/state/GameState.h"
#include "runtime/Numbers.h"

namespace Rerorod {

GameState& BaseAnalyticsSubController::Game() const {
    return Owner.Owner;
}

QL::AnalyticsFacade& BaseAnalyticsSubController::Analytics() {
    return GameAnalytics::Facade();
}

AnalyticsController::AnalyticsController(GameState& owner) : StateController(owner) {}

void AnalyticsController::Init() {
    for (const auto& controller : _controllers) controller->Init();
}

void AnalyticsController::PostLoad() {
    StateController::PostLoad();
    for (const auto& controller : _controllers) controller->PostInit();
}

void AnalyticsController::Reset() {
    StateController::Reset();
    _controllers.clear();
}

void AnalyticsController::SetStateKey(const std::string& key, const std::string& value) {
    const std::string* present = _state->SavedKeys.Find(key);
    if (key.empty() || (present && *present == value)) return;
    _state->SavedKeys.Set(key, value);
    Owner.Save(false);
}

bool AnalyticsController::IsAvailableInCurrentCountry() const {
    return !Configs::IsProd() || Owner.GeoInformationController->UserCountryCode() == "US";
}

bool AnalyticsController::IsFirstTier() const {
    return Runtime::ParseLenient<int32_t>(GetStateKey(CountryTierKey)).value_or(1) == 1;
}

}  // namespace Rerorod
