#pragma once

#include <string>

#include "Viewfinder.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/WindowHelperHolder.h"
#include "support/Player.h"

using namespace Rerorod;

/// A player who stops to look, through a Viewfinder. The names of stops at what no flow of the game shows
/// begin with "unused-".
class Tourist : public Player {
public:
    using Player::Player;

    /// After so many seconds, in which things come to rest. What goes on moving for no reason fails the test.
    void Stop(const std::string& name, double seconds = 0.8);
    /// At the window that is opening, and leaves it by the back key.
    void Visit(const std::string& name, double seconds = 0.8);
    /// The next level, past whatever the main screen has to say.
    void Enter(int number);

    static MetaWindowsHelper& RoomWindows() { return *WindowHelperHolder::RoomHelper(); }

private:
    /// What moves, but for what is meant to.
    std::vector<std::string> Restless();

    Viewfinder _viewfinder;
};

/// With a purse.
inline Progress Having(int coins, int wins) {
    return Progress::AfterWins(wins).With([coins](GameState& state) {
        state.CurrencyController->SetCurrency(CurrencyType::Soft, coins, "test");
    });
}

/// No window opens by itself.
inline void CallPopupsOff() {
    EditConfig("Main/DefsConfig", "<popup_info handler_name=\"", "<popup_info handler_name=\"no_");
}

/// The letter hunt and the word cup are both on.
inline const Runtime::DateTime EventDay{2026, 12, 26, 12, 0, 0, 0, Runtime::DateTimeKind::Utc};
