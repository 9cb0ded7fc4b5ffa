#include "game/debug/DebugTapCatcher.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/debug/DebugGuiUtils.h"

namespace Rerorod {

static Engine::Ref<Engine::SceneObject> CreateShade(const char* name, Engine::SceneObject& parent, float alpha) {
    const auto shade = Engine::SceneObject::Create(name, &parent);
    shade->Transform.Stretch();
    shade->AddComponent<Engine::Image>()->Color = Engine::Color::Black().WithAlpha(alpha);
    return shade;
}

void DebugTapCatcher::Init() {
    const auto canvas = Owner().AddComponent<Engine::Canvas>();
    canvas->SortingLayer = "UI";
    canvas->SortingOrder = 1000;

    Engine::Transform& tabs = CreateShade("Tabs", Owner(), 0)->Transform;
    tabs.AnchorMin = {0, 1 - DebugGuiUtils::TabSize.Y};
    tabs.AnchorMax = {DebugGuiUtils::TabCount * DebugGuiUtils::TabSize.X, 1};

    _cover = CreateShade("Cover", Owner(), 0.9f);
    _cover->SetActive(false);
}

}  // namespace Rerorod
