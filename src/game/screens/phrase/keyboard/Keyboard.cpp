#include "game/screens/phrase/keyboard/Keyboard.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "game/basics/SceneComponentExtensions.h"
#include "game/events/LevelEvents.h"
#include "game/screens/phrase/keyboard/KeyboardButton.h"
#include "game/screens/phrase/keyboard/KeyboardButtonArrow.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"
#include "runtime/Text.h"

namespace Rerorod {

DESCRIBE(Keyboard, "Rerorod.Level.Keyboard.Keyboard") {
    type.base<Engine::Component>();
    type.member("BlockerArea", &Keyboard::BlockerArea);
    type.member("ButtonTemplate", &Keyboard::ButtonTemplate);
    type.member("KeysLine", &Keyboard::KeysLine);
    type.member("KeyLineHolders", &Keyboard::KeyLineHolders);
    type.member("Arrows", &Keyboard::Arrows);
}

void Keyboard::OnCreate() {
    Instance = this;
    QL::EventManager::Subscribe<TarvelgameOnRevive>(this, {this, &Keyboard::OnRevive});
}

void Keyboard::CreateKeyboard() {
    for (size_t row = 0; row < KeysLine.size(); ++row) {
        for (const char32_t letter : Runtime::ToUtf32(KeysLine[row])) {
            const Engine::Ref<KeyboardButton> key = CreateInstance(ButtonTemplate, KeyLineHolders.at(row));
            key->Init(Runtime::ToUtf8(letter));
            key->OnButtonClicked.Add({this, &Keyboard::OnButtonClicked});
            Buttons.push_back(key);
        }
    }
}

Engine::Ref<KeyboardButton> Keyboard::FindButton(const std::string& letter) const {
    const auto key = std::ranges::find(Buttons, letter, &KeyboardButton::Letter);
    return key == Buttons.end() ? nullptr : *key;
}

void Keyboard::OnButtonClicked(const std::string& letter) {
    if (!_isInputBlocked) OnLetterClick.Call(letter);
}

void Keyboard::BlockLetterForAllWords(const std::string& letter) {
    FindButton(letter)->BlockForAllWords();
}

void Keyboard::BlockLetterForNumber(const std::string& letter, int32_t number) {
    FindButton(letter)->BlockForNumber(number);
}

void Keyboard::SelectedLetterNumber(int32_t number) {
    for (const auto& key : Buttons) key->SelectedLetterNumber(number);
}

void Keyboard::LockOnLetter(const std::string& letter) {
    for (const auto& key : Buttons) key->ForceLock(key->Letter == letter);
}

void Keyboard::BlockInput(bool value) {
    _isInputBlocked = value;
    BlockerArea->SetActive(value);
}

void Keyboard::StartFoundAndNumberedAnimation(const std::string& letter) {
    FindButton(letter)->StartFoundAndNumberedAnimation();
}

void Keyboard::StartFoundAnimation(const std::string& letter) {
    FindButton(letter)->StartFoundAnimation();
}

void Keyboard::StartErrorAnimation(const std::string& letter) {
    FindButton(letter)->StartErrorAnimation();
}

}  // namespace Rerorod
