#pragma once

#include "engine/objects/Object.h"

namespace Engine {

class SceneObject;

/// A piece of behaviour on a scene object. The engine calls the hooks below; each may throw: the engine
/// writes the exception to its console and goes on with the next component.
class Component : public Object {
public:
    /// Throws a NullReferenceException before the component was added to an object, and from the frame after
    /// its end on.
    SceneObject& Owner() const;

    /// A disabled component is created, but neither started nor called in frames.
    bool IsEnabled() const { return _isEnabled; }
    void SetEnabled(bool enabled);
    /// Enabled, on an object that is active with all its parents.
    bool IsRunning() const { return _isRunning; }
    void Destroy() override;

    /// When a template or a copy has set all members, before any other hook: fills references that were left
    /// empty, such as the button on the same object.
    virtual void Validate() {}
    /// Once, when the object is active for the first time: all its fields are set by then.
    virtual void OnCreate() {}
    virtual void OnEnable() {}
    /// Once, before the component's first frame.
    virtual void OnStart() {}
    virtual void OnFrame();
    /// After all frames, tasks and motions of this frame.
    virtual void OnLateFrame();
    virtual void OnDisable() {}
    /// For those that were created; everything the component refers to is still there.
    virtual void OnDestroy() {}

    virtual void OnPause(bool /*isPaused*/) {}
    virtual void OnFocus(bool /*hasFocus*/) {}
    virtual void OnQuit() {}
    /// The device runs short of memory: what can be loaded again should go.
    virtual void OnLowMemory() {}

private:
    friend class SceneObject;
    friend class World;

    void LetGo() override { _owner = nullptr; }

    SceneObject* _owner = nullptr;
    bool _isEnabled = true;
    bool _isCreated = false;
    bool _isRunning = false;
    bool _isStarted = false;
    bool _isEnding = false;
    // Whether the class has such hooks: the base's versions answer when they are first called.
    bool _hasFrame = true;
    bool _hasLateFrame = true;
    bool _isListed = false;  // among the world's running components
};

}  // namespace Engine
