#pragma once

#include "engine/objects/SceneObject.h"

namespace Engine {

/// A named tree of objects that come and go together. Several may be open at once.
class Scene {
public:
    explicit Scene(std::string name);
    ~Scene();
    Scene(const Scene&) = delete;

    const std::string Name;

    /// Holds the scene's own objects; it is nobody's parent to them.
    SceneObject& Root() const { return *_root; }
    std::vector<Ref<SceneObject>> Objects() const { return _root->Children(); }

private:
    std::shared_ptr<SceneObject> _root;
};

}  // namespace Engine
