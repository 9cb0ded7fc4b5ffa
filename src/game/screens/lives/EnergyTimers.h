#pragma once

#include "engine/objects/Component.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

struct EndlessEnergyTick;
struct EnergyTick;

/// Counts down to the next life, in the first text on its object or below it.
class EnergyTimerUI : public Engine::Component {
public:
    void Init();

private:
    void OnTick(const EnergyTick& tick);
};

/// Counts down to the end of endless lives, in the same way.
class EndlessEnergyTimer : public Engine::Component {
public:
    void Init();
    /// Leaves out time that is still on its way here.
    void SetupCounterAnimation(QL::TimeDelta heldBack);
    void StartAnimation() { SetupCounterAnimation({}); }

private:
    void OnTick(const EndlessEnergyTick& tick);

    QL::TimeDelta _heldBack;
};

}  // namespace Rerorod
