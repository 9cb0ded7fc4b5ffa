#pragma once

#include <string>
#include <vector>

#include "engine/input/PointerHandlers.h"
#include "engine/math/Vector.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/ids/SoundId.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Engine {
class Polyline;
}  // namespace Engine

namespace Rerorod {

class InputFieldLetter;

/// The wheel on which words are drawn: the player presses a letter, slides over others and lets go. Sliding
/// back takes the last letter off again. The wheel announces the word as it grows, and hands it to the rules
/// at the end.
class InputField : public BaseLevelComponent, public Engine::IPointerPress, public Engine::IPointerDrag {
public:
    /// How far the letters stand from the rim, as a share of the wheel's width.
    static constexpr float ButtonOffsetPercent = 0.15f;

    Engine::Ref<InputFieldLetter> LetterTemplate;
    Engine::Ref<Engine::Polyline> LineRenderer;
    Engine::Ref<ButtonWrapper> ShuffleButton;
    SoundId LetterSelectionSound{"Letter_Click", "Common"};

    /// Clockwise from the top.
    const std::vector<Engine::Ref<InputFieldLetter>>& LetterButtons() const { return _letterButtons; }

    void PostInit(LevelStarter& starter) override;
    void OnPointerDown(const Engine::PointerEvent& event) override;
    void OnDrag(const Engine::PointerEvent& event) override;
    void OnPointerUp(const Engine::PointerEvent& event) override;

private:
    static Engine::Ref<InputFieldLetter> LetterAt(Engine::Vector2 pixel);
    bool IsDragging() const { return !_selectedLetters.empty(); }
    void PlaceLetters();
    void Shuffle();
    void Append(const Engine::Ref<InputFieldLetter>& letter);
    void OnWordChanged();
    void UpdateLine();
    std::string CurrentWord() const;

    std::vector<char16_t> _letters;
    std::vector<Engine::Ref<InputFieldLetter>> _letterButtons;
    std::vector<Engine::Ref<InputFieldLetter>> _selectedLetters;
};

/// Marks the button that shuffles the wheel, for the tutorials to find.
class ShuffleButtonHolder : public Engine::Component {
public:
    Engine::Ref<Rerorod::ButtonWrapper> ButtonWrapper() const;
};

}  // namespace Rerorod
