#pragma once

#include <string>

#include "engine/assets/Asset.h"
#include "engine/math/Vector.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/core/windows/GameComponent.h"

namespace Engine {
class Image;
class SceneObject;
class Sprite;
}  // namespace Engine

namespace Rerorod {

class BaseTutorialHandler;
class TextWrapper;
class TutorialView;
struct HoleScreenState;
struct TutorialBubbleState;
struct TutorialCursorState;

/// What lies on a hole of the overlay and follows its place.
class BaseTutorialCursorView : public GameComponent {
public:
    bool IsActive() const { return Owner().IsActive(); }

    void SetupRectTransformState(const HoleScreenState& hole, Engine::Vector2 offset = {});
    // Both are the point from which the hole's place counts.
    static Engine::Vector2 GetAnchorMin(const HoleScreenState& hole);
    static Engine::Vector2 GetAnchorMax(const HoleScreenState& hole) { return GetAnchorMin(hole); }

protected:
    /// Its own size is that of a hole of scale 1.
    void Cover(const HoleScreenState& hole);
};

/// The hand.
class TutorialCursorView : public BaseTutorialCursorView {
public:
    void Setup(const TutorialCursorState& cursor, const HoleScreenState& hole);
};

/// A ring that is drawn around the hole in a second.
class TutorialCircleView : public BaseTutorialCursorView {
public:
    Engine::Ref<Engine::Image> Image;

    void Setup(const HoleScreenState& hole);

private:
    Engine::Tween _fill;
};

/// Where taps go through.
class TutorialClickRect : public BaseTutorialCursorView {
public:
    void Setup(const HoleScreenState& hole);
    bool IsClickInRect(Engine::Vector2 pixel) const;
};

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
    void Mirror(float Engine::Vector3::*axis, bool mirror);

    Engine::Sequence _hintTimer;
};

/// What a step shows beyond the usual. It lives below the overlay, for that step.
class BaseCustomTutorialView : public Engine::Component {
public:
    virtual void Init(TutorialView& view, BaseTutorialHandler& handler) = 0;
    /// The handler may be gone.
    virtual void DeInit(TutorialView&, BaseTutorialHandler*) {}
};

/// For a step in which the player only watches.
class EmptyTutorialView : public BaseCustomTutorialView {
public:
    void Init(TutorialView& view, BaseTutorialHandler&) override;
};

}  // namespace Rerorod
