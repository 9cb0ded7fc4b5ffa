/*
 * Mirrors the login state of BrainCloud into user properties and passes the profile id to the
 * crash logger. Any of four login events leads to the same Refresh, which reads the state anew, so
 * the order in which they arrive doesn't matter.
 */
#pragma once

#include "engine/objects/World.h"
#include "game/core/analytics/CustomCrashlyticsLogger.h"
#include "game/core/analytics/sub_controllers/BaseAnalyticsSubController.h"
#include "game/core/context/OrvantaContext.h"
#include "libs/auth/BrainCloudAuthService.h"

namespace Rerorod {

/// Tells how the player is logged in, and to which profile; crash reports get its id too.
class BrainCloudAnalyticsSubController : public BaseAnalyticsSubController {
    using Cloud = QL::BrainCloudAuthService;

public:
    using BaseAnalyticsSubController::BaseAnalyticsSubController;

    void Init() override {
        for (QL::EventBus<>* event : {&Cloud::OnLoggedIn(), &Cloud::OnLoggedOut(), &Cloud::OnUserDeleted(),
                                      &Cloud::OnCachedAuthTypesChanged()})
            event->Subscribe(this, {this, &BrainCloudAnalyticsSubController::Refresh});
    }

private:
    void Refresh() override {
        // Outside play nothing is touched, and the earlier values stay.
        if (!Engine::World::Get().IsPlaying()) return;
        // Identity is tested first, so "Anonymous" means authenticated without one.
        Set(UserProperties::BrainCloudLoginStatus, Cloud::HasIdentity()       ? "Complete"
                                                   : Cloud::IsAuthenticated() ? "Anonymous"
                                                                              : "None");
        const std::string id = Cloud::ProfileId();
        // Without an id the status is already updated, but the last known id is kept.
        if (id.empty()) return;
        Set(UserProperties::BrainCloudId, id);
        // The logger may be absent, so it is checked first.
        if (const auto& crashes = OrvantaContext::Instance().CustomCrashlyticsLogger)
            crashes->SetBrainCloudId(id);
    }
};

}  // namespace Rerorod
