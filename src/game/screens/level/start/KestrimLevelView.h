#pragma once

#include <string>

#include "engine/assets/Asset.h"
#include "engine/graphics/Material.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class Image;
class SceneObject;
class Sprite;
class Text;
}  // namespace Engine

namespace Rerorod {

class BubbleBoosterDescriptionInfo;
class ButtonWrapper;
class KestrimHeaderAnimation;
class LocaleTextDynamic;
class PlainBubble;

/// Gives a window its festive look while all boosters are chosen, and the regular one back afterwards.
class KestrimLevelView : public Engine::Component {
public:
    static constexpr const char* KestrimLevelNameId = "Windows.StartLevelWindow.KestrimTitle";
    static constexpr float KestrimSoundDelay = 0.7f;  // seconds

    Engine::Ref<Engine::Image> Back;
    Engine::Asset<Engine::Sprite> KestrimBackSprite;
    Engine::Ref<LocaleTextDynamic> HeaderText;
    Engine::Ref<KestrimHeaderAnimation> HeaderAnimation;
    Engine::Ref<Engine::SceneObject> DefaultCloseButton;
    Engine::Ref<Engine::Image> PlayButtonBackground;
    Engine::Asset<Engine::Sprite> KestrimPlayButtonBackgroundSprite;
    Engine::Ref<Engine::Text> PlayButtonText;
    Engine::Material KestrimPlayButtonTextMaterial{Engine::Shader::Text};
    Engine::Ref<ButtonWrapper> OpenDescriptionButton;
    Engine::Ref<PlainBubble> Bubble;
    /// For a layout whose bubble describes a single booster.
    Engine::Ref<BubbleBoosterDescriptionInfo> BubbleBoosterDescriptionBlock;

    /// Begins in the regular look.
    void Init(const std::string& levelNumberText);
    void Refresh(bool showKestrim);
    void Deinit();

private:
    void ShowKestrimView();
    void HideKestrimAndShowRegularView();

    Engine::Asset<Engine::Sprite> _savedBackSprite;
    Engine::Asset<Engine::Sprite> _savedPlayButtonBackgroundSprite;
    Engine::Material _savedPlayButtonTextMaterial;
    bool _kestrimViewActive = false;
};

}  // namespace Rerorod
