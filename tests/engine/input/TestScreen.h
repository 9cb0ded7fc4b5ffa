#pragma once

#include "engine/objects/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

/// A game whose screen holds plain rectangles, measured in pixels from the lower left corner.
class TestScreen {
public:
    TestScreen() : Canvas(Engine::SceneObject::Create("Screen")) {
        Canvas->AddComponent<Engine::Canvas>()->ReferenceResolution = {};
        World.Step();
    }

    /// Without a parent it lies right on the canvas.
    Engine::Ref<Engine::SceneObject> Add(const char* name, const Engine::Rect& area,
                                         const Engine::Ref<Engine::SceneObject>& parent = nullptr) {
        const auto object = Engine::SceneObject::Create(name, parent ? parent : Canvas);
        object->Transform.AnchorMin = object->Transform.AnchorMax = {0, 0};
        object->Transform.SetOffsets(area.Min(), area.Max());
        object->AddComponent<Engine::Image>();
        return object;
    }

    Engine::World World;
    Engine::Ref<Engine::SceneObject> Canvas;
};
