#include "game/screens/level/loss/PostLevelBoosterRecommendationWindow.h"

#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/HideWhenOnTop.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/boosters/BoosterAnimationView.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PostLevelBoosterRecommendationWindow,
         "Rerorod.Windows.Kitchen.PostLevelBoosterRecommendationWindow") {
    type.base<BaseManagedWindow>();
    type.note(ContentInfo{.Type = WindowContentType::Kitchen});
    type.member("UseButton", &PostLevelBoosterRecommendationWindow::UseButton);
    type.member("BuyButton", &PostLevelBoosterRecommendationWindow::BuyButton);
    type.member("BoosterAnimationView", &PostLevelBoosterRecommendationWindow::BoosterAnimationView);
    type.member("BoosterAmount", &PostLevelBoosterRecommendationWindow::BoosterAmount);
}

void PostLevelBoosterRecommendationWindow::InitForBooster(BoosterType type) {
    if (!GameState::TryGetManager<BoosterManager>()) return;
    _boosterType = type;
    _isChosen = false;
    Refresh();
    BuyButton->RemoveAllAndAddListener({this, &PostLevelBoosterRecommendationWindow::ShowBoosterWindow});
    UseButton->RemoveAllAndAddListener({this, &PostLevelBoosterRecommendationWindow::UseBooster}, true);
    Controller()->Hidden().Then([this] { OnHide(); });
}

void PostLevelBoosterRecommendationWindow::Refresh() {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    const bool isOwned = boosters && boosters->HasBooster(_boosterType);
    UseButton->Owner().SetActive(isOwned);
    BuyButton->Owner().SetActive(!isOwned);
    BoosterAmount->SetActive(!isOwned);
    BoosterAnimationView->SetupDefaultView(_boosterType);
}

void PostLevelBoosterRecommendationWindow::ShowBoosterWindow() {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    if (!boosters) return;
    Controller()->Shown().Then([this] { Refresh(); });
    boosters->ShowBoosterWindow(_boosterType, false);
}

void PostLevelBoosterRecommendationWindow::UseBooster() {
    _isChosen = true;
    BoosterAnimationView->OnSelectView(_boosterType);
    if (BoosterAnimationView->HasAnimation(_boosterType))
        BoosterAnimationView->SkeletonGraphic->OnCompleteAnimation.Subscribe(
            this, {this, &PostLevelBoosterRecommendationWindow::OnCompleteAnimation});
    else
        Controller()->Hide();
}

void PostLevelBoosterRecommendationWindow::OnCompleteAnimation() {
    HideWhenOnTop(Controller());
}

void PostLevelBoosterRecommendationWindow::OnHide() {
    const auto session = GameState::TryGetManager<LevelProcessManager>();
    if (!session) return;
    if (_isChosen)
        session->StartCompleteLevelWithRecommendation(_boosterType);
    else
        session->StartLoseLevel(LevelFinishReason::LevelLost);
}

void PostLevelBoosterRecommendationWindow::DeInitWindow() {
    UseButton->RemoveAllListeners();
    BuyButton->RemoveAllListeners();
    if (const auto animation = BoosterAnimationView->SkeletonGraphic)
        animation->OnCompleteAnimation.Unsubscribe(
            {this, &PostLevelBoosterRecommendationWindow::OnCompleteAnimation});
}

}  // namespace Rerorod
