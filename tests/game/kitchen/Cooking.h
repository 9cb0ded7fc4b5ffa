/*
 * Adds the kitchen tests' common steps to TestKitchen: cooking a burger, waiting for food or for a
 * seat, and pausing. The waits run until their condition holds, and their last argument names what
 * was awaited.
 */
#pragma once

#include <doctest/doctest.h>

#include "game/core/state/PauseController.h"
#include "game/events/KitchenEvents.h"
#include "game/events/LevelEvents.h"
#include "game/events/ResourceEvents.h"
#include "game/kitchen/places/BaseRerorodPlace.h"
#include "game/kitchen/places/FoodPlace.h"
#include "game/kitchen/visitors/VisitorsHolder.h"
#include "game/kitchen/visitors/VisitorsManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "support/Heard.h"
#include "support/TestKitchen.h"

using namespace Rerorod;
using QL::EventManager;

struct Cook : TestKitchen {
    using TestKitchen::TestKitchen;

    /// Onto the first bare plate.
    void FryBurger() {
        Tap("Cutlets");
        WaitUntilOn("Pan1", "BurgerCutletsReady");
        Tap("Pan1");
    }
    // Compares the whole text, so a place that holds anything besides these foods does not count.
    void WaitUntilOn(const std::string& place, const std::string& foods) {
        WaitUntil([&] { return On(place) == foods; }, foods + " on " + place);
    }
    void WaitForOrder(int seat) {
        WaitUntil([&] { return Seat(seat).IsWaiting(); }, "an order");
    }
    void WaitUntilFree(int seat) {
        WaitUntil([&] { return Seat(seat).IsFree(); }, "a free seat");
    }
    /// The game's own pause, as an open window asks for it.
    void Pause(double seconds) {
        // The cook itself is the key to the pause, so the same object has to lift it.
        State().PauseController->PauseBy(this);
        Wait(seconds);
        State().PauseController->UnpauseBy(this);
    }
};
