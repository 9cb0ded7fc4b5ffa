#pragma once

#include <functional>

#include "engine/math/Vector.h"
#include "game/kitchen/visitors/BaseVisitorMover.h"

namespace Rerorod {

class VisitorViewPoolItem;

/// Walks a visitor from the side to the seat, behind those who wait.
class VisitorComeInMover : public BaseVisitorMover {
public:
    void Play(Engine::Vector3 startLocalPosition, VisitorViewPoolItem& visitor, bool isLeft, float duration,
              std::function<void()> completeAction) override;
};

}  // namespace Rerorod
