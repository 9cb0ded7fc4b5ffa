#pragma once

#include "game/screens/room/BaseMetaComponent.h"

namespace Rerorod {

class ButtonWrapper;

/// Opens the prestige leaderboard from the main screen. It is there while a competition is.
class PrestigeLeaderboardButton : public BaseMetaComponent {
public:
    Engine::Ref<ButtonWrapper> Button;

    void Init(StartStarter& starter) override;

private:
    void UpdateVisibility();
    void OpenWindow();
};

}  // namespace Rerorod
