#pragma once

#include <limits>
#include <memory>
#include <string>
#include <vector>

#include "engine/objects/World.h"

namespace Engine {
class AudioDevice;
class GraphicsDevice;
class Stage;
}  // namespace Engine

/// The game as a person starts it: the device it claims to be, its files, a window or none, the world, and
/// the loop that moves it. Without a window it runs as fast as it can.
class Program {
public:
    struct Options {
        bool Headless = false;
        double Seconds = std::numeric_limits<double>::infinity();
        std::string Screenshot;  // written at the end
        std::string Cdn;         // the server with newer configs; none plays with those that shipped
    };

    /// Takes the arguments that it and the device know. Throws a Runtime::ArgumentException for any other.
    static Options Parse(const std::vector<std::string>& arguments);

    explicit Program(Options options);
    ~Program();

    void Run();

private:
    void OpenScreen();
    void Frame(double seconds);

    const Options _options;
    std::unique_ptr<Engine::GraphicsDevice> _graphics;
    std::unique_ptr<Engine::AudioDevice> _audio;
    Engine::World _world;
    std::unique_ptr<Engine::Stage> _stage;
};
