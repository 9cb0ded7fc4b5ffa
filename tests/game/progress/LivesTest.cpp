/*
 * Checks how lives are spent, bought, delivered over time and made endless. The controller holds
 * the amounts and times; the cases about passing time first register an EnergyManager as a scene
 * would, then move the clock in units of one delivery.
 */
#include <doctest/doctest.h>

#include "StartedGame.h"
#include "game/config/lives/EnergyInfo.h"
#include "game/core/lives/EnergyController.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/lives/EnergyManager.h"
#include "support/Heard.h"

namespace {

struct LivesGame : StartedGame {
    static EnergyController& Lives() { return *State().EnergyController; }
    static void OpenScene() {
        State().ManagerResolver.AddManager(std::make_shared<EnergyManager>(nullptr), nullptr);
    }
    // Jumps over the deliveries in a single step, then runs for 1.1 seconds. That rest adds to the
    // time passed, so what is left of a delivery can be compared only roughly.
    void PassDeliveries(double count) {
        Engine::World::Get().Step(count * Lives().DeliveryTime().Sec());
        Run(1.1);
    }
};

}  // namespace

TEST_CASE_FIXTURE(LivesGame, "the first lives are given once, and bought ones stay above the maximum") {
    CHECK(Lives().EnergyAmount() == 5);
    CHECK(Lives().TrySpendEnergy());
    // One of five lives is spent before the save; a gift repeated at the next start would show 5
    // again.
    State().Save(true);
    State().Reload();
    CHECK(Lives().EnergyAmount() == 4);

    const EnergyPackageInfo package{.EnergyAmount = 3, .Ads = true};
    // The package lifts 4 to 7, past the maximum of 5. The single life added next changes nothing,
    // as the amount is already above it.
    CHECK(EnergyManager(nullptr).TryBuyPackage(&package, true));
    Lives().AddEnergyAmount(1, false, true);
    CHECK(Lives().EnergyAmount() == 7);
    // Empties the log, so that the comparison below sees the error of the null package alone.
    Log.Take();
    CHECK_FALSE(EnergyManager(nullptr).TryBuyPackage(nullptr, true));
    CHECK(Log.Take() == Texts{"Error: EnergyPackage is null"});

    Lives().DecreaseEnergyAmount(99);
    CHECK_FALSE(Lives().TrySpendEnergy());
    CHECK_FALSE(Lives().CanStartLevel());
    CHECK(Lives().EnergyAmount() == 0);
}

TEST_CASE_FIXTURE(LivesGame, "lives come back step by step, however long nobody looked") {
    Lives().DecreaseEnergyAmount(4);
    CHECK(Lives().GetFullEnergyDeliveryTime() == Lives().DeliveryTime() * 4);
    OpenScene();
    PassDeliveries(0.9);
    CHECK(Lives().EnergyAmount() == 1);

    // With the 0.9 before, 2.25 deliveries have passed: one life has become three, and a quarter
    // of the next delivery is done, which leaves 0.75 of it.
    PassDeliveries(1.35);
    CHECK(Lives().EnergyAmount() == 3);
    CHECK(Lives().GetDeliveryTimeDelta().Sec() ==
          doctest::Approx(Lives().DeliveryTime().Sec() * 0.75).epsilon(0.01));

    PassDeliveries(1000);
    CHECK(Lives().EnergyAmount() == 5);
    CHECK(Lives().IsCompleteDelivery());
}

TEST_CASE_FIXTURE(LivesGame, "endless lives add up, fill the others, cost nothing, and end") {
    OpenScene();
    Heard<EndlessEnergyChanged> changes;
    Lives().DecreaseEnergyAmount(5);
    // The two grants make two deliveries of endless time. It still runs after 1.5; the further
    // 0.5, with the extra seconds of PassDeliveries, goes just past the end.
    for (int i = 0; i < 2; ++i) Lives().AddEndlessEnergy(Lives().DeliveryTime());
    PassDeliveries(1.5);
    // False here does not mean that lives are lacking: the amount is full, and nothing is taken
    // while the endless time runs.
    CHECK_FALSE(Lives().TrySpendEnergy());
    CHECK(Lives().EnergyAmount() == 5);
    CHECK(changes.back().Enabled());

    PassDeliveries(0.5);
    CHECK_FALSE(changes.back().Enabled());
    CHECK(Lives().TrySpendEnergy());
}
