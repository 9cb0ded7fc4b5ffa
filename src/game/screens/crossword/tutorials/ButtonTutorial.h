#pragma once

#include "engine/objects/Ref.h"
#include "game/screens/level/tutorials/LevelTutorial.h"

namespace Engine {
class Component;
}  // namespace Engine

namespace Rerorod {

/// A lesson that points at one button, and goes with a tap anywhere.
class ButtonTutorial : public LevelTutorial {
public:
    TutorialStep Step0;

    virtual void Finish();

protected:
    /// Without a button only the words are shown.
    void PointAt(const Engine::Ref<Engine::Component>& button, float holeScale);
};

}  // namespace Rerorod
