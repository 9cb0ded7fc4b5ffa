#pragma once

#include <cstdint>
#include <functional>

#include "engine/assets/Asset.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/screens/room/MetaScreenType.h"

namespace Engine {
class CanvasGroup;
class Image;
class SceneObject;
class Sprite;
}  // namespace Engine

namespace Rerorod {

class ButtonWrapper;
class LocaleTextDynamic;

/// One tab. The chosen one is wider, lifts its icon and shows its name; a locked one shakes its lock,
/// and says for a moment that there is nothing behind it.
class MetaBottomBarButton : public Engine::Component {
public:
    static constexpr const char* NameLocaleTemplate = "UI.Meta.BottomBar.Label.{0}";

    MetaScreenType ButtonType = MetaScreenType::Main;
    Engine::Ref<ButtonWrapper> Button;
    Engine::Ref<Engine::Image> BackgroundImage;
    Engine::Asset<Engine::Sprite> SelectedBackgroundSprite;
    Engine::Asset<Engine::Sprite> UnselectedBackgroundSprite;
    // Its share of the bar.
    float UnselectedRelativeWidth = 1;
    float SelectedRelativeWidth = 1.5f;
    float ResizeAnimationDuration = 0.1f;

    Engine::Ref<LocaleTextDynamic> NameText;
    float NameTextScaleAnimationDuration = 0.2f;
    Engine::Ease NameTextScaleAnimationEase = Engine::Ease::OutBack;

    // The icon may be missing. It takes the place and the size of one of the two markers.
    Engine::Ref<Engine::SceneObject> IconRoot;
    Engine::Ref<Engine::SceneObject> IconRectTransform;
    Engine::Ref<Engine::SceneObject> IconSelectedPosition;
    Engine::Ref<Engine::SceneObject> IconUnselectedPosition;
    float IconMoveAnimationDuration = 0.2f;
    Engine::Ease IconMoveAnimationEase = Engine::Ease::OutBack;
    float IconSizeChangeAnimationDuration = 0.2f;
    Engine::Ease IconSizeChangeAnimationEase = Engine::Ease::OutBack;
    float IconPunchScaleAnimationDuration = 0.2f;
    int32_t IconPunchScaleAnimationVibrato = 3;
    float IconPunchScaleAnimationValue = 0.15f;

    Engine::Ref<Engine::SceneObject> LockedIconRoot;
    Engine::Ref<Engine::SceneObject> LockRectTransform;
    Engine::Ref<Engine::CanvasGroup> LockedNote;
    float LockPunchScaleAnimationDuration = 0.5f;
    float LockPunchScaleAnimationValue = 0.15f;
    int32_t LockPunchScaleAnimationVibrato = 3;
    float LockPunchScaleAnimationElasticity = 0.5f;
    Engine::Ease LockPunchScaleAnimationEase = Engine::Ease::OutBack;

    /// The callback hears of taps on a locked tab, too.
    void Init(bool isLocked, std::function<void(MetaScreenType)> onClick);
    void SetSelected(bool selected, float width);
    float GetRelativeWidth(bool isSelected) const {
        return isSelected ? SelectedRelativeWidth : UnselectedRelativeWidth;
    }

private:
    void OnButtonClick();
    void ShowLockedNote();

    bool _isLocked = false;
    std::function<void(MetaScreenType)> _onClick;
    Engine::Sequence _selection;
    Engine::Tween _lockPunch;
    Engine::Sequence _note;
};

}  // namespace Rerorod
