#include "support/Wanderer.h"

#include "engine/input/PointerHandlers.h"
#include "engine/ui/widgets/ClickAt.h"
#include "game/core/levels/ILevelSession.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/dialogs/ExitConfirmationWindow.h"
#include "game/screens/level/tutorials/LevelTutorial.h"
#include "game/screens/phrase/keyboard/Keyboard.h"
#include "runtime/Text.h"

using Engine::Ref;
using Engine::SceneObject;

std::vector<Ref<SceneObject>> Wanderer::Reachable() const {
    std::vector<Ref<SceneObject>> buttons;
    for (const Ref<Engine::Component>& component : Engine::World::Get().FindComponents<Engine::Component>()) {
        if (dynamic_cast<Engine::IPointerClick*>(component.Get()) && Engine::CanClickAt(component->Owner()))
            buttons.emplace_back(&component->Owner());
    }
    return buttons;
}

bool Wanderer::IsAtPuzzle() const {
    if (Scene().empty() || !Rerorod::IsLevelBeingPlayed() || Rerorod::WindowManager::Get().HasWindows())
        return false;
    if (Sees("ServiceSheet") || Sees("An ad would play here")) return false;
    const auto keyboard = Rerorod::Keyboard::Instance;
    return !keyboard || !keyboard->IsInputBlocked() || Find<Rerorod::LevelTutorial>();
}

void Wanderer::FindPuzzle() {
    for (int tries = 0; !IsAtPuzzle(); ++tries) {
        if (tries == 150)
            FAIL("No way leads to a level from '", Scene(), "': ", Runtime::Join(" | ", Texts()));
        StepTowardsPuzzle(tries);
        Wait(0.7);
    }
}

void Wanderer::StepTowardsPuzzle(int tries) {
    if (!Engine::World::Get().IsPlaying()) return Restart();
    if (Find<Rerorod::ExitConfirmationWindow>()) return PressBack();
    if (Scene() == "Start" && !State().EnergyController->IsEnoughEnergy(1))
        LetPass(Runtime::TimeSpan::FromMinutes(31));

    const std::vector<Ref<SceneObject>> buttons = Reachable();
    for (const Ref<SceneObject>& button : buttons) {
        if (button->Parent()->Name == "NextLevel") return Engine::ClickAt(*button);
    }
    if (tries % 4 == 3)
        PressBack();
    else if (!buttons.empty())
        Engine::ClickAt(*buttons.at(static_cast<size_t>(Dice.Next(static_cast<int>(buttons.size())))));
}

int Wanderer::LevelsWon() {
    const Rerorod::ProgressController& progress = *State().ProgressController;
    return progress.FinishedRegularLevelsCount() + progress.TotalPrestigeLevels();
}
