#pragma once

#include <limits>
#include <memory>
#include <string>
#include <vector>

#include "engine/files/FolderLock.h"
#include "engine/objects/World.h"

namespace Engine {
class AudioDevice;
class GraphicsDevice;
class Stage;
}  // namespace Engine

/// The game as a person starts it: the device it claims to be, its files and settings, a window or none, the
/// world, and the loop that moves it. It opens the entry scene, whose starter does the rest. Without a window
/// it runs as fast as it can, unless there is a server to keep step with.
class Program {
public:
    struct Options {
        bool Headless = false;
        double Seconds = std::numeric_limits<double>::infinity();
        std::string Screenshot;          // written at the end
        std::string Settings;            // the user's file, when it is not the usual one
        std::string Cdn;                 // in place of the settings' servers
        std::vector<std::string> Flags;  // "new_gameplay=true"
        std::string Notice;              // is all that the player gets to see, until closing it
    };

    /// Takes the arguments that it and the device know. Throws a Runtime::ArgumentException for any other.
    static Options Parse(const std::vector<std::string>& arguments);

    /// Throws a Runtime::ArgumentException for a wrong setting or flag, an IOException when another copy of
    /// the game uses the same files, and an UnreadableSaveException, before anything is written, when there
    /// is a save that cannot be read.
    explicit Program(Options options);
    ~Program();

    /// Until the game ends, or is told to by a signal. Throws when it cannot start.
    void Run();
    /// One that comes so long after the last. It too may find that a save cannot be read.
    void Frame(double seconds);
    /// Writes what the player sees.
    void Shot(const std::string& pngFile);

private:
    /// Of the world's last moment, too, and before somebody else may have the folder.
    struct LastPreferences {
        ~LastPreferences();
    };
    /// The loggers end after the world, which logs to its last moment, but before the statics that they use.
    struct ProjectContextEnd {
        ~ProjectContextEnd();
    };

    void ReadSettings() const;
    void OpenWindow();

    const Options _options;
    ProjectContextEnd _projectContextEnd;
    const Engine::FolderLock _dataFolder;
    LastPreferences _lastPreferences;
    Runtime::ExceptionPtr _startFailure;
    std::unique_ptr<Engine::GraphicsDevice> _graphics;
    std::unique_ptr<Engine::AudioDevice> _audio;
    Engine::World _world;
    std::unique_ptr<Engine::Stage> _stage;
};
