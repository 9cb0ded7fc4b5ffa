#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/SceneObject.h"

namespace Rerorod {

/// Marks the canvas with a scene's counters and buttons.
class UICanvas : public Engine::Component {
public:
    /// Shares the camera of the windows, which then lie above it. A canvas without any camera covers them.
    bool ChangeCameraToUICamera = true;
    Engine::Ref<Engine::SceneObject> UIElementsParent;

    /// Empty when no open scene has one.
    static Engine::Ref<UICanvas> Instance();
    /// Takes an element in, at the same distance from its anchors.
    void SetupUi(Engine::SceneObject& ui);

    void OnCreate() override;
};

}  // namespace Rerorod
