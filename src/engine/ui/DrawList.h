#pragma once

#include <optional>
#include <vector>

#include "engine/math/Matrix.h"
#include "engine/math/Rect.h"
#include "engine/objects/Ref.h"
#include "engine/ui/Sorting.h"

namespace Engine {

class Camera;
class Canvas;
class Graphic;
class Renderer;
class Scene;
class SceneObject;
class World;

/// Everything that the world shows at one moment, in the order in which it is drawn, and how: where it
/// stands, how much of it the groups and masks above it leave. Drawing reads it forwards, a tap backwards.
class DrawList {
public:
    struct Item {
        Engine::Graphic* Graphic = nullptr;
        /// From its own space to the world's.
        Matrix Place;
        float Opacity = 1;
        /// The upright rectangle of the world that masks leave of it.
        std::optional<Rect> Clip;
        /// Whether the groups above let it catch taps.
        bool CatchesTaps = true;
        size_t Run = 0;
    };

    /// Anew, in the memory of the last list. It names graphics that the next frame may destroy.
    void Build(const World& world);

    /// From back to front.
    const std::vector<Item>& Items() const { return _items; }
    /// Without a camera: whether it lies over all cameras.
    bool IsSeenBy(const Item& item, const Camera* camera) const;
    void Paint(Renderer& renderer, const Camera* camera) const;
    /// Those that catch a tap there, the foremost first.
    std::vector<Ref<Graphic>> GraphicsAt(Vector2 pixel) const;

private:
    /// What is drawn at one place of the order: a canvas, a group, or a single thing of the world.
    struct Run {
        SortingLayer Layer;
        int Order = 0;
        float Z = 0;
        size_t Group = 0;
        int Depth = 0;  // groups around it
        const SceneObject* Owner = nullptr;
        const Canvas* Root = nullptr;
        size_t Rank = 0;
    };
    /// What an object inherits from those above it.
    struct Scope {
        Matrix Place;
        float Z = 0;
        float Alpha = 1;
        bool CatchesTaps = true;
        std::optional<Rect> Clip;
        size_t Run = 0;    // of widgets
        size_t Group = 0;  // around what has a place of its own
        const Canvas* Root = nullptr;
    };

    void Add(const Scene& scene);
    void Add(const SceneObject& object, const Scope& parent);
    size_t AddRun(const Sortable& sorting, const SceneObject& owner, const Scope& scope);
    bool IsBehind(size_t a, size_t b) const;
    void Sort();

    std::vector<Run> _runs;
    std::vector<Item> _items;
    std::vector<Item> _unsorted;
    std::vector<Graphic*> _graphics;  // of the object that is being added
};

}  // namespace Engine
