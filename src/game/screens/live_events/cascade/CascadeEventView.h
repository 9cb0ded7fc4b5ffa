#pragma once

#include "game/screens/live_events/progress/CascadeEventProgressPresenter.h"
#include "game/screens/rewards/flight/FlyingRewardTarget.h"

namespace Engine {
class Image;
}

namespace Rerorod {

class ButtonWrapper;
class CascadeEventTimer;
class LocaleTextDynamic;
class TextWrapper;
struct InternetConnectionStatusChanged;

/// The letter event on the main screen: its bar, the next reward, the letter to look for and the time left.
/// When items arrive it fills the bar stage by stage and then shows what they have won. A tap opens the
/// event's window.
class CascadeEventView : public FlyingRewardTarget,
                         public IRewardCounterUi,
                         public CascadeEventProgressPresenter {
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

    void Init() override;

    // The bar moves when the event takes the items, not when their pictures land.
    void SetupCounterAnimation(RewardItemType, int32_t) override {}
    void StartAnimation(RewardItemType) override {}
    void StartCounterAnimation(RewardItemType) override {}

private:
    void InternalInit();
    void ShowStage(int32_t stage) override;
    void ShowRoot(bool isShown);
    void ShowOffline(bool isOffline);
    std::string HeaderLocaleId() const;

    void OnEventStarted();
    void OnEventConcluded(QL::CascadeEventFinishReason);
    void OnInternetStatusChanged(const InternetConnectionStatusChanged& status);
    void OnTap();

    Engine::Sequence _appearance;
};

}  // namespace Rerorod
