#pragma once

#include <string>

#include "engine/objects/Ref.h"

namespace Rerorod {
class Keyboard;
class LetterItem;
class PhraseField;
struct Tarvelgame_DisableMistackes;
}  // namespace Rerorod

namespace Rerorod::PhraseLevel {

/// The rules of a phrase level. The right letter opens the chosen cell and takes a lock off each neighbour; a
/// wrong one is a mistake, and the third that counts starts the loss. The level is won when nothing is
/// hidden. By candlelight a right letter opens all its cells at once.
class GameLogic {
public:
    /// Listens to both from here on.
    GameLogic(PhraseField& field, Keyboard& keyboard);
    /// Stops listening.
    void Clean();

    static bool IsCandleLightActive();

    void OnLetterClick(const std::string& letter);
    /// Opens the cell as if its letter had been typed.
    void RevealLetter(LetterItem& targetLetter);
    /// Opens the cell without sound and motion: the booster brings its own.
    void RevealLetterItemByBooster(LetterItem& letterItem);

    static void PlayRevealVibration();
    static void PlayMistakeVibration();

private:
    void PhraseField_OnLetterSelected();
    void TryHighlightCandleLight(const LetterItem& currLetter);
    void OnDisableMistakes(const Tarvelgame_DisableMistackes&) { _isMistakesDisabled = true; }

    void OpenLetter(LetterItem& cell);
    /// True when it was the last hidden cell of its letter.
    bool MarkFound(LetterItem& cell, bool isAnim);
    bool CheckFoundStateForLetter(const std::string& letter);
    void TryToUnblockNeighbours(const LetterItem& cell);
    void TryToUnblockLetter(int32_t index);
    void PlayMistakeFlow(const std::string& letter);
    void TryToFinishLevel() const;
    void TryToFinishLevelFail();

    Engine::Ref<PhraseField> _field;
    Engine::Ref<Keyboard> _keyboard;
    bool _isMistakesDisabled = false;
};

}  // namespace Rerorod::PhraseLevel
