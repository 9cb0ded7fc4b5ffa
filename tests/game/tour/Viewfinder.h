#pragma once

#include <memory>
#include <string>

#include "engine/graphics/GraphicsDevice.h"
#include "runtime/OrderedSet.h"

/// Looks at what the running game shows. Any flaw fails the test, on a desktop or on a phone with a notch.
/// With ORVANTA_TOUR=FOLDER in the environment, which tools/tour sets, pictures go there: on four screens,
/// and on that phone.
class Viewfinder {
public:
    /// The names of all windows that were looked at in this run.
    static inline Runtime::OrderedSet<std::string> SeenWindows;

    void Look(const std::string& name);

private:
    void Check(const std::string& where);
    void Draw(const std::string& folder, const std::string& name);
    void Resize(int width, int height, bool hasNotch = false);

    std::unique_ptr<Engine::GraphicsDevice> _graphics;
    Runtime::OrderedSet<std::string> _told;
};
