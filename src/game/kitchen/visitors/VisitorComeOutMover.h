#pragma once

#include <functional>

#include "engine/math/Vector.h"
#include "game/kitchen/visitors/BaseVisitorMover.h"

namespace Rerorod {

class VisitorViewPoolItem;

/// After a moment it walks a visitor on to the other side, behind all others.
class VisitorComeOutMover : public BaseVisitorMover {
public:
    void Play(Engine::Vector3 startLocalPosition, VisitorViewPoolItem& visitor, bool isLeft, float duration,
              std::function<void()> completeAction) override;
};

}  // namespace Rerorod
