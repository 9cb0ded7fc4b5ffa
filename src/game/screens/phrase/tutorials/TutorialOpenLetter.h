#pragma once

#include <string>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Ref.h"
#include "engine/tasks/Task.h"
#include "game/screens/level/tutorials/LevelTutorial.h"

namespace Engine {
class CanvasGroup;
class Component;
}  // namespace Engine

namespace Rerorod {

class LetterItem;
struct LetterRevealed;

/// Teaches the game on the first phrase: a shown letter has a number, a hidden cell has the same, so the
/// player taps that cell and its key, and then finds one more alone. Meanwhile only what is asked for reacts.
/// A phrase without such a pair gets no lesson.
class TutorialOpenLetter : public LevelTutorial {
public:
    static constexpr const char* TutorialLocaleId = "Tutorials.Tarvelgame.OpenLetter.";
    static inline Engine::Ref<TutorialOpenLetter> Instance;

    /// Five panels; the second serves two texts.
    std::vector<TutorialStep> Steps;
    /// The hand.
    Engine::Ref<Engine::CanvasGroup> CursorCanvasGroup;
    /// Seconds that the player has to find the cell without the hand.
    float FirstStepCursorDelay = 5;

    /// The cell that the player is to open.
    Engine::Ref<LetterItem> TutorialLetterItem;

    std::string Name() const override { return "tarvel_hint_open_letter"; }
    void Hint_0_ShowLabel_Finish();
    void Hint_1_ShowNumberedLetter_Continue();

    void OnCreate() override { Instance = this; }
    /// The hand stays on its target when the screen changes.
    void OnLateFrame() override;

private:
    void Begin() override;
    bool ChooseLetters();
    void End();
    void OnLetterTapped(LetterItem& cell);
    void OnTaughtKeyPressed(const std::string& letter);
    void OnOwnKeyPressed(const std::string& letter);
    void OnLetterRevealed(const LetterRevealed&) { Praise().Forget(); }
    Engine::Task<> Praise();

    /// Sets the panel's words and reports the step.
    template <class... Args>
    void Say(size_t panel, int32_t step, const Args&... args);
    void PlaceCursor(Engine::Component& target, Engine::Vector2 offset);
    void ShowCursor(float delay = 0);
    void HideCursor();
    void BlockArrows(bool value);

    Engine::Ref<LetterItem> _itemFoundAndNumbered;
    Engine::Ref<Engine::SceneObject> _cursorTarget;
    Engine::Vector2 _cursorOffset;
    Engine::Tween _cursorFade;
};

}  // namespace Rerorod
