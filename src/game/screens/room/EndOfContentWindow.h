#pragma once

#include "engine/objects/Ref.h"
#include "game/core/windows/BaseWindow.h"
#include "ql/core/IntervalAsyncUpdater.h"

namespace Engine {
class SceneObject;
}

namespace Rerorod {

class TextWrapper;

/// Congratulates the player who has won every level, and leads on into the prestige rounds: the first begins
/// as the window opens. Closing it brings the round's gift, and then the room anew.
class EndOfContentWindow : public BaseWindow {
public:
    /// Seen while a leaderboard runs.
    Engine::Ref<Engine::SceneObject> TimerRoot;
    Engine::Ref<TextWrapper> TimerText;

    void Init();
    void DeInit() override { _timer.Stop(); }

    void OnDestroy() override { DeInit(); }

private:
    void RefreshTimer();

    QL::IntervalAsyncUpdater _timer{[this] { RefreshTimer(); }};
};

}  // namespace Rerorod
