#include "game/screens/level/pause/PauseWindow.h"

#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/views/ToggleSwitch.h"
#include "game/core/levels/LevelController.h"
#include "game/core/sound/SoundController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PauseWindow, "Rerorod.Windows.Common.PauseWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{.Type = WindowContentType::Kitchen, .IsCached = true});
    type.member("ExitLevelButton", &PauseWindow::ExitLevelButton);
    type.member("MusicSwitch", &PauseWindow::MusicSwitch);
    type.member("SoundSwitch", &PauseWindow::SoundSwitch);
    type.member("LifeNote", &PauseWindow::LifeNote);
}

void PauseWindow::Setup() {
    const GameState& state = GameState::Instance();
    MusicSwitch->Setup(state.SoundController->MusicEnabled(), [this](bool isOn) { OnClickMusic(isOn); });
    SoundSwitch->Setup(state.SoundController->SoundsEnabled(), [this](bool isOn) { OnClickSound(isOn); });
    ExitLevelButton->RemoveAllAndAddListener({this, &PauseWindow::OnLeaveLevelButtonClicked});
    OnFrame();
    Controller()->Show();
}

/// The life may come back meanwhile.
void PauseWindow::OnFrame() {
    LifeNote->SetActive(GameState::Instance().LevelController->IsLifeAtStake());
}

void PauseWindow::OnClickMusic(bool isOn) {
    GameState::Instance().SoundController->SetMusicEnabled(isOn);
}

void PauseWindow::OnClickSound(bool isOn) {
    GameState::Instance().SoundController->SetSoundsEnabled(isOn);
}

void PauseWindow::OnLeaveLevelButtonClicked() {
    WindowManager::Get().TryToHideAllWindows();
    if (const auto session = GameState::TryGetManager<LevelProcessManager>()) session->LeaveLevel(false);
}

}  // namespace Rerorod
