#pragma once

#include "game/debug/cheats/CheatsGroup.h"
#include "game/kitchen/rules/ILoseByLimitFixable.h"

namespace Rerorod {

struct VisitorArrived;

/// For a loss that a tester has made up: there is nothing to put right.
class DummyLimitFixable final : public ILoseByLimitFixable {
public:
    void FixLoseByLimit(LevelLimitType) override {}
};

}  // namespace Rerorod

namespace Rerorod::KitchenLevel {

/// Ends a kitchen level, serves its visitors, or lets it play itself. No menu has it, as no flow starts a
/// kitchen.
class LevelCheatsSubGroup final : public CheatsGroup {
public:
    LevelCheatsSubGroup();
    ~LevelCheatsSubGroup() override { StopServingArrivals(); }
    void Deinit() override;

private:
    static void CompleteOneOrder();
    /// Not while a tutorial runs, which wants the player to do it.
    static void CompleteVisitorOrder();
    void AutoplayLevel();
    void OnVisitorArrived(const VisitorArrived&) { CompleteVisitorOrder(); }
    void StopServingArrivals();

    bool _isAutoplayActive = false;
};

}  // namespace Rerorod::KitchenLevel
