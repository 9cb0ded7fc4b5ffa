#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/math/Vector.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class SceneObject;
class Sprite;
}  // namespace Engine

namespace Rerorod {

/// The hand that points at a hole.
struct TutorialCursorState {
    bool Enable = false;
    Engine::Vector2 Offset;
    bool MirrorX = false;
};

/// The hole over one target, see HoleScreenView.
struct TutorialHoleScreenState {
    Engine::Vector2 HoleScale;
    Engine::Vector2 DesktopHoleScale;
    Engine::Vector2 HoleOffset;
    Engine::Vector2 DesktopHoleOffset;
    bool IgnoreCanvasScale = false;
    TutorialCursorState Cursor;
};

/// The small line that tells a hesitating player how to go on.
struct TutorialBubbleHintState {
    Engine::Vector2 Offset;
    float ShowDelay = 0;
};

struct TutorialBubbleState {
    bool Enable = false;
    Engine::Vector2 AnchoredPosition;
    Engine::Vector2 AnchorMin{0.5f, 0.5f};
    Engine::Vector2 AnchorMax{0.5f, 0.5f};
    /// Zero keeps the size that the bubble has.
    Engine::Vector2 BubbleSize;
    bool MirrorX = false;
    bool MirrorY = false;
    bool CustomCharacterSprite = false;
    Engine::Asset<Engine::Sprite> CharacterSprite;
    bool BubbleHint = false;
    TutorialBubbleHintState BubbleHintState;
};

struct TutorialStep {
    bool UseCustomView = false;
    /// A template with a BaseCustomTutorialView.
    Engine::Ref<Engine::SceneObject> CustomTutorialView;
    bool EnableDarkBackground = true;
    /// One for each target, in their order.
    std::vector<TutorialHoleScreenState> HoleScreens;
    TutorialBubbleState Bubble;
};

/// How the steps of one tutorial look: a template of the bundle "tutorials" that has the tutorial's name.
class TutorialSettings : public Engine::Component {
public:
    std::vector<TutorialStep> TutorialSteps;

    const std::string& TutorialName() const;
    /// -1 for a step of another tutorial.
    int32_t GetStepIndex(const TutorialStep& step) const;
};

}  // namespace Rerorod
