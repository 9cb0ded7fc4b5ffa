#pragma once

#include <string>

namespace Rerorod {

class GameState;
struct StateData;

/// Moves what the controllers know between them and two files: "save.json", which follows the player to other
/// devices, and "localSave.json" for what belongs to this one. How the last write of each ended is kept among
/// the device's preferences, for reports of saves that do not load.
struct GameStateSerializer {
    /// Hands the file's records to the controllers. False when they got none, or not all: the file is missing
    /// or cannot be used. Such a file is kept aside under another name, for the next save overwrites it.
    static bool TryLoad(GameState& state, bool localSave);
    static bool SaveState(GameState& state, bool localSave);
    /// The player's save as it would be written now.
    static std::string CreateStateString(const GameState& state);

    /// Puts another save in the place of both files. What fails throws, and leaves the player's save whole.
    static void ReplaceState(const GameState& state, const StateData& newState);
    static void DeleteSaveFiles(const GameState& state, bool localSave);
};

}  // namespace Rerorod
