/*
 * Plays phrase and crossword levels by tapping keys and dragging over the wheel, reading the
 * answers from the running level's own objects. Letters go through ChooseCell, which waits for the
 * puzzle, sees to it that a cell is selected and names its letter; the caller then taps a right or
 * a wrong key. Words go through WayOf, which turns them into pixels for one drag. SolveLevel joins
 * the two: a PhraseField means letters, its absence means words.
 */
#include <algorithm>

#include "engine/ui/widgets/Button.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/core/levels/ILevelSession.h"
#include "game/core/windows/WindowBackground.h"
#include "game/screens/boosters/effects/BaseBoosterEffectController.h"
#include "game/screens/crossword/GameLogic.h"
#include "game/screens/crossword/wheel/InputField.h"
#include "game/screens/crossword/wheel/InputFieldLetter.h"
#include "game/screens/level/LevelStarter.h"
#include "game/screens/phrase/PhraseField.h"
#include "game/screens/phrase/cells/LetterItem.h"
#include "game/screens/phrase/keyboard/Keyboard.h"
#include "game/screens/phrase/keyboard/KeyboardButton.h"
#include "game/screens/phrase/tutorials/TutorialOpenLetter.h"
#include "runtime/Text.h"
#include "support/Player.h"

namespace {

using Rerorod::Keyboard;
using Rerorod::PhraseField;

/// The letter that belongs into the chosen cell, once the keys take it.
std::string ChooseCell(Player& player) {
    player.WaitForPuzzle();
    const auto lesson = Rerorod::TutorialOpenLetter::Instance;
    // While the lesson blocks the keys, the cell it points at must be tapped before a key can be.
    if (lesson && Keyboard::Instance->IsInputBlocked()) player.Tap(lesson->TutorialLetterItem->Owner());
    if (!PhraseField::Instance->CurrSelectedLetter) player.Tap("Keyboard/Next");
    return PhraseField::Instance->CurrSelectedLetter->Letter;
}

}  // namespace

void Player::WaitForPuzzle() {
    WaitUntil(
        [this] {
            const auto starter = Find<Rerorod::LevelStarter>();
            return starter && !Scene().empty() && !Find<Rerorod::BaseBoosterEffectController>()->IsPlaying();
        },
        "the puzzle");
    while (const auto lesson = Find<Rerorod::LevelTutorial>()) {
        Wait(0.1);
        // The lesson can vanish during the short wait, and one whose tap target is not running has
        // nothing to tap, so either ends the loop.
        if (!lesson || !lesson->TapTarget->IsRunning()) return;
        Tap(lesson->TapTarget->Owner());
    }
}

void Player::TypeRightLetters(int count) {
    for (int i = 0; i < count; ++i) {
        const std::string letter = ChooseCell(*this);
        Tap(Keyboard::Instance->FindButton(letter)->Owner());
    }
}

void Player::TypeWrongLetters(int count) {
    for (int i = 0; i < count; ++i) {
        const std::string right = ChooseCell(*this);
        const auto& keys = Keyboard::Instance->Buttons;
        // The key must be interactable too, because a tap on a dead one would itself fail the
        // test.
        const auto wrong = std::ranges::find_if(
            keys, [&](const auto& key) { return key->Letter != right && key->Button->Interactable; });
        REQUIRE_MESSAGE((wrong != keys.end()), "No wrong key can be pressed");
        Tap((*wrong)->Owner());
    }
}

void Player::DrawWord(const std::string& word) {
    WaitForPuzzle();
    WaitUntil([this] { return !Find<Rerorod::WindowBackground>(); }, "the last window's veil to lift");
    Drag(WayOf(word));
}

std::vector<Engine::Vector2> Player::WayOf(const std::string& word) const {
    // A list of its own, from which each button used is removed: a word with two E's needs two E
    // buttons, and stops the test if the wheel has one.
    auto unused = Find<Rerorod::InputField>()->LetterButtons();
    std::vector<Engine::Vector2> way;
    for (const char16_t letter : Runtime::ToUtf16(Runtime::ToUpper(word))) {
        const auto button = std::ranges::find(unused, letter, &Rerorod::InputFieldLetter::Letter);
        REQUIRE_MESSAGE((button != unused.end()), ("The wheel cannot form " + word));
        way.push_back(PlaceOf((*button)->Owner()));
        unused.erase(button);
    }
    return way;
}

void Player::SolveLevel() {
    WaitForPuzzle();
    if (PhraseField::Instance) {
        while (!PhraseField::Instance->UnFoundLetters.IsEmpty()) TypeRightLetters(1);
    } else {
        const auto level = Rerorod::CrosswordLevel::GameLogic::Instance->CurrentLevelInfo();
        for (const auto& word : level->Words) {
            // Asked again before each word, since the level may be won before the list ends; the
            // words left over are then skipped.
            if (Rerorod::IsLevelBeingPlayed()) DrawWord(word.Text);
        }
    }
    WaitUntil([] { return !Rerorod::IsLevelBeingPlayed(); }, "the win");
}
