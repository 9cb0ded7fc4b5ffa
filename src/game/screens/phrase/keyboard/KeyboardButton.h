#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/math/Color.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "engine/ui/widgets/Listeners.h"

namespace Engine {
class Button;
class Image;
class SceneObject;
class Sprite;
class Text;
}  // namespace Engine

namespace Rerorod {

enum class KeyboardButtonState : int32_t { Enabled, Highlighted, Disabled };

/// One letter of the keyboard. It remembers for which numbers it has been wrong, and is switched off while a
/// cell with such a number is chosen, or for good when no cell hides its letter any more.
class KeyboardButton : public Engine::Component {
public:
    // Times are seconds, angles degrees
    float ErrorLetterRotationAngle = 20;
    float ErrorLetterRotationDuration = 0.075f;
    float FoundAndNumberedScaleDuration = 0.125f;
    float FoundAndNumberedScaleFactor = 1.2f;
    float FoundScaleDuration = 0.75f;
    float FoundScaleFactor = 1.1f;

    Engine::Ref<Engine::SceneObject> ViewRotateRectTransform;
    Engine::Ref<Engine::SceneObject> ViewScaleRectTransform;
    Engine::Ref<Engine::Button> Button;
    Engine::Ref<Engine::Image> Image;
    Engine::Ref<Engine::Text> Label;
    Engine::Color LabelDefaultColor;
    Engine::Color LabelHighlightColor;
    Engine::Color LabelFoundColor;
    Engine::Color LabelDisabledColor;
    Engine::Asset<Engine::Sprite> ButtonNormalImage;
    /// For a letter that stands in one cell and still hides in another.
    Engine::Asset<Engine::Sprite> ButtonFoundImage;
    Engine::Asset<Engine::Sprite> ButtonDisabledImage;
    Engine::Asset<Engine::Sprite> ButtonGreenImage;
    Engine::Asset<Engine::Sprite> ButtonRedImage;

    std::string Letter;
    Engine::Listeners<const std::string&> OnButtonClicked;

    void Init(const std::string& letter);
    void BlockForAllWords();
    void BlockForNumber(int32_t number);
    /// A cell with this number has been chosen.
    void SelectedLetterNumber(int32_t number);
    /// Whatever the key remembers.
    void ForceLock(bool isInteractable);
    /// For tutorials: the key looks as before, but does not react.
    void BlockInput(bool value);

    void StartFoundAndNumberedAnimation() {
        Pulse(FoundAndNumberedScaleFactor, FoundAndNumberedScaleDuration);
    }
    void StartFoundAnimation() { Pulse(FoundScaleFactor, FoundScaleDuration); }
    void StartErrorAnimation();

    // Looks
    void SetDefaultState();
    void SetDisabledState();
    void SetGreenState();
    void SetRedState();

private:
    void OnClick() { OnButtonClicked.Call(Letter); }
    void Pulse(float scale, float seconds);
    void OnFoundAnimationComplete();
    bool IsPartlyFound() const;

    bool _isBlockedForAllWords = false;
    std::vector<int32_t> _blockForNumbers;
    Engine::Sequence _animSequence;
};

}  // namespace Rerorod
