/*
 * Offers a player who has run out of time or visitors one more booster before the level is lost.
 * One of the two InitLoseBy methods resets and opens the window, then SetupByBooster fills in the
 * offer. A click on the offer uses the booster, free or paid, and records it in _usedBooster. Hide
 * may first turn the window into a warning about what is at stake. OnHide then reads _usedBooster
 * to end the level or let it go on.
 */
#include "game/screens/level/loss/LoseLastChanceWindow.h"

#include "engine/motion/FadeTweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "game/common_ui/ButtonTemporaryLocker.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/difficulty/DifficultyGradeViewsGroup.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/rewards/RewardInfoProvider.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/sound/SoundHelper.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowManager.h"
#include "game/events/LevelEvents.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/boosters/SelectableBoosterButton.h"
#include "game/screens/level/KitchenRules.h"
#include "game/screens/level/LevelManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/level/loss/LoseWarningView.h"
#include "game/screens/level/start/LevelTextFormatter.h"
#include "game/screens/level/start/LoseReasonsView.h"
#include "game/screens/rewards/CurrencyManager.h"
#include "game/screens/shop/PurchaseManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LoseLastChanceWindow, "Rerorod.Windows.Kitchen.LoseLastChanceWindow") {
    type.base<PaidChanceWindow>();
    type.note(ContentInfo{.Type = WindowContentType::Kitchen});
    type.member("Title", &LoseLastChanceWindow::Title);
    type.member("ViewGroup", &LoseLastChanceWindow::ViewGroup);
    type.member("LoseWarningView", &LoseLastChanceWindow::LoseWarningView);
    type.member("LoseWarningCanvasGroup", &LoseLastChanceWindow::LoseWarningCanvasGroup);
    type.member("LoseTargetsCanvasGroup", &LoseLastChanceWindow::LoseTargetsCanvasGroup);
    type.member("TargetReasonRoot", &LoseLastChanceWindow::TargetReasonRoot);
    type.member("TargetReasonText", &LoseLastChanceWindow::TargetReasonText);
    type.member("LoseReasonsView", &LoseLastChanceWindow::LoseReasonsView);
    type.member("Booster", &LoseLastChanceWindow::Booster);
    type.member("BuyBoosterButton", &LoseLastChanceWindow::BuyBoosterButton);
    type.member("FreeBoosterButton", &LoseLastChanceWindow::FreeBoosterButton);
    type.member("BoosterPriceText", &LoseLastChanceWindow::BoosterPriceText);
    type.member("Locker", &LoseLastChanceWindow::Locker);
}

namespace {

// True on the first try of a level that is harder than normal, as far as its grade differs from
// Normal.
bool IsFirstTimeRewardPossible() {
    return GameState::Instance().ProgressController->LevelTryAttempts() == 0 &&
           CurrentLevelDifficulty() != DifficultyGrade::Normal;
}

}  // namespace

void LoseLastChanceWindow::InitLoseByTime() {
    CommonInit(LevelLoseReason::Time, "Windows.LoseLastChanceWindow.Title.LoseByTime");
}

void LoseLastChanceWindow::InitLoseByVisitor() {
    CommonInit(LevelLoseReason::Visitors, "Windows.LoseLastChanceWindow.Title.LoseByVisitor");
}

void LoseLastChanceWindow::CommonInit(LevelLoseReason reason, const std::string& reasonTextId) {
    const GameState& state = GameState::Instance();
    // Read anew at each opening, because Hide clears the flag when it uses it up.
    _needToShowLoseWarning = state.DefsController->FeaturesInfo()->ShowLoseWarning;
    // A booster left from an earlier opening would make OnHide carry on with a level that is lost.
    _usedBooster = BoosterType::None;

    Title->Value = LevelTextFormatter::GetLevelHeaderText();
    ViewGroup->Setup(CurrentLevelDifficulty());
    LoseWarningView->Owner().SetActive(false);
    ShowReason(true);
    // An earlier warning has faded this group to 0, so it is brought back together with the
    // reasons.
    LoseTargetsCanvasGroup->Alpha = 1;
    TargetReasonText->Value = state.LocaleController->Translate(reasonTextId);
    LoseReasonsView->Init(reason);
    // The offer stays hidden until SetupByBooster, which therefore has to come after this method.
    Booster->Owner().SetActive(false);
    BuyBoosterButton->Hide();
    FreeBoosterButton->Hide();

    SoundHelper::ChangeMusicVolumeTemporary(0.15f, 2.75f);
    SoundHelper::PlaySound({"Window_Lose", "Common"});
    SoundHelper::PlaySound({"Jingle_Lose", "Common"});
    Locker->Lock(0.7f);
    Open([this] { OnHide(); });
}

void LoseLastChanceWindow::SetupByBooster(BoosterType type, std::function<void()> action) {
    _offeredBooster = type;
    _boosterAction = std::move(action);
    Booster->Owner().SetActive(true);
    Booster->Setup(type, false);
    // The booster is just a picture here; clicks go to the free or the buy button.
    Booster->Button()->Interactable = false;
    BoosterPriceText->Value = Runtime::ToText(GetBoosterPrice(type));

    const auto boosters = GameState::TryGetManager<BoosterManager>();
    // Without a booster manager the offer counts as paid.
    const bool isFree = boosters && boosters->IsPostLevelBoosterFree();
    FreeBoosterButton->Owner().SetActive(isFree);
    BuyBoosterButton->Owner().SetActive(!isFree);
    // Old listeners are removed first, so setting up twice doesn't make one click buy two
    // boosters.
    for (const auto& button : {FreeBoosterButton, BuyBoosterButton})
        button->RemoveAllAndAddListener({this, &LoseLastChanceWindow::OnBoosterClick});
}

