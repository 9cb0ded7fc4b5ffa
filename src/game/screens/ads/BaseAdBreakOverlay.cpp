/*
 * Runs the life of an ad break within a level. Init loads the delay and subscribes to the player's
 * moves, OnFrame counts the delay down, and a move after it has run out puts the overlay in the
 * shared queue. TryShow then checks that an ad and an active level are there and fades the overlay
 * in; ShowAd starts the ad, and its completion hides the overlay, restarts the countdown and lets
 * the subclass react.
 */
#include "game/screens/ads/BaseAdBreakOverlay.h"

#include "engine/motion/FadeTweens.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/levels/ILevelSession.h"
#include "game/core/state/GameState.h"
#include "game/events/LevelEvents.h"
#include "game/events/SceneEvents.h"
#include "game/screens/ads/AdBreakQueue.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseAdBreakOverlay, "Rerorod.Level.UI.AdBreak.BaseAdBreakOverlay") {
    type.base<BaseLevelComponent>();
    type.member("AdBreakQueue", &BaseAdBreakOverlay::AdBreakQueue);
    type.member("CanvasGroup", &BaseAdBreakOverlay::CanvasGroup);
    type.member("FadeDuration", &BaseAdBreakOverlay::FadeDuration);
}

void BaseAdBreakOverlay::Init(LevelStarter&) {
    using Self = BaseAdBreakOverlay;
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    // Without an ad manager nothing is subscribed, so no move can put this overlay in the queue.
    if (!ads) return;
    // _delay keeps the full length for later restarts, while _timer is the part that runs down.
    _timer = _delay = ads->GetAdBreakDelay(Placement()).Sec();
    QL::EventManager::Subscribe<CrosswordsRidoOpened>(this, {this, &Self::OnMove<CrosswordsRidoOpened>});
    QL::EventManager::Subscribe<CrosswordsWrongRidoOpened>(this,
                                                           {this, &Self::OnMove<CrosswordsWrongRidoOpened>});
    QL::EventManager::Subscribe<LetterRevealed>(this, {this, &Self::OnMove<LetterRevealed>});
    QL::EventManager::Subscribe<OnPauseChanged>(this, {this, &Self::OnPauseChange});
}

void BaseAdBreakOverlay::OnFrame() {
    // Stops once it reaches zero or just below, which is why OnMove tests for <= 0. Paused time
    // doesn't count.
    if (_timer > 0 && !_isPaused) _timer -= Engine::Clock::Get().FrameTime;
}

template <class Event>
void BaseAdBreakOverlay::OnMove(const Event&) {
    if (_timer <= 0) AdBreakQueue->AddAndShow(*this);
}

void BaseAdBreakOverlay::OnPauseChange(const OnPauseChanged& event) {
    _isPaused = event.IsPaused;
}

bool BaseAdBreakOverlay::TryShow() {
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    const auto level = GameState::TryGetManager<ILevelSession>();
    if (!ads || !level || !ads->CanShowAd(Placement()) || !level->IsLevelActive()) return false;

    _isActive = true;
    _sequence = TweenHelper::ReplaceSequence(this, _sequence);
    // Made transparent before it is activated, so it can't flash at full opacity ahead of the
    // fade.
    CanvasGroup->Alpha = 0;
    CanvasGroup->Interactable = true;
    CanvasGroup->Owner().SetActive(true);
    _sequence.Append(FadeTo(*CanvasGroup, 1, FadeDuration));
    return true;
}

void BaseAdBreakOverlay::ShowAd() {
    // Blocks further taps on the overlay while the ad is being started; TryShow turns input back
    // on.
    CanvasGroup->Interactable = false;
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    const Runtime::Delegate<void(bool)> onComplete(this, &BaseAdBreakOverlay::OnAdComplete);
    // When no ad starts, the overlay just closes. The timer isn't reset, so the next move may ask
    // again.
    if (!ads || !ads->TryShowAd(Placement(), onComplete)) Leave();
}

void BaseAdBreakOverlay::OnAdComplete(bool success) {
    Leave();
    // The full delay starts over after an unfinished ad too; only OnWatched depends on success.
    _timer = _delay;
    if (success) OnWatched();
}

void BaseAdBreakOverlay::Leave() {
    CanvasGroup->Owner().SetActive(false);
    _isActive = false;
}

}  // namespace Rerorod
