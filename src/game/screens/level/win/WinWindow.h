#pragma once

#include <vector>

#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

class BoosterView;
class ButtonWrapper;
class EventItemIconView;
class LocaleTextDynamic;
class RoomBackgroundSetter;
class WinWindowBaseRewardItem;
class WinWindowEffects;
class WinWindowLivesRewardItem;
class WinWindowPhraseBlock;
class WinWindowSkillCheckBlock;
struct PlayedLevel;

/// The reward of a won level: praise, the solved phrase with its author, and what the player has earned. It
/// computes nothing. It shows the rewards that are pending, and gives them to the player at once, so that
/// nothing depends on how it is closed. Before that, a wheel may offer to multiply the coins for a video.
class WinWindow : public BaseWindow {
public:
    static constexpr const char* IncomeButtonWithAd = "Windows.WinWindow.AdTapText";
    static constexpr const char* IncomeButtonWithoutAd = "Windows.WinWindow.TapText";

    Engine::Ref<WinWindowEffects> Effects;
    Engine::Ref<WinWindowSkillCheckBlock> SkillCheckBlock;
    Engine::Ref<RoomBackgroundSetter> BackgroundSetter;
    Engine::Ref<WinWindowPhraseBlock> PhraseBlock;
    /// Stands in the phrase's place when the level had none.
    Engine::Ref<Engine::SceneObject> Emblem;

    Engine::Ref<WinWindowBaseRewardItem> TotalIncomeGroup;
    Engine::Ref<WinWindowLivesRewardItem> EnergyIncomeGroup;
    Engine::Ref<WinWindowBaseRewardItem> CascadeEventIncomeGroup;
    Engine::Ref<WinWindowBaseRewardItem> PrestigeCoinsGroup;
    Engine::Ref<WinWindowBaseRewardItem> BoosterIncomeGroup;
    Engine::Ref<Rerorod::BoosterView> BoosterView;
    Engine::Ref<Rerorod::EventItemIconView> EventItemIconView;

    Engine::Ref<ButtonWrapper> GetIncomeButton;
    Engine::Ref<LocaleTextDynamic> GetIncomeText;

    // The rewards and the button stand apart while the wheel is between them, and close up without it.
    Engine::Ref<Engine::SceneObject> TotalBlockRect;
    int32_t TotalBlockDefaultHeight = 0;
    int32_t TotalBlockFinishedHeight = 0;
    /// With the room to themselves the rewards grow so much, as far as their row has space.
    float TotalBlockFinishedScale = 1;
    Engine::Ref<Engine::SceneObject> GetIncomeRect;
    int32_t GetIncomeButtonDefaultHeight = 0;
    int32_t GetIncomeButtonFinishedHeight = 0;

    /// For the level that was just won.
    void Init();
    void DeInit() override;

private:
    void ShowLevel(const PlayedLevel& level);
    void ShowRewards(const std::vector<RewardItemInfo>& rewards, int32_t trophies);
    void Arrange(bool withWheel);
    void OnShow();
    void OnSkillCheckStarted();
    void OnSkillCheckFinished(float multiplier);
    static void AddSkillCheckIncome(int32_t income);

    int32_t _totalIncome = 0;
};

}  // namespace Rerorod
