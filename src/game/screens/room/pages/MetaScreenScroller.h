#pragma once

#include <vector>

#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Ref.h"
#include "game/screens/room/BaseMetaComponent.h"
#include "game/screens/room/MetaScreenType.h"
#include "runtime/OrderedMap.h"

namespace Engine {
class HorizontalLayout;
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class BaseMetaScreen;
class StartStarter;

/// Lays the open pages of the main screen side by side, a whole screen apart, and slides to the one that is
/// chosen. Fingers cannot move it.
class MetaScreenScroller : public BaseMetaComponent {
public:
    Engine::Ease ScreenMoveEase = Engine::Ease::OutCirc;
    float ScreenMoveDuration = 0.3f;
    Engine::Ref<Engine::SceneObject> RootRectTransform;
    /// Each page is as wide as this.
    Engine::Ref<Engine::SceneObject> PlayAreaRectTransform;
    Engine::Ref<Engine::HorizontalLayout> ScreensLayout;
    /// The strip that slides.
    Engine::Ref<Engine::SceneObject> ScreensRectTransform;
    std::vector<Engine::Ref<BaseMetaScreen>> Screens;

    void Init(StartStarter&) override;

    /// Follows a window that is resized.
    void OnLateFrame() override;

private:
    void LayOut();
    void OnScreenSelected(const MetaScreenSelected& event);
    float GetScreenPosition(MetaScreenType type) const;

    Runtime::OrderedMap<MetaScreenType, Engine::Ref<BaseMetaScreen>> _screensByType;
    Engine::Tween _move;
    MetaScreenType _front = MetaScreenType::Main;
    float _laidOutWidth = 0;
};

}  // namespace Rerorod
