#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/widgets/Button.h"
#include "game/core/levels/TarvelgameLevelController.h"
#include "game/screens/phrase/PhraseField.h"
#include "game/screens/phrase/cells/LetterItem.h"
#include "game/screens/phrase/keyboard/Keyboard.h"
#include "game/screens/phrase/keyboard/KeyboardButton.h"
#include "support/Puzzles.h"

using namespace Rerorod;

/// Somebody at a phrase of the test's own.
struct Solver : Puzzler {
    Solver(const std::string& solution, const std::string& crypted, const Options& options = Options())
        : Puzzler(PhraseLevelXml(solution, crypted), options) {}

    static PhraseField& Field() { return *PhraseField::Instance; }
    static LetterItem& Cell(size_t index) { return *Field().Letters.at(index); }
    /// Counted among the letters; -1 for none.
    static int Chosen() { return Field().IndexOf(Field().CurrSelectedLetter.Get()); }
    static KeyboardButton& Key(const std::string& letter) { return *Keyboard::Instance->FindButton(letter); }
    static std::string Phrase() { return State().TarvelgameLevelController->Phrase(); }
    static int Mistakes() { return State().TarvelgameLevelController->Mistakes(); }

    /// Those that do not react.
    static std::string DeadKeys() {
        std::string dead;
        for (char letter = 'A'; letter <= 'Z'; ++letter) {
            if (!Key({letter}).Button->Interactable) dead += letter;
        }
        return dead;
    }

    void Press(const std::string& letters) {
        for (const char letter : letters) Tap(Key({letter}).Owner());
    }
};
