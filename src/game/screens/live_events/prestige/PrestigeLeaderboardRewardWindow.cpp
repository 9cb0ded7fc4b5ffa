/*
 * Presents the reward of a place in three steps. Init picks the skin by the place and holds the
 * animation still. ShowRewardsAnimation lets it run and, through a callback in the sequence,
 * brings the buttons to life. A tap on one of them leads to PlayRewardsAnimation, which locks the
 * window and hides it once the sequence has played.
 */
#include "game/screens/live_events/prestige/PrestigeLeaderboardRewardWindow.h"

#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/core/windows/HideWhenOnTop.h"

namespace Rerorod {

DESCRIBE(PrestigeLeaderboardRewardWindow, "Rerorod.Common.UI.PrestigeLeaderboardRewardWindow") {
    type.base<BaseRewardWindow>();
    type.note(ContentInfo{.Type = WindowContentType::Prestige});
    type.member("ShowRewardSequenceStartDelay",
                &PrestigeLeaderboardRewardWindow::ShowRewardSequenceStartDelay);
    type.member("GoldenAnimationSkinName", &PrestigeLeaderboardRewardWindow::GoldenAnimationSkinName);
    type.member("SilverAnimationSkinName", &PrestigeLeaderboardRewardWindow::SilverAnimationSkinName);
    type.member("BronzeAnimationSkinName", &PrestigeLeaderboardRewardWindow::BronzeAnimationSkinName);
    type.member("ConsolationAnimationSkinName",
                &PrestigeLeaderboardRewardWindow::ConsolationAnimationSkinName);
    type.member("Animation", &PrestigeLeaderboardRewardWindow::Animation);
    type.member("CollectRewardButtons", &PrestigeLeaderboardRewardWindow::CollectRewardButtons);
}

void PrestigeLeaderboardRewardWindow::Init(int32_t place, std::function<void()> hideAction) {
    BaseInit(RewardsTrack::LiveEvents);
    InitGetButton(false);
    // Holds until PlayRewardsAnimation takes it back.
    Controller()->SetCanBeHiddenByPlayer(true);
    // The buttons stay dead until the callback in ShowRewardsAnimation, so a tap cannot start the
    // collecting early.
    for (const auto& button : CollectRewardButtons) button->RemoveAllListeners();
    if (hideAction) Controller()->Hidden().Then(std::move(hideAction));
    Animation->Initialize(true);
    Animation->SetupSkin(SkinOf(place));
    Animation->PlayFirstAnimation();
    // A time scale of 0 freezes the animation that was just started; ShowRewardsAnimation sets it
    // to 1.
    Animation->SetupTimeScale(0);
}

const std::string& PrestigeLeaderboardRewardWindow::SkinOf(int32_t place) const {
    switch (place) {
        case 1:
            return GoldenAnimationSkinName;
        case 2:
            return SilverAnimationSkinName;
        case 3:
            return BronzeAnimationSkinName;
        // Place 4 and those after it end here, as does a number below 1.
        default:
            return ConsolationAnimationSkinName;
    }
}

void PrestigeLeaderboardRewardWindow::ShowRewardsAnimation(bool getButtonVisibleOnStart) {
    Animation->SetupTimeScale(1);
    BaseRewardWindow::ShowRewardsAnimation(getButtonVisibleOnStart);
    // Holds back the sequence, and with it the buttons, while the skeleton's animation is already
    // running.
    RewardsSequence.SetDelay(ShowRewardSequenceStartDelay);
    RewardsSequence.AppendCallback([this] {
        InitGetButton(true);
        for (const auto& button : CollectRewardButtons)
            button->RemoveAllAndAddListener({this, &PrestigeLeaderboardRewardWindow::Collect}, true);
    });
}

void PrestigeLeaderboardRewardWindow::PlayRewardsAnimation(bool replaceSequence) {
    BaseRewardWindow::PlayRewardsAnimation(replaceSequence);
    // Cut short, the flight would leave the counters without the prize, and dead.
    Controller()->SetCanBeHiddenByPlayer(false);
    // Appended rather than called at once, so the window leaves only after what the sequence
    // already holds.
    RewardsSequence.AppendCallback([this] { HideWhenOnTop(Controller()); });
}

}  // namespace Rerorod
