#pragma once

#include <vector>

#include "engine/objects/SceneObject.h"
#include "engine/ui/layout/LayoutSize.h"

namespace Engine {

class LayoutController;

/// Keeps objects at the places and sizes that layouts and fitters give them. Before each frame is drawn,
/// every one of them is asked anew; it touches its objects only when it comes to another result than the last
/// time. An animation may therefore move a laid-out object until the layout itself has something new to say.
class Layout {
public:
    Layout();
    Layout(const Layout&) = delete;

    /// Lays out the object and everything below it at once, moved objects included, for code that reads sizes
    /// and places right afterwards.
    static void RebuildNow(const Ref<SceneObject>& object);
    /// The same for what has changed since the last time.
    static void Refresh(const Ref<SceneObject>& object);

    /// What the object's components want together.
    static LayoutSize SizeOf(const SceneObject& object, Axis axis);

private:
    friend class LayoutController;

    void Run() { Arrange(_controllers); }
    std::vector<LayoutController*> Within(const SceneObject& object) const;
    static void Arrange(const std::vector<LayoutController*>& controllers);

    std::vector<LayoutController*> _controllers;
};

}  // namespace Engine
