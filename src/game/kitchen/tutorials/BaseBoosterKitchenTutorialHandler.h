#pragma once

#include "game/basics/enums/RewardEnums.h"
#include "game/kitchen/tutorials/BaseRerorodTutorialHandler.h"

namespace Rerorod {

/// Halts a kitchen in which the booster works, for one step that a tap ends.
class BaseBoosterKitchenTutorialHandler : public BaseRerorodTutorialHandler {
public:
    using BaseRerorodTutorialHandler::BaseRerorodTutorialHandler;

    void OnTutorialScreenTap() override { TryCompleteTutorial(); }

protected:
    virtual Rerorod::BoosterType BoosterType() const = 0;
    virtual bool TryStartTutorial(const Targets& targets);

private:
    void InitTutorial() override { TryStartTutorial({}); }
};

}  // namespace Rerorod