int32_t LoseLastChanceWindow::GetBoosterPrice(BoosterType type) {
    return GameState::Instance().BoostersController->GetSingleBoosterPrice(type);
}

void LoseLastChanceWindow::OnBoosterClick() {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    const auto currency = GameState::TryGetManager<CurrencyManager>();
    // All managers are checked before any coins are spent, so a click either goes through or
    // changes nothing.
    if (!IsLevelBeingPlayed() || !boosters || !currency || !GameState::TryGetManager<PurchaseManager>())
        return;

    const std::string source = "last_chance_booster";
    const int32_t price = GetBoosterPrice(_offeredBooster);
    // Asked again at the click rather than taken from the button shown, as the answer may have
    // changed since setup.
    if (boosters->IsPostLevelBoosterFree()) {
        boosters->UseFreeBooster(_offeredBooster);
    } else if (currency->TrySpendCoins(price, source)) {
        // A bought booster is added to the stock first and then used from there.
        boosters->AddSingleBooster(_offeredBooster);
        boosters->TryUseBooster(_offeredBooster);
    } else {
        // With too few coins the store opens for this price and the method ends. _usedBooster
        // stays None and the window is not told to close, so the offer can be clicked again.
        currency->ShowCurrencyStoreWindow(CurrencyType::Soft, price, source);
        return;
    }
    // The action is optional, and calling an empty std::function would throw.
    if (_boosterAction) _boosterAction();
    // Must be set before hiding, because OnHide takes None as a lost level.
    _usedBooster = _offeredBooster;
    SoundHelper::PlaySound({"Jingle_Continue", "Common"});
    Controller()->Hide();
}

void LoseLastChanceWindow::Hide() {
    // The flag is cleared as it is read, so the first call shows the warning and the next one
    // closes the window.
    if (std::exchange(_needToShowLoseWarning, false))
        ShowLoseWarning();
    else
        BaseWindow::Hide();
}

void LoseLastChanceWindow::ShowLoseWarning() {
    Rerorod::LoseWarningView::Stakes stakes{.Difficulty = CurrentLevelDifficulty()};
    if (const auto session = GameState::TryGetManager<LevelProcessManager>()) {
        stakes.EventItems = session->CascadeEventItemsCount();
        // Without tournament rewards, the value of a default item is used.
        stakes.TournamentItems = session->GetTournamentRewards().value_or(RewardItemInfo()).Value;
    }
    if (IsFirstTimeRewardPossible())
        stakes.FirstTryRewards =
            GameState::Instance().RewardsController->RewardInfoProvider.GetLevelDifficultyRewardItems(
                stakes.Difficulty);
    // With nothing at stake there is no warning to show, so this same call closes the window.
    if (stakes.IsEmpty()) {
        BaseWindow::Hide();
        return;
    }

    // Made invisible before it is switched on, so the warning fades in instead of flashing up.
    LoseWarningCanvasGroup->Alpha = 0;
    LoseWarningView->Init(stakes);
    // The reasons fade out in 0.4, the warning is switched on, and it fades in over another 0.4.
    // The reason objects are switched off last, when they have long been invisible. Replacing the
    // stored sequence keeps two of them from fading the same groups.
    _loseWarningAnimationSequence = TweenHelper::ReplaceSequence(this, _loseWarningAnimationSequence);
    _loseWarningAnimationSequence
        .Append(FadeTo(*LoseTargetsCanvasGroup, 0, 0.4).SetEase(Engine::Ease::OutSine))
        .AppendCallback([this] { LoseWarningView->Owner().SetActive(true); })
        .Append(FadeTo(*LoseWarningCanvasGroup, 1, 0.4).SetEase(Engine::Ease::InSine))
        .OnComplete([this] { ShowReason(false); });
}

void LoseLastChanceWindow::ShowReason(bool isShown) {
    LoseReasonsView->Owner().SetActive(isShown);
    TargetReasonRoot->SetActive(isShown);
}

void LoseLastChanceWindow::OnHide() {
    const auto session = GameState::TryGetManager<LevelProcessManager>();
    if (!session) return;
    // No booster used means the level is lost. Otherwise the limit's handler resumes, provided the
    // level is still active and has such a handler.
    if (_usedBooster == BoosterType::None)
        session->StartLoseLevel(LevelFinishReason::LevelLost);
    else if (session->IsLevelActive() && session->CurLevelTypeHandler)
        session->CurLevelTypeHandler->GoOn();
}

void LoseLastChanceWindow::DeInit() {
    PaidChanceWindow::DeInit();
    // The sequence's callbacks hold this window, so it is reset here to keep them from running
    // later.
    TweenHelper::ResetSequence(_loseWarningAnimationSequence);
}

}  // namespace Rerorod
