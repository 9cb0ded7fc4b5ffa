#pragma once

#include "engine/input/PointerHandlers.h"
#include "game/screens/level/BaseLevelComponent.h"
#include "ql/core/EventBus.h"

namespace Rerorod {

struct LevelFinished;

/// Reports that a finger has let go of its object, until the level is over.
class TapListener : public BaseLevelComponent, public Engine::IPointerPress {
public:
    QL::EventBus<Engine::PointerEvent> OnTap;

    void Tap(const Engine::PointerEvent& event = {}) { OnTap.Fire(event); }

    void Init(LevelStarter&) override;
    void OnPointerUp(const Engine::PointerEvent& event) override { Tap(event); }

private:
    void OnLevelFinished(const LevelFinished&) { SetEnabled(false); }
};

}  // namespace Rerorod
