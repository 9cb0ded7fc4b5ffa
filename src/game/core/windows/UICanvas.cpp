/*
 * Finds the canvas for a scene's interface, takes elements in under its parent object and, where
 * set, joins it to the windows' camera.
 */
#include "game/core/windows/UICanvas.h"

#include "engine/objects/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "game/core/windows/WindowCanvas.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(UICanvas, "Rerorod.Common.UI.UICanvas") {
    type.base<Engine::Component>();
    type.member("ChangeCameraToUICamera", &UICanvas::ChangeCameraToUICamera);
    type.member("UIElementsParent", &UICanvas::UIElementsParent);
}

Engine::Ref<UICanvas> UICanvas::Instance() {
    return Engine::World::Get().FindComponent<UICanvas>();
}

void UICanvas::SetupUi(Engine::SceneObject& ui) {
    // Without a parent object to hold it, the element stays where it is.
    if (!UIElementsParent) return;
    // Kept aside and written back after the change of parent, so that the offset from the anchors
    // survives it.
    const Engine::Vector2 position = ui.Transform.AnchoredPosition;
    ui.SetParent(UIElementsParent, Engine::Placement::KeepLocal);
    ui.Transform.AnchoredPosition = position;
}

void UICanvas::OnCreate() {
    if (!ChangeCameraToUICamera) return;
    const Engine::Ref<Engine::Canvas> canvas = Owner().GetComponent<Engine::Canvas>();
    Owner().Layer = "UI";
    canvas->WorldCamera = WindowCanvas::UICamera();
    // Comes last, when the canvas already has its new camera.
    canvas->FitToScreen();
}

}  // namespace Rerorod
