#pragma once

#include <memory>

#include "engine/objects/Ref.h"
#include "engine/tasks/Cancellation.h"

namespace Engine {

/// What scene objects and components have in common: an end that all who refer to them notice at once. The
/// memory goes at the end of the frame, or later while a task still runs inside the object.
class Object : public std::enable_shared_from_this<Object> {
public:
    Object() : _life(std::make_shared<Life>()) {}
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object() = default;

    virtual void Destroy() = 0;
    bool IsDestroyed() const { return !_life->Alive; }

    /// Cancelled when the object is destroyed: give it to what should not outlast the object.
    CancellationToken LifeToken();

protected:
    friend class World;

    void MarkDestroyed();
    /// The frame of its end is over: what the object points at may go before a flow that still runs in it.
    virtual void LetGo() = 0;

private:
    friend std::shared_ptr<const Life> LifeOf(const Object& object);

    std::shared_ptr<Life> _life;
    std::unique_ptr<CancellationSource> _cancellation;
};

}  // namespace Engine
