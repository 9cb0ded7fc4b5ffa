#include "Tourist.h"

#include "game/core/levels/ProgressController.h"
#include "support/Puzzles.h"

void Tourist::Stop(const std::string& name, double seconds) {
    Wait(seconds);
    _viewfinder.Look(name);
}

void Tourist::Visit(const std::string& name, double seconds) {
    WaitUntil([] { return WindowManager::Get().HasWindows(); }, name);
    Stop(name, seconds);
    PressBack();
    Wait(0.6);
}

void Tourist::Enter(int number) {
    ProgressController& progress = *State().ProgressController;
    progress.Cheat_SetLevel({{"Rido"}, number - 1, progress.CurrentLevelId().LevelType});
    Puzzler::Enter(*this);
}
