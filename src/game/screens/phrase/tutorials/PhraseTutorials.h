#pragma once

#include <string>

#include "engine/math/Vector.h"
#include "engine/objects/Ref.h"
#include "game/screens/level/tutorials/LevelTutorial.h"
#include "game/screens/phrase/LetterState.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

/// A lesson that points at one thing of a phrase level, and goes with a tap anywhere.
class PhraseTutorial : public LevelTutorial {
public:
    /// The only panel, or the last.
    TutorialStep Step;

    void Hint_1_Finish();

protected:
    void PointAt(const Engine::Ref<Engine::SceneObject>& target, Engine::Vector2 holeScale,
                 int32_t stepIndex = 0);
    void PointAtMistakes(int32_t stepIndex);
};

class TutorialHint : public PhraseTutorial {
public:
    std::string Name() const override { return "tarvel_hint_hint"; }

private:
    void Begin() override;
};

/// Ends by itself when the phrase has no such lock left.
class TutorialLockedLetter : public PhraseTutorial {
private:
    virtual LetterState Lock() const = 0;
    void Begin() override;
};

class TutorialLockedLetter1 : public TutorialLockedLetter {
public:
    std::string Name() const override { return "tarvel_hint_lockedLevel_1"; }

private:
    LetterState Lock() const override { return LetterState::BlockedSingle; }
};

class TutorialLockedLetter2 : public TutorialLockedLetter {
public:
    std::string Name() const override { return "tarvel_hint_lockedLevel_2"; }

private:
    LetterState Lock() const override { return LetterState::BlockedDouble; }
};

/// At the start of the first level in which mistakes count.
class TutorialMistakesIntro : public PhraseTutorial {
public:
    std::string Name() const override { return "tarvel_hint_mistackes_intro"; }

private:
    void Begin() override { PointAtMistakes(0); }
};

/// After the first mistake that counts: a word of comfort, then the slots.
class TutorialMistakes : public PhraseTutorial {
public:
    TutorialStep FirstStep;

    std::string Name() const override { return "tarvel_hint_mistackes"; }
    void Hint_0_Finish();

private:
    void Begin() override;
};

}  // namespace Rerorod
