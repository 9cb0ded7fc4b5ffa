#pragma once

#include <functional>
#include <string>

#include "engine/math/Vector.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/widgets/Listeners.h"
#include "game/screens/phrase/LetterState.h"

namespace Engine {
class Button;
class SceneObject;
class Text;
}  // namespace Engine

namespace Rerorod {

struct IAnimationTracker;
class LetterItemAnimator;
class LetterItemBoosterVFxView;
class SeparatorView;

/// One cell of the phrase: a letter on a line with its number beneath. It shows the state that the rules give
/// it, and reports taps while it can be chosen. Cells are narrower than a finger, so one also takes the taps
/// just beside it, unless another cell waits for them there.
class LetterItem : public Engine::Component, public Engine::HitFilter {
public:
    Engine::Ref<Engine::Button> Button;
    Engine::Ref<SeparatorView> Separator;
    Engine::Ref<LetterItemBoosterVFxView> BoosterVFxView;
    Engine::Ref<Rerorod::LetterItemAnimator> LetterItemAnimator;
    Engine::Ref<Engine::SceneObject> BorderHighlightImage;
    Engine::Ref<Engine::SceneObject> HighlightImage;
    Engine::Ref<Engine::SceneObject> LetterScaleRoot;
    Engine::Ref<Engine::Text> LetterText;
    Engine::Ref<Engine::Text> NumberText;
    Engine::Ref<Engine::SceneObject> BlockedSingle;
    Engine::Ref<Engine::SceneObject> BlockedDouble;

    /// The solution, in upper case.
    std::string Letter;
    int32_t LetterNumber = 0;
    /// Blanks and punctuation count.
    int32_t LetterIndexInPhrase = 0;
    Engine::Listeners<LetterItem&> OnLetterClicked;

    LetterState State() const { return _state; }
    bool IsFound() const { return _state == LetterState::FoundAndNumbered || _state == LetterState::Found; }
    /// `changeState` writes the change into the level state's copy of the phrase.
    void SetState(LetterState state, bool isAnim, bool changeState);

    // Marks: the player's choice, what a tutorial speaks of, and what the candle lights
    void Highlighted(bool value);
    void TutorialHighlight(bool value);
    void BoosterHighlight(bool value);

    /// Keeps taps away until the next change of the state.
    void BlockInput(bool value);
    bool IsInputBlocked() const { return _isInputBlocked; }
    void OnBtnLetterClicked();
    /// The next tap does not choose the cell but spends a clue, and hands the cell on if there was one.
    void BecomeBoosterTarget(std::function<void(LetterItem&)> onSpent) {
        _boosterCallback = std::move(onSpent);
    }

    /// Shows the wrong letter for a moment.
    void PlayErrorAnimation(const std::string& letter);
    void PlayBoosterVFx();
    void ShowCelebrationEffect();
    void ShowPostCelebrationEffect();
    const IAnimationTracker& AnimationTracker() const;
    static void PlayLetterClickVibration();
    static void PlayBoosterClickVibration();

    bool Accepts(Engine::Vector2 pixel) const override;
    void OnCreate() override;
    void OnDestroy() override;

private:
    void SpendClue();
    void ShowOwnLetter();
    std::string Marker() const;
    bool Covers(Engine::Vector2 pixel) const;

    LetterState _state = LetterState::NotFound;
    bool _isInputBlocked = false;
    std::function<void(LetterItem&)> _boosterCallback;
};

}  // namespace Rerorod
