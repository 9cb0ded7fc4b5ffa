#pragma once

#include <string>

#include "engine/assets/Asset.h"
#include "engine/math/Vector.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class Image;
class SceneObject;
class Sprite;
}  // namespace Engine

namespace Rerorod {

class TextWrapper;
struct TutorialBubbleState;

/// What the tutorial says, and who says it. Mirrored, it keeps its words readable.
class TutorialBubbleView : public Engine::Component {
public:
    Engine::Ref<Engine::Image> CharacterImage;
    Engine::Ref<Engine::SceneObject> CharacterRoot;
    Engine::Ref<TextWrapper> Text;
    Engine::Ref<Engine::SceneObject> BubbleRoot;
    Engine::Ref<Engine::SceneObject> BubbleHint;

    void Setup(const TutorialBubbleState& state);
    void SetupText(const std::string& text);
    /// Without a picture nobody is seen.
    void SetupSprite(const Engine::Asset<Engine::Sprite>& sprite);
    void SetupMirrorByX(bool mirror) { Mirror(&Engine::Vector3::X, mirror); }
    void SetupMirrorByY(bool mirror) { Mirror(&Engine::Vector3::Y, mirror); }
    void SetupFromOtherBubble(const TutorialBubbleView& other);
    void ShowBubbleHint();
    void Hide();

private:
    void Mirror(float Engine::Vector3::* axis, bool mirror);

    Engine::Sequence _hintTimer;
};

}  // namespace Rerorod
