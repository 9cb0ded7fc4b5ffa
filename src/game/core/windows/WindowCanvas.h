#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/SceneObject.h"

namespace Engine {
class Camera;
}

namespace Rerorod {

class WindowBackground;
class WindowController;

/// The canvas on which all windows lie, with the camera that shows it. Both last as long as the program. A
/// scene's own canvas lies below it when it uses the same camera: see UICanvas.
class WindowCanvas : public Engine::Component {
public:
    static Engine::Ref<WindowCanvas> Create();
    /// Made when it is first asked for.
    static Engine::Ref<Engine::Camera> UICamera();

    Engine::SceneObject& Root() const { return Owner(); }
    void SetupCanvasLayer();
    /// Empty without a model.
    Engine::Ref<Engine::SceneObject> InstantiateNew(const Engine::Ref<Engine::SceneObject>& model);
    /// Puts the window's pivot in the middle.
    void Attach(WindowController& window);
    /// Brings the window to the front, with the background and the blur right behind it when it wants them.
    void SetupLayers(WindowController& window, const Engine::Ref<WindowBackground>& background,
                     bool hasWindowsWithBackground, bool force);
    static void MoveToFirstPlane(const Engine::Component& part) { part.Owner().SetAsLastSibling(); }
};

}  // namespace Rerorod
