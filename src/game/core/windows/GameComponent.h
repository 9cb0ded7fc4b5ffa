#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/SceneObject.h"

namespace Rerorod {

/// The base of windows and of most other views: a component that is shown and hidden with its object.
class GameComponent : public Engine::Component {
public:
    virtual void Show() { Owner().SetActive(true); }
    virtual void Hide() { Owner().SetActive(false); }
    virtual void SetActive(bool active) { Owner().SetActive(active); }
    bool ActiveInHierarchy() const { return Owner().IsActiveInHierarchy(); }

    void Validate() override { CheckDescription(); }
    void OnCreate() override { CheckDescription(); }

protected:
    /// The place to complain about what the template left out.
    virtual void CheckDescription() {}
};

}  // namespace Rerorod
