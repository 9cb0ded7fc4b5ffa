#include "Tourist.h"

#include <cstdlib>

#include "../../../tools/shot.h"
#include "Flaws.h"
#include "engine/device/Device.h"
#include "engine/ui/Stage.h"
#include "game/core/levels/ProgressController.h"
#include "support/Puzzles.h"

static constexpr ScreenShape Phone = ScreenShapes[0], Desktop = ScreenShapes[3];

void Tourist::Stop(const std::string& name, double seconds) {
    Wait(seconds);
    Resize(Desktop.Width, Desktop.Height);
    Check(name + " on a desktop");
    Resize(Phone.Width, Phone.Height, true);
    Check(name + " on a phone");
    if (const char* folder = std::getenv("ORVANTA_TOUR")) {
        for (const ScreenShape shape : ScreenShapes) Draw(folder, name, shape.Width, shape.Height);
    }
    Resize(Phone.Width, Phone.Height);
}

void Tourist::Visit(const std::string& name, double seconds) {
    WaitUntil([] { return WindowManager::Get().HasWindows(); }, name);
    Stop(name, seconds);
    PressBack();
    Wait(0.6);
}

void Tourist::Enter(int number) {
    ProgressController& progress = *State().ProgressController;
    progress.Cheat_SetLevel({{"Rido"}, number - 1, progress.CurrentLevelId().LevelType});
    Puzzler::Enter(*this);
}

void Tourist::Check(const std::string& where) {
    for (const std::string& flaw : FindFlaws()) {
        if (_told.Add(flaw)) FAIL_CHECK(where, ": ", flaw);
    }
}

void Tourist::Draw(const std::string& folder, const std::string& name, int width, int height) {
    if (!_graphics) _graphics = Engine::GraphicsDevice::OpenOffscreen(width, height);
    Resize(width, height);
    const std::string path = Runtime::Format("{0}/{1}x{2}", folder, width, height);
    Engine::Files::CreateFolder(path);
    Engine::RenderToPng(Engine::World::Get(), path + "/" + name + ".png", width, height);
}

void Tourist::Resize(int width, int height, bool hasNotch) {
    constexpr float Notch = 120, SwipeBar = 60;  // pixels
    Engine::Screen& screen = Engine::Device::Shared().Profile.Screen;
    screen.Resize(width, height);
    if (hasNotch)
        screen.SafeArea = {0, SwipeBar, screen.SafeArea.Width, screen.SafeArea.Height - SwipeBar - Notch};
    if (_graphics) _graphics->Resize(width, height);
    // What follows the canvas does so a frame later.
    for (int frame = 0; frame < 2; ++frame) Engine::World::Get().Step(0);
}
