/*
 * Checks the running game for flaws on a desktop and on a phone with a notch, and draws pictures
 * if a folder is given. Look resizes the shared screen for each view and ends on the plain phone,
 * which is what the following taps of a test meet.
 */
#include "Viewfinder.h"

#include <doctest/doctest.h>

#include <cstdlib>

#include "../../../tools/shot.h"
#include "Flaws.h"
#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "engine/objects/World.h"
#include "engine/ui/Stage.h"
#include "game/core/windows/WindowController.h"
#include "game/core/windows/WindowManager.h"
#include "runtime/Format.h"

// These indexes depend on the order of the ScreenShapes table.
static constexpr ScreenShape Phone = ScreenShapes[0], Desktop = ScreenShapes[3];

void Viewfinder::Look(const std::string& name) {
    const Rerorod::WindowManager* windows = Rerorod::WindowManager::Find();
    if (windows && windows->CurrentWindow()) SeenWindows.Add(windows->CurrentWindow()->Owner().Name);

    Resize(Desktop.Width, Desktop.Height);
    Check(name + " on a desktop");
    Resize(Phone.Width, Phone.Height, true);
    Check(name + " on a phone");
    if (const char* folder = std::getenv("ORVANTA_TOUR")) {
        // The screen is still the phone with a notch from the check above, so this picture must be
        // drawn before the loop resizes it.
        Draw(Runtime::Format("{0}/notch", folder), name);
        for (const ScreenShape shape : ScreenShapes) {
            Resize(shape.Width, shape.Height);
            Draw(Runtime::Format("{0}/{1}x{2}", folder, shape.Width, shape.Height), name);
        }
    }
    Resize(Phone.Width, Phone.Height);
}

void Viewfinder::Check(const std::string& where) {
    for (const std::string& flaw : FindFlaws()) {
        // Add tells whether the flaw is new, so one seen on the desktop is not reported again on
        // the phone or at a later stop.
        if (_told.Add(flaw)) FAIL_CHECK(where, ": ", flaw);
    }
}

void Viewfinder::Draw(const std::string& folder, const std::string& name) {
    const Engine::Screen& screen = Engine::Device::Shared().Profile.Screen;
    // Graphics are opened at the first picture, so a run without a folder needs none. Resize keeps
    // them at the screen's size from then on.
    if (!_graphics) _graphics = Engine::GraphicsDevice::OpenOffscreen(screen.Width, screen.Height);
    Engine::Files::CreateFolder(folder);
    Engine::RenderToPng(Engine::World::Get(), folder + "/" + name + ".png", screen.Width, screen.Height);
}

void Viewfinder::Resize(int width, int height, bool hasNotch) {
    constexpr float Notch = 120, SwipeBar = 60;  // pixels
    Engine::Screen& screen = Engine::Device::Shared().Profile.Screen;
    screen.Resize(width, height);
    // The area starts above the swipe bar and ends below the notch: one 2400 high becomes 2220
    // high and starts at 60.
    if (hasNotch)
        screen.SafeArea = {0, SwipeBar, screen.SafeArea.Width, screen.SafeArea.Height - SwipeBar - Notch};
    if (_graphics) _graphics->Resize(width, height);
    // What follows the canvas does so a frame later, and a lesson's holes follow that.
    for (int frame = 0; frame < 3; ++frame) Engine::World::Get().Step(0);
}
