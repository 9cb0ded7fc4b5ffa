#pragma once

#include <string>

#include "game/basics/enums/RewardEnums.h"
#include "game/kitchen/tutorials/BaseRerorodTutorialHandler.h"

namespace Rerorod {

class ButtonWrapper;
class SelectableBoosterButton;
class StartLevelWindow;
struct WindowShow;

/// Three ways to teach a booster. Those of the start-level window come again when their level is lost.

/// Points at the booster, makes it endless for a time, and after a tap points at the play button.
class BaseBoosterTutorialHandler : public BaseTutorialHandler {
public:
    using BaseTutorialHandler::Init;
    bool IsNeedToRestartTutorialOnLevelLose() const override { return true; }
    void OnTutorialScreenTap() override { TryStartLastStep(); }

protected:
    virtual Rerorod::BoosterType BoosterType() const = 0;
    /// Seconds, counting those that the booster still has.
    virtual int32_t EndlessBoosterDuration() const = 0;
    /// One of the same restaurant that this one makes needless.
    virtual std::string ParentTutorial() const = 0;

    /// Until the last step.
    Engine::Ref<Engine::SceneObject> BoosterButtonTarget;

private:
    void Init() override;
    void DeInit() override;
    void OnStartLevelWindowShown(const WindowShow&);
    bool TryStartFirstStep(const StartLevelWindow& window);
    void AddEndlessBooster() const;
    void TryStartLastStep();
    void EndLastStep() { TryCompleteTutorial(); }

    Engine::Ref<SelectableBoosterButton> _boosterButton;
    Engine::Ref<ButtonWrapper> _playButton;
};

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

/// Halts a kitchen in which the booster works, for one step that a tap ends.
class BaseBoosterKitchenTutorialHandler : public BaseRerorodTutorialHandler {
public:
    using BaseRerorodTutorialHandler::BaseRerorodTutorialHandler;

    void OnTutorialScreenTap() override { TryCompleteTutorial(); }

protected:
    virtual Rerorod::BoosterType BoosterType() const = 0;
    virtual bool TryStartTutorial(const Targets& targets);

private:
    void InitTutorial() override { TryStartTutorial({}); }
};

}  // namespace Rerorod
