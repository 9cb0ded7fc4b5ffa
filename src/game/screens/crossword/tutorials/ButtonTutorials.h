#pragma once

#include <string>

#include "engine/objects/Ref.h"
#include "game/screens/level/tutorials/LevelTutorial.h"

namespace Engine {
class Component;
}  // namespace Engine

namespace Rerorod {

class ShuffleButtonHolder;

/// A lesson that points at one button, and goes with a tap anywhere.
class ButtonTutorial : public LevelTutorial {
public:
    TutorialStep Step0;

    virtual void Finish();

protected:
    /// Without a button only the words are shown.
    void PointAt(const Engine::Ref<Engine::Component>& button, float holeScale);
};

class TutorialInLevelBooster : public ButtonTutorial {
public:
    std::string Name() const override { return "crossword_level_booster"; }

private:
    void Begin() override;
};

/// Its last tap shuffles the wheel, to show what that does.
class TutorialShuffleButton : public ButtonTutorial {
public:
    std::string Name() const override { return "crossword_shuffle_button"; }
    void Finish() override;

private:
    void Begin() override;

    Engine::Ref<ShuffleButtonHolder> _shuffleButton;
};

}  // namespace Rerorod
