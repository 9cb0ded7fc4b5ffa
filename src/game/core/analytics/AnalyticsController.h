#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/core/analytics/AnalyticsControllerState.h"
#include "game/core/state/StateController.h"

namespace Rerorod {

class BaseAnalyticsSubController;

/// Turns what happens in the game into analytics events, and keeps the user properties up to date. The work
/// is done by sub-controllers, one for each area, which are called in their order; one that fails keeps those
/// after it from their turn.
class AnalyticsController : public StateController<AnalyticsControllerState> {
public:
    static constexpr const char* CountryTierKey = "country_tier";

    explicit AnalyticsController(GameState& owner);

    void Init() override;
    void PostLoad() override;
    void Reset() override;

    template <class T>
    T& AddController() {
        return static_cast<T&>(*_controllers.emplace_back(std::make_shared<T>(*this)));
    }
    /// Null when there is none of that class.
    template <class T>
    T* GetController() const {
        for (const auto& controller : _controllers) {
            if (T* found = dynamic_cast<T*>(controller.get())) return found;
        }
        return nullptr;
    }

    /// What sub-controllers keep in the save; empty when missing.
    std::string GetStateKey(const std::string& key) const { return _state->SavedKeys.Get(key); }
    void SetStateKey(const std::string& key, const std::string& value);

    bool IsAvailableInCurrentCountry() const;
    /// True also when the country's tier is not known.
    bool IsFirstTier() const;

private:
    std::vector<std::shared_ptr<BaseAnalyticsSubController>> _controllers;
};

}  // namespace Rerorod
