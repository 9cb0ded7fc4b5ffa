#pragma once

#include "engine/tasks/Task.h"
#include "game/screens/rewards/flight/FlyingRewardTarget.h"
#include "libs/cascade_event/CascadeEventProgress.h"

namespace Engine {
class Image;
}

namespace Rerorod {

class ButtonWrapper;
class CascadeEventBlockAnimator;
class CascadeEventProgressAnimator;
class CascadeEventRewardView;
class CascadeEventTimer;
class LocaleTextDynamic;
class TextWrapper;
struct CascadeEventProgressSpan;
struct InternetConnectionStatusChanged;

/// The letter event on the main screen: its bar, the next reward, the letter to look for and the time left.
/// When items arrive it fills the bar stage by stage and then shows what they have won. A tap opens the
/// event's window.
class CascadeEventView : public FlyingRewardTarget, public IRewardCounterUi {
public:
    static constexpr const char* EventTitleFormat = "Windows.CascadeEventWindow.Titles.{0}";

    Engine::Ref<Engine::SceneObject> Root;
    Engine::Ref<ButtonWrapper> Button;
    Engine::Ref<Engine::SceneObject> TimerTextRoot;
    Engine::Ref<LocaleTextDynamic> HeaderText;
    Engine::Ref<CascadeEventTimer> EventTimer;
    Engine::Ref<Engine::Image> Header;
    Engine::Ref<Engine::Image> Icon;
    Engine::Ref<TextWrapper> EventLetter;
    Engine::Ref<Engine::SceneObject> InternetConnectionErrorImage;
    Engine::Ref<CascadeEventProgressAnimator> EventProgressAnimator;
    Engine::Ref<Rerorod::CascadeEventRewardView> CascadeEventRewardView;
    std::vector<Engine::Ref<CascadeEventBlockAnimator>> BlockAnimators;

    /// From the arrival of items until their rewards have been shown.
    bool IsFlowRunning() const { return _isFlowRunning; }

    void Init() override;

private:
    bool _isFlowRunning = false;
};

}  // namespace Rerorod
