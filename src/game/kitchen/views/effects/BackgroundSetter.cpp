/*
 * Puts a back and a table sprite on their renderers at creation, then stretches its own object to
 * the height of the canvas in a task. Both renderers must be set, since they are dereferenced
 * without a test.
 */
#include "game/kitchen/views/effects/BackgroundSetter.h"

#include "engine/objects/SceneObject.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Canvas.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BackgroundSetter, "Rerorod.Kitchen.Views.BackgroundSetter") {
    type.base<Engine::Component>();
    type.member("BackRenderer", &BackgroundSetter::BackRenderer);
    type.member("TableRenderer", &BackgroundSetter::TableRenderer);
    type.member("BackSprite", &BackgroundSetter::BackSprite);
    type.member("TableSprite", &BackgroundSetter::TableSprite);
}

void BackgroundSetter::SetSprites() {
    SetSprite(*BackRenderer, BackSprite);
    SetSprite(*TableRenderer, TableSprite);
}

void BackgroundSetter::RemoveSprites() {
    SetSprite(*BackRenderer, nullptr);
    SetSprite(*TableRenderer, nullptr);
}

void BackgroundSetter::OnCreate() {
    SetSprites();
    FillVertically().Forget();
}

/// The canvas takes two frames to find its size.
Engine::Task<> BackgroundSetter::FillVertically() {
    co_await Engine::NextFrame();
    co_await Engine::NextFrame();
    // The object may be destroyed during the wait, so this is tested before Owner is used.
    const Engine::Ref<Engine::Canvas> canvas = IsDestroyed() ? nullptr : Engine::Canvas::Of(Owner());
    if (!canvas) co_return;
    const float height = canvas->Owner().Transform.GetSize().Y;
    // The height only grows: with a canvas of 1000, an object of 800 becomes 1000 and one of 1200
    // stays.
    if (height > Owner().Transform.GetSize().Y) Owner().Transform.SetHeight(height);
}

}  // namespace Rerorod
