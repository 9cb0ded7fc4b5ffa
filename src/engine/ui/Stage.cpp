/*
 * Paints a world through its cameras and then without one for the overlying canvases, but skips
 * the work when nothing has changed. Each draw first runs the whole painting into a fingerprint,
 * compares that with the one of the picture on screen, and paints for real if they differ. Stages
 * form a chain through the current one, and a helper uses a short-lived stage to save a picture.
 */
#include "engine/ui/Stage.h"

#include "engine/files/Files.h"
#include "engine/files/PrivateFiles.h"
#include "engine/graphics/Fingerprint.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/World.h"
#include "engine/ui/Camera.h"

namespace Engine {

Stage::Stage(World& world, GraphicsDevice& device) : Renderer(device), _world(world), _device(device) {
    world.OnPhase(FramePhase::Draw, {this, &Stage::Draw});
}

// Hands the current place back to the stage before it, so stages have to go in the reverse order
// of their making.
Stage::~Stage() {
    _current = _previous;
    _world.RemoveFromPhase(FramePhase::Draw, {this, &Stage::Draw});
}

void Stage::Draw() {
    _hasDrawn = false;
    if (!_device.CanDraw() || _device.IsHidden()) return;
    _list.Build(_world);

    Fingerprint picture;
    picture.Add(_device.Size(), _device.Exposures);
    Paint(picture);
    // An empty fingerprint equals no value, so after a reset the picture is painted in any case.
    _hasDrawn = std::exchange(_shown, picture.Value()) != picture.Value();
    if (_hasDrawn) Paint();
}

Renderer& Stage::Overlay() {
    // If this frame was skipped, the old picture may still carry an earlier overlay. Forgetting
    // the fingerprint forces a fresh one to draw over.
    if (!_hasDrawn) {
        _shown.reset();
        Draw();
    }
    // What is drawn over the world is not in the fingerprint. Without this, the next frame could
    // count as unchanged and keep the overlay on screen.
    _shown.reset();
    return Renderer;
}

void Stage::Paint(Renderer::Listener& listener) {
    Renderer.Diverted = &listener;
    Paint();
    Renderer.Diverted = nullptr;
}

void Stage::Paint() {
    // Cameras may leave parts of the screen alone; there the last frame must not shine through.
    Renderer.Begin({.ClearColor = Color::Black()});
    Renderer.End();
    for (const Camera* camera : Camera::All()) {
        Renderer.Begin({camera->Target, camera->ClearColor, camera->PixelRect(), camera->View()});
        _list.Paint(Renderer, camera);
        Renderer.End();
    }
    Renderer.Begin({});
    _list.Paint(Renderer, nullptr);
    Renderer.End();
}

void RenderToPng(World& world, const std::string& path, int width, int height) {
    std::unique_ptr<GraphicsDevice> device;
    if (!GraphicsDevice::Current()) device = GraphicsDevice::OpenOffscreen(width, height);
    GraphicsDevice& screen = *GraphicsDevice::Current();
    const Vector2 size = screen.Size();
    screen.Resize(width, height);
    {
        // The stage has to exist before the step, since its constructor signs it up for the draw
        // phase. It ends with this block, before the device is resized or released.
        Stage stage(world, screen);
        world.Step(0);
        const OrdinaryFiles picture;
        Files::Write(path, screen.Screenshot()->EncodePng());
    }
    screen.Resize(static_cast<int>(size.X), static_cast<int>(size.Y));
}

}  // namespace Engine
