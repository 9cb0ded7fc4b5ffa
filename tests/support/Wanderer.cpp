/*
 * Taps through the game's screens until a level is free to play, and counts what the player has
 * won and owns. The search repeats a check, one step and a short wait; a step prefers known ways
 * forward and otherwise taps a random button. Those choices draw on Dice, so an added or dropped
 * shuffle changes the way that a seed takes from there on.
 */
#include "support/Wanderer.h"

#include "engine/input/PointerHandlers.h"
#include "engine/ui/widgets/ClickAt.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/levels/ILevelSession.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/dialogs/ExitConfirmationWindow.h"
#include "game/screens/level/tutorials/LevelTutorial.h"
#include "game/screens/phrase/keyboard/Keyboard.h"
#include "game/screens/room/hud/NextLevelButton.h"
#include "runtime/Text.h"

using Engine::Ref;
using Engine::SceneObject;

Ref<SceneObject> Wanderer::SomeButton() {
    std::vector<Ref<SceneObject>> buttons;
    for (const Ref<Engine::IPointerClick>& button :
         Engine::World::Get().FindComponents<Engine::IPointerClick>())
        buttons.emplace_back(&dynamic_cast<Engine::Component&>(*button).Owner());
    // FirstClickable goes by the order of the list, so the shuffle is what makes the choice
    // random.
    Dice.Shuffle(buttons);
    return Engine::FirstClickable(buttons);
}

bool Wanderer::IsAtPuzzle() const {
    if (Scene().empty() || !Rerorod::IsLevelBeingPlayed() || Rerorod::WindowManager::Get().HasWindows())
        return false;
    if (Sees("ServiceSheet") || Sees("An ad would play here")) return false;
    const auto keyboard = Rerorod::Keyboard::Instance;
    // A level without a keyboard passes. A blocked keyboard counts as not ready, unless a tutorial
    // is there.
    return !keyboard || !keyboard->IsInputBlocked() || Find<Rerorod::LevelTutorial>();
}

void Wanderer::FindPuzzle() {
    for (int tries = 0; !IsAtPuzzle(); ++tries) {
        // By now 600 steps have been taken, with 600 * 0.7 = 420 of waiting between them.
        if (tries == 600)
            FAIL("No way leads to a level from '", Scene(), "': ", Runtime::Join(" | ", Texts()));
        StepTowardsPuzzle(tries);
        Wait(0.7);
    }
}

void Wanderer::FindQuietPuzzle() {
    do {
        FindPuzzle();
        // A window that opens during this wait fails the check below, and the search starts again
        // from there.
        Wait(1.5);  // goods that came late have their window here, too
    } while (!IsAtPuzzle());
}

void Wanderer::StepTowardsPuzzle(int tries) {
    if (!Engine::World::Get().IsPlaying()) return Restart();
    // Comes before the random taps, as one of those could confirm the exit.
    if (Find<Rerorod::ExitConfirmationWindow>()) return PressBack();
    // No return here: once the time has passed, the same step goes on to look for a button.
    if (Scene() == "Start" && !State().EnergyController->IsEnoughEnergy(1))
        LetPass(Runtime::TimeSpan::FromMinutes(31));

    if (const auto next = Find<Rerorod::NextLevelButton>()) {
        for (const char* name : {"Play", "Prestige"}) {
            SceneObject& button = *next->Owner().Find(name);
            if (button.IsActive() && Engine::CanClickAt(button)) return Engine::ClickAt(button);
        }
    }
    // Tries 3, 7, 11 and so on go back, which leads out of screens whose buttons only go round in
    // circles.
    if (tries % 4 == 3) return PressBack();
    if (const Ref<SceneObject> button = SomeButton()) Engine::ClickAt(*button);
}

int Wanderer::LevelsWon() {
    const Rerorod::ProgressController& progress = *State().ProgressController;
    return progress.FinishedRegularLevelsCount() + progress.TotalPrestigeLevels();
}

Wanderer::Amounts Wanderer::Owned() {
    using namespace Rerorod;
    Amounts amounts{{"Soft", State().CurrencyController->GetCurrencyValue(CurrencyType::Soft)}};
    for (const BoosterType type : State().BoostersController->GetBoosterTypes())
        amounts[Runtime::ToText(type)] = State().BoostersController->GetBoosterAmount(type);
    return amounts;
}

Wanderer::Amounts Wanderer::OwnedOrEarned() {
    using namespace Rerorod;
    Amounts amounts = Owned();
    for (const RewardsTrack track :
         {RewardsTrack::General, RewardsTrack::AllPurchases, RewardsTrack::LiveEvents}) {
        for (const RewardItemInfo& reward : State().RewardsController->GetAllPendingRewardInfos(track)) {
            // Only names that Owned lists are counted, and rewards with a duration are times, not
            // amounts. With 100 Soft owned and 20 and 5 pending, the result is 125.
            if (amounts.contains(reward.Name) && reward.Duration.IsZero())
                amounts[reward.Name] += reward.Value;
        }
    }
    return amounts;
}
