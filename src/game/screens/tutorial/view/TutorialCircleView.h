#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Ref.h"
#include "game/screens/tutorial/view/BaseTutorialCursorView.h"

namespace Engine {
class Image;
}  // namespace Engine

namespace Rerorod {

struct HoleScreenState;

/// A ring that is drawn around a tutorial's hole in a second.
class TutorialCircleView : public BaseTutorialCursorView {
public:
    Engine::Ref<Engine::Image> Image;

    void Setup(const HoleScreenState& hole);

private:
    Engine::Tween _fill;
};

}  // namespace Rerorod
