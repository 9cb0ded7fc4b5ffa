#include "game/debug/DebugTapCatcher.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace Rerorod {

void DebugTapCatcher::Init() {
    const auto canvas = Owner().AddComponent<Engine::Canvas>();
    canvas->SortingLayer = "UI";
    canvas->SortingOrder = 1000;
    Owner().AddComponent<Engine::Image>()->Color = Engine::Color::Black().WithAlpha(0.85f);
}

}  // namespace Rerorod
