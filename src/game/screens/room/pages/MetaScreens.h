#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Ref.h"
#include "game/screens/room/BaseMetaComponent.h"
#include "game/screens/room/MetaScreenType.h"

namespace Engine {
class Image;
}

namespace Rerorod {

class StartStarter;
class UpgradesPanel;

/// One page of the main screen. A slide that is interrupted leaves it with OnShow but without OnShown. As
/// itself it stands for a page that has nothing on it.
class BaseMetaScreen : public BaseMetaComponent {
public:
    MetaScreenType ScreenType = MetaScreenType::Main;

    void SetWidth(float width) { Owner().Transform.SetWidth(width); }

    /// It begins to slide in.
    virtual void OnShow() {}
    virtual void OnShown() {}
    virtual void OnHide() {}
};

/// The room. Rewards fly only while it is in front.
class MainMetaScreen : public BaseMetaScreen {
public:
    void OnShow() override;
    void OnShown() override;
    void OnHide() override;
};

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
