#pragma once

#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/screens/room/BaseMetaComponent.h"

namespace Engine {
class Text;
}

namespace Rerorod {

class StartStarter;
struct BoosterEndlessChanged;
struct EndlessBoosterTick;

/// Tells how long a booster is still free of charge, and is seen only then.
class EndlessBoosterView : public BaseMetaComponent {
public:
    Rerorod::BoosterType BoosterType = Rerorod::BoosterType::None;
    Engine::Ref<Engine::Text> TimerText;

    void Init(StartStarter&) override;

private:
    void OnEndlessChanged(const BoosterEndlessChanged& event);
    void OnTick(const EndlessBoosterTick& tick);
    void Refresh(bool isActive);
};

}  // namespace Rerorod
