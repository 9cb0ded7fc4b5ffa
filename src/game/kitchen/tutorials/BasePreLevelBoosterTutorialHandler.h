#pragma once

#include <string>

#include "game/basics/enums/RewardEnums.h"
#include "game/screens/tutorial/BaseTutorialHandler.h"

namespace Rerorod {

class ButtonWrapper;
struct WindowShow;

/// Gives one booster, points at it until it is chosen, and then at the play button. Before a replay, any tap
/// ends it.
class BasePreLevelBoosterTutorialHandler : public BaseTutorialHandler {
public:
    explicit BasePreLevelBoosterTutorialHandler(bool isReplayWindowTutorial)
        : IsReplayWindowTutorial(isReplayWindowTutorial) {}

    using BaseTutorialHandler::Init;
    bool IsNeedToRestartTutorialOnLevelLose() const override { return true; }
    void OnTutorialScreenTap() override;

protected:
    virtual Rerorod::BoosterType BoosterType() const = 0;
    std::string CommonTutorialNameEnding() const { return IsReplayWindowTutorial ? "_Replay" : ""; }

    const bool IsReplayWindowTutorial;
    /// Such a one is chosen already, and needs no gift.
    bool IsEndlessBooster = false;

private:
    void Init() override;
    void DeInit() override;
    void OnStartLevelWindowOpened(const WindowShow& event);
    void PointAtPlayButton();
    void OnTapPlayButton();

    Engine::Ref<ButtonWrapper> _selectableBoosterButton;
    Engine::Ref<ButtonWrapper> _playButton;
};

}  // namespace Rerorod
