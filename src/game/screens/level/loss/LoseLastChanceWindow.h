#pragma once

#include "engine/motion/Tween.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/screens/level/loss/PaidChanceWindow.h"

namespace Engine {
class CanvasGroup;
class Text;
}  // namespace Engine

namespace Rerorod {

class ButtonTemporaryLocker;
class ButtonWrapper;
class DifficultyGradeViewsGroup;
class LoseReasonsView;
class LoseWarningView;
class SelectableBoosterButton;
enum class LevelLoseReason : int32_t;

/// When the time or the visitors of a kitchen level have run out: says which, and offers a booster that lets
/// the level go on. A player who has something to lose is shown it once before the window lets itself be
/// closed. Closing it without the booster loses the level.
/// No flow opens it, for none starts a kitchen: levels of words offer their way on in the ReplayWindow.
class LoseLastChanceWindow : public PaidChanceWindow {
public:
    Engine::Ref<Engine::Text> Title;
    Engine::Ref<DifficultyGradeViewsGroup> ViewGroup;
    Engine::Ref<Rerorod::LoseWarningView> LoseWarningView;
    Engine::Ref<Engine::CanvasGroup> LoseWarningCanvasGroup;
    Engine::Ref<Engine::CanvasGroup> LoseTargetsCanvasGroup;
    Engine::Ref<Engine::SceneObject> TargetReasonRoot;
    Engine::Ref<Engine::Text> TargetReasonText;
    Engine::Ref<Rerorod::LoseReasonsView> LoseReasonsView;
    Engine::Ref<SelectableBoosterButton> Booster;
    Engine::Ref<ButtonWrapper> BuyBoosterButton;
    Engine::Ref<ButtonWrapper> FreeBoosterButton;
    Engine::Ref<Engine::Text> BoosterPriceText;
    Engine::Ref<ButtonTemporaryLocker> Locker;

    // Both also show the window.
    void InitLoseByTime();
    void InitLoseByVisitor();
    /// The action runs when the player takes the booster, and adds the time or the visitors with which the
    /// level goes on. Until this is called, none is offered.
    void SetupByBooster(BoosterType type, std::function<void()> action);
    static int32_t GetBoosterPrice(BoosterType type);

    void Hide() override;
    void DeInit() override;

private:
    void CommonInit(LevelLoseReason reason, const std::string& reasonTextId);
    void OnBoosterClick();
    void ShowLoseWarning();
    void ShowReason(bool isShown);
    void OnHide();

    BoosterType _offeredBooster = BoosterType::None;
    BoosterType _usedBooster = BoosterType::None;
    std::function<void()> _boosterAction;
    bool _needToShowLoseWarning = false;
    Engine::Sequence _loseWarningAnimationSequence;
};

}  // namespace Rerorod
