/*
 * Drives a button that selects a booster for the coming level. Setup works out the starting state
 * from ads, endless time and the tutorial. From then on, taps, ForceSelect and endless changes all
 * pass through SetSelected, which stores the choice, redraws and fires BoosterSelected. UpdateView
 * derives the visible parts from the manager's current answers and the stored flags, so it can be
 * called at any time after Setup.
 */
#include "game/screens/boosters/SelectableBoosterButton.h"

#include "engine/graphics/Sprite.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/views/PlainBubble.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/boosters/RandomBoosterController.h"
#include "game/core/levels/ILevelSession.h"
#include "game/core/sound/SoundHelper.h"
#include "game/core/sound/VibrationController.h"
#include "game/core/state/GameState.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/boosters/BoosterView.h"
#include "game/screens/boosters/BubbleBoosterDescriptionInfo.h"
#include "game/screens/boosters/EndlessBoosterTimer.h"
#include "game/screens/tutorial/TutorialsManager.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SelectableBoosterButton, "Rerorod.Common.UI.SelectableBoosterButton") {
    type.base<BaseBoosterButton>();
    type.member("SelectedRoot", &SelectableBoosterButton::SelectedRoot);
    type.member("SelectedIcon", &SelectableBoosterButton::SelectedIcon);
    type.member("SelectedByAdIcon", &SelectableBoosterButton::SelectedByAdIcon);
    type.member("LockedRoot", &SelectableBoosterButton::LockedRoot);
    type.member("LockIcon", &SelectableBoosterButton::LockIcon);
    type.member("ActivationSound", &SelectableBoosterButton::ActivationSound);
    type.member("DeactivationSound", &SelectableBoosterButton::DeactivationSound);
    type.member("RecommendedRoot", &SelectableBoosterButton::RecommendedRoot);
    type.member("EmptyBoosterImage", &SelectableBoosterButton::EmptyBoosterImage);
    type.member("OpenDescriptionButton", &SelectableBoosterButton::OpenDescriptionButton);
    type.member("InfoButtonImage", &SelectableBoosterButton::InfoButtonImage);
    type.member("InfoButtonDisabledSprite", &SelectableBoosterButton::InfoButtonDisabledSprite);
    type.member("InfoButtonEnabledSprite", &SelectableBoosterButton::InfoButtonEnabledSprite);
    type.member("Bubble", &SelectableBoosterButton::Bubble);
    type.member("BubbleBoosterDescriptionInfo", &SelectableBoosterButton::BubbleBoosterDescriptionInfo);
}

void SelectableBoosterButton::Setup(Rerorod::BoosterType type, bool isRecommended) {
    _isRecommended = isRecommended;
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    if (!boosters || !GameState::TryGetManager<TutorialsManager>()) return;
    // Set before the calls below, because HasAdBooster, SetSelected and UpdateView all read it.
    BoosterType = type;
    _isSelectedByAd = HasAdBooster();
    // Clears a choice left by an earlier Setup and announces it. A booster that is preselected
    // further down therefore fires twice, first with false and then with true.
    SetSelected(false);

    // Pending time counts as well, so the answer already covers a time that is only started a few
    // lines below.
    const bool isEndless = boosters->IsEndlessBoosterActiveOrPending(type);
    // While this is set, taps are ignored, so the player cannot choose the booster before its
    // tutorial.
    _waitsForTutorial = isEndless && !IsTutorialShown();
    RemoveAllListeners();
    // A booster given by an ad gets no click handler, so a tap cannot deselect it.
    if (!_isSelectedByAd) AddListener({this, &SelectableBoosterButton::OnButtonClick});
    if (IsTutorialShown()) StartPendingEndlessBooster();
    // An ad booster is selected even if it is locked; an endless one must be unlocked.
    if (_isSelectedByAd || (isEndless && boosters->IsBoosterUnlocked(type))) SetSelected(true);

    if (OpenDescriptionButton)
        OpenDescriptionButton->RemoveAllAndAddListener({this, &SelectableBoosterButton::OpenDescription});
    FollowBooster();
}

// The flag is stored and the view redrawn before the event goes out, so listeners find the button
// up to date. The event fires even if the value is unchanged.
void SelectableBoosterButton::SetSelected(bool isSelected) {
    _isSelected = isSelected;
    UpdateView();
    QL::EventManager::Fire(BoosterSelected{BoosterType, isSelected});
}

