/*
 * Fills one leaderboard row from a place and a player's data, and can do so again for another
 * player. Show sets the parts anew and then activates the row, while DeInit takes it out of view.
 * The counter's background, the reward icon, the preview button and the bubble are optional, so
 * layouts without them can share this code.
 */
#include "game/screens/live_events/leaderboard/BaseLeaderboardEntryView.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/views/PlainBubble.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/state/GameState.h"
#include "game/screens/live_events/leaderboard/PlayerTypeViews.h"
#include "ql/core/Collections.h"

namespace Rerorod {

DESCRIBE(BaseLeaderboardEntryView, "Rerorod.Common.UI.BaseLeaderboardEntryView") {
    type.base<Engine::Component>();
    type.member("BaseImage", &BaseLeaderboardEntryView::BaseImage);
    type.member("NameText", &BaseLeaderboardEntryView::NameText);
    type.member("CupsCounterText", &BaseLeaderboardEntryView::CupsCounterText);
    type.member("PlaceBackImage", &BaseLeaderboardEntryView::PlaceBackImage);
    type.member("PrizePlacesBackSprites", &BaseLeaderboardEntryView::PrizePlacesBackSprites);
    type.member("PrizePlacesSprites", &BaseLeaderboardEntryView::PrizePlacesSprites);
    type.member("NotPrizePlaceSprite", &BaseLeaderboardEntryView::NotPrizePlaceSprite);
    type.member("CupsCounterBackImage", &BaseLeaderboardEntryView::CupsCounterBackImage);
    type.member("RewardIconImage", &BaseLeaderboardEntryView::RewardIconImage);
    type.member("RewardPreviewButton", &BaseLeaderboardEntryView::RewardPreviewButton);
    type.member("Bubble", &BaseLeaderboardEntryView::Bubble);
}

// The place counts from zero, since it is used directly as an index into the sprite lists.
void BaseLeaderboardEntryView::Show(int32_t placeIndex, const QL::LeaderboardViewInfo& data,
                                    int32_t maxNameLength, bool hasReward) {
    _isPlayer = data.IsPlayer;
    BaseImage->Init(_isPlayer);
    NameText->Init(_isPlayer);
    // The translator is passed in because a name may be stored as a text id instead of plain text.
    NameText->Text->Value = data.Name.GetFullName(
        [](const std::string& id) { return GameState::Instance().LocaleController->Translate(id); },
        maxNameLength);
    CupsCounterText->Value = std::to_string(data.Score);
    if (CupsCounterBackImage) CupsCounterBackImage->Init(_isPlayer);

    PlaceBackImage->Sprite = QL::GetAtOrDefault(PrizePlacesBackSprites, placeIndex);
    // Places past the end of the list have no background: with three sprites, index 3 switches the
    // image off. Setting the flag both ways lets a reused row get it back.
    PlaceBackImage->SetEnabled(PlaceBackImage->Sprite != nullptr);
    if (RewardIconImage)
        RewardIconImage->Sprite = QL::GetAtOrDefault(PrizePlacesSprites, placeIndex, NotPrizePlaceSprite);
    if (RewardPreviewButton) {
        // Set in both cases, so a reused row does not keep the button of an earlier entry.
        RewardPreviewButton->Owner().SetActive(hasReward);
        // Clears earlier listeners first, because Show can run many times on the same row.
        if (Bubble) RewardPreviewButton->RemoveAllAndAddListener({Bubble.Get(), &PlainBubble::Show});
    }
    // Activated last, when the new content is in place.
    Owner().SetActive(true);
}

void BaseLeaderboardEntryView::DeInit() {
    // Cleared so that an unused row no longer passes for the player's own.
    _isPlayer = false;
    Owner().SetActive(false);
}

}  // namespace Rerorod
