/*
 * Leads the player from the coin counter to the shop, one event after the other. Init waits for a
 * loaded scene; OnRoomLoaded decides whether the tutorial is due, and StartTutorial shows step 0
 * and then waits for a window instead. Once the shop appears, OnWindowShow hides the overlay but
 * leaves the step running until that shop hides. Completing the tutorial leads to DeInit, which
 * drops the subscriptions and brings the hidden shop entry back.
 */
#include "game/screens/tutorial/SponsorRewardTutorialHandler.h"

#include <utility>

#include "engine/objects/SceneObject.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/basics/enums/SceneEnums.h"
#include "game/basics/text/TextSpriteHelper.h"
#include "game/core/ads/AdPlacementType.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/ads/placements/SponsorRewardPlacementHandler.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "game/core/windows/UiManager.h"
#include "game/core/windows/WindowController.h"
#include "game/core/windows/WindowManager.h"
#include "game/events/SceneEvents.h"
#include "game/events/WindowEvents.h"
#include "game/screens/room/hud/CurrencyUI.h"
#include "game/screens/shop/window/ShopMainWindow.h"
#include "game/screens/shop/window/ShopWindow.h"
#include "ql/core/EventManager.h"
#include "runtime/DateTime.h"
#include "runtime/Format.h"

namespace Rerorod {

std::string SponsorRewardTutorialHandler::GetTextForBubble() const {
    const std::string text = BaseTutorialHandler::GetTextForBubble();
    return CurrentStepIndex() == 1 ? Runtime::Format(text, TextSpriteHelper::Hard) : text;
}

void SponsorRewardTutorialHandler::Init() {
    QL::EventManager::Subscribe<SceneLoadCompleted>(this,
                                                    {this, &SponsorRewardTutorialHandler::OnRoomLoaded});
}

void SponsorRewardTutorialHandler::DeInit() {
    QL::EventManager::Unsubscribe<SceneLoadCompleted>({this, &SponsorRewardTutorialHandler::OnRoomLoaded});
    // Either subscription may be the present one, depending on how far the tutorial came, so both
    // are dropped.
    QL::EventManager::Unsubscribe<WindowShow>({this, &SponsorRewardTutorialHandler::OnWindowShow});
    // Undoes the zero scale from OnWindowShow. The exchange empties the field, so a second DeInit
    // leaves the entry alone.
    if (const auto entry = std::exchange(_hiddenEntry, nullptr)) entry->Transform.LocalScale = {1, 1, 1};
}

void SponsorRewardTutorialHandler::OnRoomLoaded(const SceneLoadCompleted& event) {
    if (event.SceneType != SceneType::Start || IsTutorialActive() || WindowManager::Get().CurrentWindow())
        return;
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    if (!ads || !ads->CanShowAd(AdPlacementType::SponsorChest)) return;
    // A player who has watched this ad before needs no pointer to it: the tutorial is completed
    // without a step being shown.
    if (ads->GetAdTotalWatchCount(AdPlacementType::SponsorChest) >= 1) return Finish();

    const auto* chest = ads->GetPlacementHandler<SponsorRewardPlacementHandler>();
    if (!chest || chest->UnlockedTime() == Runtime::DateTime::MinValue()) return;
    // A chest unlocked on Monday at 10:00 makes this true from Tuesday at 10:00 on. When it is too
    // early, the subscription stays and the next scene load asks again.
    if (GameState::Instance().TimeController->InterpolatedTime() >= chest->UnlockedTime().AddDays(1))
        StartTutorial();
}

void SponsorRewardTutorialHandler::StartTutorial() {
    const auto ui = GameState::TryGetManager<UiManager>();
    if (!ui) return;
    const auto counters =
        ui->GetUi<CurrencyUI>([](CurrencyUI& counter) { return counter.CurrencyType == CurrencyType::Soft; });
    // If there is no counter or the step is refused, the scene subscription is kept, so a later
    // load can try once more.
    if (counters.empty() || !TryStartStep(0, {&counters.front()->Owner()})) return;
    QL::EventManager::Unsubscribe<SceneLoadCompleted>({this, &SponsorRewardTutorialHandler::OnRoomLoaded});
    QL::EventManager::Subscribe<WindowShow>(this, {this, &SponsorRewardTutorialHandler::OnWindowShow});
}

void SponsorRewardTutorialHandler::OnWindowShow(const WindowShow& event) {
    const Engine::Ref<ShopWindow> shop = event.WindowController->Owner().GetExactComponent<ShopWindow>();
    const Engine::Ref<ShopMainWindow> page = shop ? shop->GetSubWindow<ShopMainWindow>() : nullptr;
    if (!page) return;
    QL::EventManager::Unsubscribe<WindowShow>({this, &SponsorRewardTutorialHandler::OnWindowShow});
    const Engine::Ref<Engine::ScrollView> list =
        page->Owner().GetComponentInChildren<Engine::ScrollView>(Engine::Inactive::Include);
    // Child(1) is the second entry, so at least two are needed. It is scaled to nothing and stays
    // active, and DeInit only has to set the scale back.
    if (list && list->Content->ChildCount() > 1) {
        _hiddenEntry = list->Content->Child(1);
        _hiddenEntry->Transform.LocalScale = {};
    }
    HideTutorialView();
    // The handler may be gone by the time the shop hides, since its box can be emptied first. The
    // weak pointer makes the callback do nothing then.
    event.WindowController->StartHide().Then([handler = weak_from_this()] {
        if (const auto tutorial = handler.lock()) tutorial->TryCompleteTutorial(true);
    });
}

}  // namespace Rerorod
