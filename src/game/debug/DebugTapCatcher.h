#pragma once

#include "ql/core/SingleBehaviour.h"

namespace Rerorod {

/// Darkens the game and keeps all taps from it, while its object is active.
class DebugTapCatcher final : public QL::SingleBehaviour<DebugTapCatcher> {
protected:
    void Init() override;
};

}  // namespace Rerorod
