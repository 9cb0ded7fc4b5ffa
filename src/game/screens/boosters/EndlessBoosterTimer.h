#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

struct EndlessBoosterTick;
struct RewardItemInfo;
class TextWrapper;

/// The time for which a booster is free of charge: counting down while it runs, or standing still on a
/// reward. It hides itself when there is no such time.
class EndlessBoosterTimer : public Engine::Component {
public:
    Engine::Ref<TextWrapper> Text;

    void Setup(BoosterType type);
    /// The reward may be null.
    void SetupStaticTimer(const RewardItemInfo* reward);
    /// No time at all stands for one without end.
    void SetupTime(QL::TimeDelta timeDelta);
    /// "1h 20m"
    static std::string PrettyTimer(QL::TimeDelta timeDelta);

private:
    void OnTick(const EndlessBoosterTick& tick);

    BoosterType _boosterType = BoosterType::None;
};

}  // namespace Rerorod
