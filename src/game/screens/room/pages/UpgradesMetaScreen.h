#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Ref.h"
#include "game/screens/room/pages/BaseMetaScreen.h"

namespace Engine {
class Image;
}  // namespace Engine

namespace Rerorod {

class StartStarter;
class UpgradesPanel;

/// The list of upgrades, in front of the dimmed room.
class UpgradesMetaScreen : public BaseMetaScreen {
public:
    float ShownAlpha = 0.5f;
    // Seconds for the whole way.
    float ShowAnimationDuration = 0.25f;
    float HideAnimationDuration = 0.25f;
    Engine::Ref<Engine::Image> BackgroundImage;
    Engine::Ref<Rerorod::UpgradesPanel> UpgradesPanel;

    void Init(StartStarter&) override;
    void OnShow() override;
    void OnShown() override;
    void OnHide() override { Dim(0, HideAnimationDuration); }

private:
    void Dim(float alpha, float fullDuration);

    Engine::Tween _fade;
};

}  // namespace Rerorod