void SelectableBoosterButton::OnButtonClick() {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    if (_waitsForTutorial || !boosters) return;
    // A tap selects or deselects a booster the player has, and otherwise opens its purchase
    // window. Both cases vibrate; an ignored tap does not.
    if (boosters->HasBooster(BoosterType))
        ToggleButtonSelection();
    else
        boosters->ShowBoosterWindow(BoosterType, false);
    GameState::Instance().VibrationController->Vibrate(VibrationPatterns::Neutral);
}

void SelectableBoosterButton::ToggleButtonSelection() {
    SetSelected(!_isSelected);
    // SetSelected has already flipped the flag, so it names the new state and picks the sound to
    // match.
    SoundHelper::PlaySound(_isSelected ? ActivationSound : DeactivationSound);
}

// Freezes a choice: a selected button loses its listeners and can no longer be tapped off, while
// an unselected one stays clickable. Setup adds the listener again, except for an ad booster.
void SelectableBoosterButton::TryLockBooster() {
    if (_isSelected) RemoveAllListeners();
}

// Calls for another type do nothing, so the same request can go to several buttons. An ad choice
// needs no stock, while any other is selected only if the player has the booster.
void SelectableBoosterButton::ForceSelect(Rerorod::BoosterType type, bool isSelectedByAd) {
    if (type != BoosterType) return;
    _isSelectedByAd = isSelectedByAd;
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    if (isSelectedByAd || (boosters && boosters->HasBooster(type))) SetSelected(true);
}

void SelectableBoosterButton::UpdateView() {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    if (!boosters) return;
    const bool isUnlocked = boosters->IsBoosterUnlocked(BoosterType);
    const bool isHad = boosters->HasBooster(BoosterType);
    const bool isEndless = boosters->IsEndlessBooster(BoosterType);
    // Amount and plus icon are for an unlocked booster that is not chosen. With three in stock the
    // amount shows, with none the plus icon does, and once selected both give way to SelectedRoot.
    const bool isOffered = isUnlocked && !_isSelected;

    // An endless booster cannot be tapped, so the player cannot deselect it while its time runs.
    Button()->Interactable = isUnlocked && !isEndless;
    BoosterView->SetupView(BoosterType, isUnlocked);
    if (_isSelected) BoosterView->OnSelectView(BoosterType);
    UpdateAmountView();
    Amount->SetActive(isOffered && isHad);
    PlusIcon->SetActive(isOffered && !isHad);
    LockedRoot->SetActive(!isUnlocked);
    LockIcon->SetActive(!isUnlocked);
    SelectedRoot->SetActive(_isSelected);
    SelectedIcon->SetActive(_isSelected && !isEndless);
    // The controller is asked in addition to the flag, so an ad booster that arrived after Setup
    // is marked too.
    SelectedByAdIcon->SetActive(_isSelected && !isEndless && (_isSelectedByAd || HasAdBooster()));

    if (EmptyBoosterImage) EmptyBoosterImage->SetActive(isOffered && !isHad);
    if (RecommendedRoot) RecommendedRoot->SetActive(_isRecommended && isUnlocked);
    // InfoButtonImage is used only together with the description button, so a button that has one
    // needs both.
    if (OpenDescriptionButton)
        InfoButtonImage->Sprite = _isSelected ? InfoButtonEnabledSprite : InfoButtonDisabledSprite;
    if (EndlessBoosterTimer) EndlessBoosterTimer->Setup(BoosterType);
}

void SelectableBoosterButton::OnEndlessChanged(bool isActive) {
    UpdateView();
    // The view is refreshed in any case, but the choice stays fixed during a level. Outside one, a
    // time that runs out deselects the booster, and one that starts selects it if it is unlocked.
    if (isActive == _isSelected || IsLevelBeingPlayed()) return;
    SetSelected(isActive && GameState::Instance().BoostersController->IsBoosterUnlocked(BoosterType));
}

void SelectableBoosterButton::OpenDescription() {
    BubbleBoosterDescriptionInfo->Init(BoosterType);
    Bubble->Show();
}

bool SelectableBoosterButton::HasAdBooster() const {
    return GameState::Instance().RandomBoosterController->HasAdBoosterForLevel(BoosterType);
}

}  // namespace Rerorod
