#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/ui/Sorting.h"

namespace Rerorod {

/// Gives everything on its object and below it, whatever is Sortable there, a layer and an order. That
/// happens when it is created; whoever changes the tree or the settings calls it again. An orderer inside the
/// tree sorts its own part.
class BaseGraphicsOrderer : public Engine::Component {
public:
    Engine::SortingLayer SortingLayer;

    virtual void ReorderSprites() = 0;

    void OnCreate() override { ReorderSprites(); }

protected:
    void Apply(Engine::SceneObject& object, int32_t order) const;
};

/// Keeps what is drawn on its object at one place, whatever the orderers around it say.
class GraphicsStaticOrder : public Engine::Component, public Engine::Sortable {};

/// Draws objects in the order of the tree: each one in front of its parent and of its elder siblings.
class GraphicsOrderer : public BaseGraphicsOrderer {
public:
    /// The order of the first object; each further one gets the next number.
    int32_t StartIndex = 0;
    /// Inside another orderer's tree it continues that one's numbers, in its layer.
    bool AllowOverride = false;
    /// Inactive objects keep what they have, and take no number.
    bool IgnoreInactive = false;

    void ReorderSprites() override { Number(Owner(), StartIndex); }

private:
    /// Returns the next free number.
    int32_t Number(Engine::SceneObject& object, int32_t index);
};

/// Draws what stands lower on the screen in front.
class TopDownGraphicsOrderer : public BaseGraphicsOrderer {
public:
    /// Objects at this height have order 0. The upper edge of what the camera shows, unless it was set.
    int32_t ScreenHalfHeight = -1;

    void ReorderSprites() override;
    /// Only a part of the tree, after it has moved.
    void ReorderSprites(Engine::SceneObject& root);
};

}  // namespace Rerorod
