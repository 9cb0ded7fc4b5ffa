#pragma once

#include <memory>
#include <string>

#include "engine/graphics/GraphicsDevice.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/WindowHelperHolder.h"
#include "runtime/OrderedSet.h"
#include "support/Player.h"

using namespace Rerorod;

/// A player who stops to look. Any flaw at a stop fails the test, on a desktop or on a phone with a notch.
/// With ORVANTA_TOUR=FOLDER in the environment, which tools/tour sets, pictures on four screens go there.
class Tourist : public Player {
public:
    using Player::Player;

    /// After so many seconds, in which things come to rest.
    void Stop(const std::string& name, double seconds = 0.8);
    /// At the window that is opening, and leaves it by the back key.
    void Visit(const std::string& name, double seconds = 0.8);
    /// The next level, past whatever the main screen has to say.
    void Enter(int number);

    static MetaWindowsHelper& RoomWindows() { return *WindowHelperHolder::RoomHelper(); }

private:
    void Check(const std::string& where);
    void Draw(const std::string& folder, const std::string& name, int width, int height);
    void Resize(int width, int height, bool hasNotch = false);

    std::unique_ptr<Engine::GraphicsDevice> _graphics;
    Runtime::OrderedSet<std::string> _told;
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
