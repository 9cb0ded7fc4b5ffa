#include <SDL2/SDL_image.h>
#include <dlfcn.h>
#include <sys/syscall.h>
#include <unistd.h>

#include "LatePlayer.h"
#include "Limits.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/objects/World.h"
#include "engine/ui/Stage.h"
#include "game/core/state/GameState.h"

static int forcedWrites = 0;
static int64_t picturePixels = 0;

// The program's own functions come before those of the libraries.

extern "C" int fsync(int descriptor) {
    ++forcedWrites;
    return static_cast<int>(syscall(SYS_fsync, descriptor));
}

extern "C" SDL_Surface* IMG_LoadSizedSVG_RW(SDL_RWops* source, int width, int height) {
    static const auto load =
        reinterpret_cast<decltype(&IMG_LoadSizedSVG_RW)>(dlsym(RTLD_NEXT, "IMG_LoadSizedSVG_RW"));
    picturePixels += static_cast<int64_t>(width) * height;
    return load(source, width, height);
}

static const CountLimit start("ForcedWritesOfStart", 46, [] {
    forcedWrites = 0;
    const LatePlayer player;
    return static_cast<double>(forcedWrites);
});

static const CountLimit save("ForcedWritesOfSave", 4, [] {
    LatePlayer player;
    player.Settle();
    forcedWrites = 0;
    Rerorod::GameState::Instance().Save(true);
    player.Frame();
    return static_cast<double>(forcedWrites);
});

static const CountLimit rest("FramesDrawnOfStillLevel", 0, [] {
    LatePlayer player;
    player.StartLevel();
    player.Settle();
    const auto screen = Engine::GraphicsDevice::OpenOffscreen(1080, 2340);
    const Engine::Stage stage(Engine::World::Get(), *screen);
    int frames = 0;
    for (int frame = 0; frame < 180; ++frame) {
        player.Frame();
        if (frame >= 120) frames += stage.HasDrawn();
    }
    return static_cast<double>(frames);
});

static const CountLimit pictures("PicturePixelsOfMainScreen", 5'700'000, [] {
    LatePlayer player;
    player.Settle();
    picturePixels = 0;
    const auto screen = Engine::GraphicsDevice::OpenOffscreen(1080, 2340);
    const Engine::Stage stage(Engine::World::Get(), *screen);
    player.Frame();
    return static_cast<double>(picturePixels);
});
