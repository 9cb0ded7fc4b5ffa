#include "game/core/windows/WindowCanvas.h"

#include "engine/bundles/Bundle.h"
#include "engine/objects/World.h"
#include "engine/templates/TemplateLibrary.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/windows/CrutchCanvasScalerAdapter.h"
#include "game/core/windows/WindowBackground.h"
#include "game/core/windows/WindowController.h"
#include "game/core/windows/WindowShowHideAnimation.h"
#include "game/events/WindowEvents.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

namespace {

struct UICameraHolder {
    Engine::Ref<Engine::Camera> Camera;
};

void SetupOrderInLayer(const WindowController& window, WindowBackground& background) {
    if (!background.OverrideCanvas) return;
    const int order = window.OverrideCanvas ? window.OverrideCanvas->SortingOrder : 0;
    background.OverrideCanvas->OverrideSorting = order > 0;
    background.OverrideCanvas->SortingOrder = order - 1;
}

}  // namespace

DESCRIBE(WindowCanvas, "Rerorod.Common.UI.WindowManagement.WindowCanvas") {
    type.base<Engine::Component>();
}

Engine::Ref<WindowCanvas> WindowCanvas::Create() {
    Engine::SceneObject& object = *Engine::SceneObject::Create("[UICanvas]");
    object.SurviveSceneLoads();
    object.Layer = "UI";
    const Engine::Ref<Engine::Canvas> canvas = object.AddComponent<Engine::Canvas>();
    object.AddComponent<CrutchCanvasScalerAdapter>()->Scaler = canvas;
    const Engine::Ref<WindowCanvas> windowCanvas = object.AddComponent<WindowCanvas>();
    windowCanvas->SetupCanvasLayer();
    return windowCanvas;
}

Engine::Ref<Engine::Camera> WindowCanvas::UICamera() {
    Engine::Ref<Engine::Camera>& camera = Engine::World::Get().Part<UICameraHolder>().Camera;
    if (!camera) {
        camera = Engine::Templates().Build("Widgets/CanvasCamera")->GetComponent<Engine::Camera>();
        camera->Owner().SurviveSceneLoads();
        camera->ClearColor.reset();
    }
    return camera;
}

void WindowCanvas::SetupCanvasLayer() {
    Engine::Canvas& canvas = *Owner().GetComponent<Engine::Canvas>();
    canvas.SortingLayer = "UI/Front";
    canvas.SortingOrder = 1;
}

Engine::Ref<Engine::SceneObject> WindowCanvas::InstantiateNew(const Engine::Ref<Engine::SceneObject>& model) {
    if (!model) {
        QL::Log::TraceError(RerorodLogTag::Window, "WindowCanvas.InstantiateNew: no template!");
        return nullptr;
    }
    Engine::Canvas& canvas = *Owner().GetComponent<Engine::Canvas>();
    canvas.WorldCamera = UICamera();
    canvas.FitToScreen();
    return model->Copy(&Root());
}

void WindowCanvas::Attach(WindowController& window) {
    window.Owner().Transform.SetLocalPosition({});
}

void WindowCanvas::SetupLayers(WindowController& window, const Engine::Ref<WindowBackground>& background,
                               bool hasWindowsWithBackground, bool force) {
    if (background && window.WithBackground) {
        const bool isAtOnce = force || window.ShowHideAnimation->StartAnim == StartAnimType::NoAnim;
        QL::EventManager::Fire(WindowShowBlur{
            .Enable = true, .Force = isAtOnce, .ApplyColorCorrection = window.ApplyColorCorrection});
        background->Show(isAtOnce, window.BackgroundType);
        MoveToFirstPlane(*background);
        SetupOrderInLayer(window, *background);
    } else if (background && !hasWindowsWithBackground) {
        QL::EventManager::Fire(WindowShowBlur{.ApplyColorCorrection = window.ApplyColorCorrection});
        background->Resetup();
    }
    MoveToFirstPlane(window);
}

}  // namespace Rerorod
