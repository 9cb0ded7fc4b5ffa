#pragma once

#include "ql/core/SingleBehaviour.h"

namespace Rerorod {

/// Darkens the game and keeps all taps from it, while a testers' menu is open.
class DebugTapCatcher final : public QL::SingleBehaviour<DebugTapCatcher> {
public:
    static bool IsCatching() { return HasInstance() && Instance().Owner().IsActive(); }
    static void SetCatching(bool isCatching) { Instance().Owner().SetActive(isCatching); }

protected:
    void Init() override;
};

}  // namespace Rerorod
