#pragma once

#include "game/core/analytics/AnalyticsController.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/UserProperties.h"
#include "game/core/state/GameState.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

/// Watches one area of the game for analytics. Its subscriptions end with it.
class BaseAnalyticsSubController : public std::enable_shared_from_this<BaseAnalyticsSubController> {
public:
    explicit BaseAnalyticsSubController(AnalyticsController& owner) : Owner(owner) {}
    virtual ~BaseAnalyticsSubController() = default;

    /// Subscribes.
    virtual void Init() {}
    /// The save is loaded: the first user properties and the events of the start are due.
    virtual void PostInit() { Refresh(); }

protected:
    /// Brings the area's user properties up to date.
    virtual void Refresh() {}

    /// One handler for each kind of event.
    template <class Event>
    void On(std::function<void(const Event&)> handler) {
        QL::EventManager::Subscribe<Event>(this, {this, "analytics", std::move(handler)});
    }
    template <class Event>
    void RefreshOn() {
        On<Event>([this](const Event&) { Refresh(); });
    }

    GameState& Game() const { return Owner.Owner; }
    static QL::AnalyticsFacade& Analytics() { return GameAnalytics::Facade(); }
    static void Set(const std::string& userProperty, const QL::AnalyticsValue& value) {
        Analytics().SetUserProperty(userProperty, value);
    }

    AnalyticsController& Owner;
};

}  // namespace Rerorod
