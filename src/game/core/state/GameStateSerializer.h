#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace Rerorod {

class GameState;
struct StateData;

/// Moves what the controllers know between them and two files: "save.json", which follows the player to other
/// devices, and "localSave.json" for what belongs to this one. How the last write of each ended is kept among
/// the device's preferences, for reports of saves that do not load.
struct GameStateSerializer {
    static std::string GetStateName(bool localSave, std::string_view suffix = {});

    /// Throws an UnreadableSaveException when the system keeps the game from reading a save in that folder,
    /// or the backup that it needs. The program asks before it writes anything there.
    static void RequireReadableSaves(const std::string& folder);

    /// Hands the file's records to the controllers. False when they got none, or not all: the file is missing
    /// or cannot be used, and is then set aside (see UnusableSaves). The backup counts in its place, also
    /// when it has a record that the file has lost. Throws an UnreadableSaveException, and touches nothing,
    /// when one of them cannot be read. The suffix chooses a copy.
    static bool TryLoad(GameState& state, bool localSave, std::string_view stateSuffix = {});
    static bool SaveState(GameState& state, bool localSave);
    /// What was written, or null.
    static std::shared_ptr<const StateData> SaveStateWithDocument(GameState& state, bool localSave);
    /// The player's save as it would be written now.
    static std::string CreateStateString(const GameState& state);
    /// Reads a save from its text. Null for a text that cannot be used, which is logged.
    static std::shared_ptr<StateData> CreateStateFromJson(const GameState& state, std::string_view content,
                                                          bool isLocalSave);

    /// Puts another save in the place of both files. What fails throws, and leaves the player's save whole.
    static void ReplaceState(const GameState& state, const StateData& newState);
    static void DeleteSaveFiles(const GameState& state, bool localSave);
    static void DeleteUnusableFiles(const GameState& state);

    /// The file, or else its backup; empty when there is neither.
    static std::string GetExistedStatePath(const std::string& path);
    /// Copies a save of the usual folder to its name with the extension added. A failure is logged.
    static void CopyStateWithExtension(std::string_view stateName, std::string_view extension);
};

}  // namespace Rerorod
