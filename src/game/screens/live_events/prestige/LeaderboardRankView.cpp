/*
 * Shows a place through two independent choices: the gift picture depends on whether the place
 * earns anything, and medal or number on whether RankSprites has a sprite for it.
 */
#include "game/screens/live_events/prestige/LeaderboardRankView.h"

#include "engine/ui/Image.h"
#include "game/common_ui/TextWrapper.h"
#include "game/core/live_events/PrestigeLeaderboardController.h"
#include "game/core/state/GameState.h"
#include "ql/core/Collections.h"

namespace Rerorod {

DESCRIBE(LeaderboardRankView, "Rerorod.LeaderboardRankView") {
    type.base<Engine::Component>();
    type.member("RankRewardImage", &LeaderboardRankView::RankRewardImage);
    type.member("PrizePlaceSprites", &LeaderboardRankView::PrizePlaceSprites);
    type.member("OtherPrizeSprite", &LeaderboardRankView::OtherPrizeSprite);
    type.member("NoPrizeSprite", &LeaderboardRankView::NoPrizeSprite);
    type.member("RankText", &LeaderboardRankView::RankText);
    type.member("RankImage", &LeaderboardRankView::RankImage);
    type.member("RankSprites", &LeaderboardRankView::RankSprites);
}

void LeaderboardRankView::Init(int32_t placeIndex) {
    const auto* rewards =
        GameState::Instance().PrestigeLeaderboardController->GetLeaderboardReward(placeIndex + 1);
    const bool hasReward = rewards && !rewards->empty();
    // The place matters only when there is a reward; places beyond PrizePlaceSprites then share
    // OtherPrizeSprite.
    RankRewardImage->Sprite =
        hasReward ? QL::GetAtOrDefault(PrizePlaceSprites, placeIndex, OtherPrizeSprite) : NoPrizeSprite;
    // Takes its size from the sprite, so it has to follow the assignment.
    RankRewardImage->SetNativeSize();

    // With three RankSprites, index 2 shows the third and hides the text; index 3 finds none, so
    // the image hides and the text reads "#4".
    RankImage->Sprite = QL::GetAtOrDefault(RankSprites, placeIndex);
    RankImage->Owner().SetActive(RankImage->Sprite != nullptr);
    RankText->Owner().SetActive(RankImage->Sprite == nullptr);
    RankText->SetupText(Runtime::Format(RankTextTemplate, placeIndex + 1));
}

}  // namespace Rerorod
