#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/core/analytics/AnalyticsControllerState.h"
#include "game/core/state/StateController.h"
#include "runtime/OrderedMap.h"

namespace QL {
class AnalyticsFacade;
}

namespace Rerorod {

class AnalyticsController;

/// Watches one area of the game for analytics. Its subscriptions end with it.
class BaseAnalyticsSubController : public std::enable_shared_from_this<BaseAnalyticsSubController> {
public:
    explicit BaseAnalyticsSubController(AnalyticsController& owner) : Owner(owner) {}
    virtual ~BaseAnalyticsSubController() = default;

    /// Subscribes.
    virtual void Init() {}
    /// The save is loaded: the first user properties and the events of the start are due.
    virtual void PostInit() {}

protected:
    GameState& Game() const;
    static QL::AnalyticsFacade& Analytics();

    AnalyticsController& Owner;
};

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
    /// Also when the tier is not known.
    bool IsFirstTier() const;

private:
    std::vector<std::shared_ptr<BaseAnalyticsSubController>> _controllers;
};

}  // namespace Rerorod
