/*
 * Places two images on a canvas with a high sorting order to take taps before the game does: a
 * transparent one over the tabs and a half-black one over everything. The cover's active flag is
 * itself the record of whether taps are caught.
 */
#include "game/debug/DebugTapCatcher.h"

#include "engine/tasks/Waits.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/debug/DebugGuiUtils.h"
#include "services/Sheet.h"

namespace Rerorod {

static Engine::Ref<Engine::SceneObject> CreateShade(const char* name, Engine::SceneObject& parent,
                                                    float alpha) {
    const auto shade = Engine::SceneObject::Create(name, &parent);
    shade->Transform.Stretch();
    shade->AddComponent<Engine::Image>()->Color = Engine::Color::Black().WithAlpha(alpha);
    return shade;
}

void DebugTapCatcher::Init() {
    const auto canvas = Owner().AddComponent<Engine::Canvas>();
    canvas->SortingLayer = "UI";
    canvas->SortingOrder = 1000;

    _tabs = CreateShade("Tabs", Owner(), 0);
    FitTabs();
    _cover = CreateShade("Cover", Owner(), 0.5f);
    _cover->SetActive(false);
}

void DebugTapCatcher::SetCatching(bool isCatching) {
    DebugTapCatcher& catcher = Instance();
    // An open menu calls this in every frame; without the early return each call would start
    // another WhileCatching task.
    if (catcher._cover->IsActive() == isCatching) return;
    catcher._cover->SetActive(isCatching);
    if (isCatching) Services::Sheet::CountAsShown(catcher.WhileCatching()).Forget();
}

Engine::Task<> DebugTapCatcher::WhileCatching() {
    while (_cover && _cover->IsActive()) co_await Engine::FrameEnd();
}

void DebugTapCatcher::FitTabs() {
    const Engine::Vector2 screen = Engine::ScreenSize();
    const Engine::Vector2 tab = DebugGuiUtils::TabSize();
    // Anchors are shares of the screen, measured from below. On 1920 by 1080 two tabs of 270 by
    // 33.75 pixels give a lower edge of 0.96875 and a right edge of 0.28125.
    _tabs->Transform.AnchorMin = {0, 1 - tab.Y / screen.Y};
    _tabs->Transform.AnchorMax = {DebugGuiUtils::TabCount * tab.X / screen.X, 1};
}

}  // namespace Rerorod
