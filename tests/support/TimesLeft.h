/*
 * Collects the player's waiting times from the energy, advertisement, purchase and booster
 * controllers into one map of names and minutes. Some controllers give a span that is left, others
 * an end time, which is first turned into a span. A last pass drops whatever is not above zero, so
 * a missing name means that nothing is left to wait for.
 */
#pragma once

#include <map>
#include <string>

#include "game/core/ads/AdvertisementController.h"
#include "game/core/ads/AdvertisementState.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "runtime/Text.h"

/// What the player has to wait for, or still has for a while, in minutes. What is over is left out.
inline std::map<std::string, double> TimesLeft() {
    using namespace Rerorod;
    const GameState& state = GameState::Instance();
    const PurchasesController& shop = *state.PurchasesController;
    AdvertisementController& ads = *state.AdvertisementController;
    const auto& savedAds = dynamic_cast<const AdvertisementControllerState&>(*ads.Save());
    // The clock is read once, here, so all end times are measured from the same moment. An end
    // time in the past gives a negative span.
    const auto until = [now = ads.CurrentTime()](Runtime::DateTime time) { return time - now; };

    std::map<std::string, Runtime::TimeSpan> times = {
        {"next life", state.EnergyController->GetDeliveryTimeDelta()},
        {"endless lives", state.EnergyController->GetEndlessEnergyDelta()},
        {"next day of videos", until(savedAds.NextRefreshTime)},
        {"next video for a life", ads.GetRemainingCooldown("energy_refill")},
        {"no ads", until(savedAds.NoAdsEndTime)},
    };
    if (shop.IsDoubleFirstPurchaseStarted()) times["doubled purchase"] = shop.LeftDoublePurchaseTime();
    for (const std::string& sale : shop.VisibleRegularSales())
        times["sale " + sale] = shop.GetLeftSaleTime(sale);
    for (const BoosterType type : state.BoostersController->GetBoosterTypes())
        times[Runtime::ToText(type)] = until(state.BoostersController->GetEndlessBoosterEndTime(type));

    std::map<std::string, double> minutes;
    for (const auto& [name, time] : times) {
        // Fractions stay: 90 seconds become 1.5.
        if (time > Runtime::TimeSpan::Zero()) minutes[name] = time.TotalMinutes();
    }
    return minutes;
}
