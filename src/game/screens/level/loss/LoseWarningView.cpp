#include "game/screens/level/loss/LoseWarningView.h"

#include "engine/tasks/Waits.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/views/PlainBubble.h"
#include "game/config/rewards/RewardsListExtensions.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/state/GameState.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LoseReminderFirstTryHint, "Rerorod.Windows.Common.LoseReminderFirstTryHint") {
    type.base<Engine::Component>();
    type.member("CoinsText", &LoseReminderFirstTryHint::CoinsText);
    type.member("EventItemRoot", &LoseReminderFirstTryHint::EventItemRoot);
    type.member("EventImage", &LoseReminderFirstTryHint::EventImage);
    type.member("EventText", &LoseReminderFirstTryHint::EventText);
    type.member("Bubble", &LoseReminderFirstTryHint::Bubble);
    type.member("HintButton", &LoseReminderFirstTryHint::HintButton);
}

DESCRIBE(LoseWarningView, "Rerorod.Windows.Common.LoseWarningView") {
    type.base<Engine::Component>();
    type.member("FirstTryHint", &LoseWarningView::FirstTryHint);
    type.member("FirstTryObject", &LoseWarningView::FirstTryObject);
    type.member("EventImage", &LoseWarningView::EventImage);
    type.member("EventItemText", &LoseWarningView::EventItemText);
    type.member("TournamentImage", &LoseWarningView::TournamentImage);
    type.member("TournamentItemText", &LoseWarningView::TournamentItemText);
}

void LoseReminderFirstTryHint::Init(const std::vector<RewardItemInfo>& firstTryRewards,
                                    const Engine::Asset<Engine::Sprite>& eventSprite,
                                    int32_t eventMultiplier) {
    const RewardItemInfo* coins = GetRewardItem(firstTryRewards, CurrencyType::Soft);
    CoinsText->Value = Runtime::Format("+{0}", coins ? coins->Value : 0);
    EventItemRoot->SetActive(static_cast<bool>(eventSprite));
    EventImage->Sprite = eventSprite;
    EventText->Value = Runtime::Format("x{0}", eventMultiplier);
    HintButton->RemoveAllAndAddListener({Bubble.Get(), &PlainBubble::Show});
    PlayHint().Forget();
}

Engine::Task<> LoseReminderFirstTryHint::PlayHint() {
    co_await Engine::Seconds(0.6);
    if (Bubble) Bubble->Show();
    co_await Engine::Seconds(3.5);
    if (Bubble) Bubble->Hide();
}

void LoseWarningView::Init(const Stakes& stakes) {
    CascadeEventController& event = *GameState::Instance().CascadeEventController;
    Engine::Asset<Engine::Sprite> eventSprite;
    if (stakes.EventItems != 0) eventSprite = event.GetEventSpriteFromResources("event_icon");
    EventImage->Owner().SetActive(stakes.EventItems != 0);
    EventImage->Sprite = eventSprite;
    EventItemText->Value = Runtime::ToText(stakes.EventItems);

    TournamentImage->Owner().SetActive(stakes.TournamentItems != 0);
    TournamentItemText->Value = Runtime::ToText(stakes.TournamentItems);

    const bool isFirstTry = !stakes.FirstTryRewards.empty();
    FirstTryObject->SetActive(isFirstTry);
    FirstTryHint->Owner().SetActive(isFirstTry);
    if (isFirstTry)
        FirstTryHint->Init(stakes.FirstTryRewards, eventSprite,
                           event.GetDifficultyEventItemsMultiplier(stakes.Difficulty));
}

}  // namespace Rerorod
