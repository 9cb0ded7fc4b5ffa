#pragma once

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"

namespace Rerorod {

/// Brings the player back into the cloud, or in for the first time, and carries out what that asks of the
/// save: a new one after a logout, or the cloud's when that is better. Both make all controllers anew, so the
/// flows run only while no screen is up. They end at once where logins are off, or without a connection.
///
/// The token limits the wait for the reconnect, and a flow answers false when that ran out. Every other
/// request ends by the client's own time-out, and the windows wait for the player.
struct LoginFlow {
    /// Seconds of real time that the callers grant, and that providers have to sign in again.
    static constexpr double TimeLimit = 5;
    /// After so many time-outs the silent flow rests until the next start.
    static constexpr int32_t MaxFailedLoginAttempts = 3;

    /// In the entry scene. It also follows a change of the device's Google account, and now and then invites
    /// to a login.
    static Engine::Task<bool> RunLoginFlow(Engine::CancellationToken cancellationToken);
    /// Before the main screen, for a player who is not logged in yet, or whose identities are not known. It
    /// shows no window.
    static Engine::Task<bool> RunSilentLoginFlow(Engine::CancellationToken cancellationToken);
};

}  // namespace Rerorod
