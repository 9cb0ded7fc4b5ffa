#include "game/screens/crossword/wheel/InputField.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "engine/objects/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Polyline.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/SceneComponentExtensions.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/core/sound/SoundHelper.h"
#include "game/core/state/GameState.h"
#include "game/events/LevelEvents.h"
#include "game/screens/crossword/GameLogic.h"
#include "game/screens/crossword/VisualVariantsHolder.h"
#include "game/screens/crossword/wheel/InputFieldLetter.h"
#include "game/screens/level/LevelManager.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Random.h"
#include "runtime/Text.h"

namespace Rerorod {

DESCRIBE(InputField, "Rerorod.CrosswordLevel.InputField") {
    type.base<BaseLevelComponent>();
    type.member("LetterTemplate", &InputField::LetterTemplate);
    type.member("LineRenderer", &InputField::LineRenderer);
    type.member("ShuffleButton", &InputField::ShuffleButton);
    type.member("LetterSelectionSound", &InputField::LetterSelectionSound);
}

DESCRIBE(ShuffleButtonHolder, "Rerorod.Common.UI.ShuffleButtonHolder") {
    type.base<Engine::Component>();
}

void InputField::PostInit(LevelStarter&) {
    CrosswordLevel::GameLogic& logic = *CrosswordLevel::GameLogic::Instance;
    if (!GameState::TryGetManager<CrosswordsLevelManager>())
        return QL::Log::TraceError(RerorodLogTag::Gameplay,
                                   "InputField.Init: CrosswordsLevelManager is null");
    const auto level = logic.CurrentLevelInfo();
    if (!level)
        return QL::Log::TraceError(RerorodLogTag::Gameplay, "InputField.PostInit: CurrentLevelInfo is null");
    const VisualVariant* variant = logic.CurrentVisualVariant();
    if (!variant)
        return QL::Log::TraceError(RerorodLogTag::Ui,
                                   "InputField.CreateButtons: CurrentVisualVariant is null");

    LineRenderer->Color = variant->LineColor;
    UpdateLine();
    for (const char16_t letter : level->LettersInfo.Letters) {
        _letters.push_back(letter);
        _letterButtons.emplace_back(CreateInstance(LetterTemplate, &Owner()))->SetVisual(*variant);
    }
    PlaceLetters();
    ShuffleButton->RemoveAllAndAddListener({this, &InputField::Shuffle});
}

void InputField::PlaceLetters() {
    const float radius = Owner().Transform.GetSize().X * (0.5f - ButtonOffsetPercent);
    for (size_t i = 0; i < _letters.size(); ++i) {
        const float angle =
            2 * std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(_letters.size());
        _letterButtons.at(i)->Init(_letters[i], Engine::Vector2{std::sin(angle), std::cos(angle)} * radius);
    }
}

void InputField::Shuffle() {
    // The same order again would look like a button that does not work.
    const std::vector<char16_t> before = _letters;
    Runtime::Random::Shared().Shuffle(_letters);
    if (_letters == before) std::ranges::next_permutation(_letters);
    PlaceLetters();
}

Engine::Ref<InputFieldLetter> InputField::LetterAt(Engine::Vector2 pixel) {
    for (const Engine::Ref<Engine::Graphic>& graphic : Engine::GraphicsAt(pixel)) {
        if (const auto letter = graphic->Owner().GetComponent<InputFieldLetter>()) return letter;
    }
    return nullptr;
}

void InputField::OnPointerDown(const Engine::PointerEvent& event) {
    if (const auto letter = LetterAt(event.Position)) Append(letter);
}

void InputField::OnDrag(const Engine::PointerEvent& event) {
    const auto letter = IsDragging() ? LetterAt(event.Position) : nullptr;
    if (!letter) return;
    if (_selectedLetters.size() >= 2 && letter == _selectedLetters[_selectedLetters.size() - 2]) {
        _selectedLetters.back()->ResetSelection();
        _selectedLetters.pop_back();
        OnWordChanged();
    } else if (std::ranges::count(_selectedLetters, letter) == 0) {
        Append(letter);
    }
}

void InputField::OnPointerUp(const Engine::PointerEvent&) {
    if (!IsDragging()) return;
    const std::string word = CurrentWord();
    for (const auto& letter : std::exchange(_selectedLetters, {})) letter->ResetSelection();
    UpdateLine();
    if (!CrosswordLevel::GameLogic::Instance->CheckRido(word))
        QL::EventManager::Fire(CrosswordsRidoUpdated{});
}

void InputField::Append(const Engine::Ref<InputFieldLetter>& letter) {
    letter->SelectLetter();
    _selectedLetters.push_back(letter);
    OnWordChanged();
}

void InputField::OnWordChanged() {
    UpdateLine();
    SoundHelper::PlaySound(LetterSelectionSound);
    QL::EventManager::Fire(CrosswordsRidoUpdated{{CurrentWord()}});
}

void InputField::UpdateLine() {
    ShuffleButton->Button()->Interactable = !IsDragging();
    LineRenderer->SetEnabled(IsDragging());
    LineRenderer->Points.clear();
    for (const auto& letter : _selectedLetters)
        LineRenderer->Points.push_back(
            LineRenderer->Owner().Transform.ToLocal(letter->Owner().Transform.GetPosition()));
}

std::string InputField::CurrentWord() const {
    std::u16string word;
    for (const auto& letter : _selectedLetters) word += letter->Letter;
    return Runtime::ToUtf8(word);
}

Engine::Ref<Rerorod::ButtonWrapper> ShuffleButtonHolder::ButtonWrapper() const {
    return Owner().GetComponent<Rerorod::ButtonWrapper>();
}

}  // namespace Rerorod
