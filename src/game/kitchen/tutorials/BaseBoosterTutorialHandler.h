#pragma once

#include <string>

#include "game/basics/enums/RewardEnums.h"
#include "game/screens/boosters/SelectableBoosterButton.h"
#include "game/screens/tutorial/BaseTutorialHandler.h"

namespace Rerorod {

class ButtonWrapper;
class SelectableBoosterButton;
class StartLevelWindow;
struct WindowShow;

/// Points at the booster, makes it endless for a time, and after a tap points at the play button.
class BaseBoosterTutorialHandler : public BaseTutorialHandler {
public:
    using BaseTutorialHandler::Init;
    bool IsNeedToRestartTutorialOnLevelLose() const override { return true; }
    void OnTutorialScreenTap() override { TryStartLastStep(); }
    static Engine::Ref<SelectableBoosterButton> ButtonOfBooster(
        const std::vector<Engine::Ref<SelectableBoosterButton>>& buttons, Rerorod::BoosterType type);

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

}  // namespace Rerorod
