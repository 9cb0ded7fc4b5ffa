/*
 * Holds an object's life flag and a cancellation source that is made on first request.
 */
#include "engine/objects/Object.h"

namespace Engine {

std::shared_ptr<const Life> LifeOf(const Object& object) {
    return object._life;
}

CancellationToken Object::LifeToken() {
    if (!_cancellation) {
        _cancellation = std::make_unique<CancellationSource>();
        // MarkDestroyed had no source to cancel then, so a late token is cancelled here.
        if (IsDestroyed()) _cancellation->Cancel();
    }
    return _cancellation->Token();
}

void Object::MarkDestroyed() {
    _life->Alive = false;
    if (_cancellation) _cancellation->Cancel();
}

}  // namespace Engine
