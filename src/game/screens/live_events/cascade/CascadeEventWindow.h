#pragma once

#include "game/core/windows/BaseWindow.h"

namespace Engine {
class Image;
class Slider;
class Text;
}  // namespace Engine

namespace Rerorod {

class ButtonWrapper;
class CascadeEventRewardTemplate;
class CascadeEventRewardView;
class CascadeEventTimer;
class EventItemIconView;
class LocaleTextDynamic;

/// Explains the letter event: what to look for, how far the next reward is, and the grand prize.
class CascadeEventWindow : public BaseWindow {
public:
    static constexpr const char* GrandPrizeHeaderId = "Windows.CascadeEventWindow.GrandPrizeHeader";
    static constexpr const char* DescriptionTextId = "Windows.CascadeEventWindow.Description";

    Engine::Ref<Engine::Image> Picture;
    Engine::Ref<Rerorod::EventItemIconView> EventItemIconView;
    Engine::Ref<LocaleTextDynamic> EventHeaderText;
    /// Its markup may name the picture "event_icon".
    Engine::Ref<Engine::Text> DescriptionText;
    Engine::Ref<LocaleTextDynamic> DescriptionLocaleText;
    Engine::Ref<Engine::Slider> ProgressBar;
    Engine::Ref<LocaleTextDynamic> ProgressText;
    Engine::Ref<CascadeEventRewardView> ProgressBarRewardView;
    Engine::Ref<LocaleTextDynamic> RewardHeaderText;
    Engine::Ref<CascadeEventRewardTemplate> RewardBlock;
    Engine::Ref<CascadeEventTimer> Timer;
    Engine::Ref<ButtonWrapper> PlayButton;

    /// Missing pictures or a missing grand prize are logged, and the rest stays as it is.
    void Setup();
    void OnPlayButtonClicked();

    /// Left open, it goes on with the next hunt.
    void OnFrame() override;

private:
    bool SetupSprites();
    void SetupProgress();

    std::string _eventId;
};

}  // namespace Rerorod
