#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "engine/ui/widgets/Listeners.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class KeyboardButton;
class KeyboardButtonArrow;
struct TarvelgameOnRevive;

/// The keys below the phrase. It tells the rules which letter was pressed, and they tell it which keys are of
/// no use and how each press turned out.
class Keyboard : public Engine::Component {
public:
    static inline Engine::Ref<Keyboard> Instance;

    /// Covers the keys while they are blocked.
    Engine::Ref<Engine::SceneObject> BlockerArea;
    Engine::Ref<KeyboardButton> ButtonTemplate;
    /// The letters of each row, and the objects that take their keys.
    std::vector<std::string> KeysLine;
    std::vector<Engine::Ref<Engine::SceneObject>> KeyLineHolders;
    std::vector<Engine::Ref<KeyboardButtonArrow>> Arrows;

    /// Row by row, from the left.
    std::vector<Engine::Ref<KeyboardButton>> Buttons;
    Engine::Listeners<const std::string&> OnLetterClick;

    void CreateKeyboard();
    /// Empty when there is no such key.
    Engine::Ref<KeyboardButton> FindButton(const std::string& letter) const;

    void BlockLetterForAllWords(const std::string& letter);
    void BlockLetterForNumber(const std::string& letter, int32_t number);
    /// Offers the keys that may be right for a cell with this number.
    void SelectedLetterNumber(int32_t number);
    /// Offers this key alone.
    void LockOnLetter(const std::string& letter);
    /// A revive ends the block.
    void BlockInput(bool value);
    bool IsInputBlocked() const { return _isInputBlocked; }

    void StartFoundAndNumberedAnimation(const std::string& letter);
    void StartFoundAnimation(const std::string& letter);
    void StartErrorAnimation(const std::string& letter);

    void OnCreate() override;

private:
    void OnButtonClicked(const std::string& letter);
    void OnRevive(const TarvelgameOnRevive&) { BlockInput(false); }

    bool _isInputBlocked = false;
};

}  // namespace Rerorod
