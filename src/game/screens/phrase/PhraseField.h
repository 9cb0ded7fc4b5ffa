#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Ref.h"
#include "engine/tasks/Task.h"
#include "engine/ui/widgets/Listeners.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/core/levels/TarvelgameLevelController.h"
#include "game/screens/level/BaseLevelComponent.h"
#include "game/screens/phrase/LetterState.h"
#include "game/screens/phrase/LettersNumbers.h"
#include "game/screens/phrase/PhraseLines.h"
#include "runtime/OrderedMap.h"

namespace Engine {
class LayoutGroup;
class SceneObject;
class ScrollView;
}  // namespace Engine

namespace Rerorod::PhraseLevel {
class BoosterEffectController;
class GameLogic;
}  // namespace Rerorod::PhraseLevel

namespace Rerorod {

struct BoosterActivated;
class LetterItem;
class PhraseHintView;
struct PhraseItemInfo;
class PunctuationItem;
class SymbolItem;
struct Tarvelgame_LevelStart;

/// The sheet on which the phrase stands. When the level starts it makes the cells, the cipher and the rules;
/// from then on it keeps count of the letters for the rules, knows which cell is chosen and keeps that in
/// sight, and decides which cells a booster opens.
class PhraseField : public BaseLevelComponent, public IPhraseProgress {
public:
    static inline Engine::Ref<PhraseField> Instance;

    Engine::Ref<PhraseLevel::BoosterEffectController> BoosterEffectController;
    /// As wide as a line may be.
    Engine::Ref<Engine::SceneObject> PhaseField;
    Engine::Ref<Engine::ScrollView> ScrollRect;
    Engine::Ref<Engine::SceneObject> ScrollContent;
    Engine::Ref<Engine::LayoutGroup> ContentLayoutGroup;
    Engine::Ref<Rerorod::PhraseHintView> PhraseHintView;
    int32_t TopPaddingWithoutHint = 100;
    int32_t TopPaddingWithHint = 500;

    Engine::Ref<Engine::SceneObject> LineTemplate;
    Engine::Ref<LetterItem> LetterTemplate;
    Engine::Ref<PunctuationItem> PunctuationTemplate;
    Engine::Ref<SymbolItem> SymbolTemplate;
    Engine::Ref<Engine::SceneObject> DashTemplate;
    Engine::Ref<Engine::SceneObject> HyphenTemplate;
    Engine::Ref<Engine::SceneObject> SpaceTemplate;

    /// In the order of the phrase.
    std::vector<Engine::Ref<LetterItem>> Letters;
    /// How many cells of each letter are hidden or locked; a letter without any is not listed.
    Runtime::OrderedMap<std::string, int32_t> UnFoundLetters;
    Runtime::OrderedMap<std::string, int32_t> FoundLetters;
    Engine::Ref<LetterItem> CurrSelectedLetter;
    Engine::Listeners<> OnLetterSelected;

    /// The phrase of the level that is played; null when it has none.
    static std::shared_ptr<const PhraseItemInfo> CurrentPhrase();

    /// The player may begin: the bookworm is through, and a tutorial has had its chance.
    bool IsInit() const { return _isInit; }
    /// From 0 to 100; cells that were shown from the start count.
    float CompletionPercent() const override;
    bool IsLetter(const std::string& letter) const {
        return _lettersNumbers && _lettersNumbers->IsLetter(letter);
    }
    /// Whether some cell shows it.
    bool IsLetterVisible(const std::string& letter) const { return FoundLetters.Contains(letter); }
    /// How a cell begins that has this character in the crypted phrase.
    LetterState GetLetterState(const std::string& crypted) const;
    /// The first cell in that state; empty when there is none.
    Engine::Ref<LetterItem> FindLetter(LetterState state) const;
    /// -1 for none.
    int32_t IndexOf(const LetterItem* cell) const;
    static bool IsTutorialLetterItem(const LetterItem& cell);

    // The choice. It goes round the phrase, and is empty when no other cell can be chosen.
    void OnLetterClicked(LetterItem& cell);
    void SelectNextLetter();
    void MoveToNextLetter() { Select(FindHidden(1)); }
    void MoveToPreviousLetter() { Select(FindHidden(-1)); }
    /// Prefers a cell whose letter can be read off another.
    void MoveToNextNumberedLetter();
    void HighlightSelection(bool value);

    // For the rules
    /// The hidden cells that the target's letter opens: the target, and by candlelight its twins.
    std::vector<Engine::Ref<LetterItem>> CellsOpenedWith(const LetterItem& target) const;
    void SetFoundStateForLetter(const std::string& letter, bool isAnim);
    void AddFoundLetter(const std::string& letter);
    void LetterHighlightCandleLight(const std::string& letter);

    bool IsScrollContentLargerThenOneScreen() const;
    void ScrollToElement(const Engine::SceneObject& item);
    void ScrollToCurrentElement();
    /// Scrolls to the item without motion.
    void JumpToElement(const Engine::SceneObject& item);
    void OnFontSizeChanged();

    void OpenLetterByBooster(LetterItem& cell);
    /// False at once when there is nothing to open.
    bool LetterClueOpenLetters();
    static int32_t BookWormOpenLettersCount();
    Engine::Task<> BookWormOpenLetters();
    void Cheat_RevealLetter(LetterItem& cell);

    void OnCreate() override;
    void OnStart() override;
    void OnLateFrame() override;
    void OnDestroy() override;

private:
    void OnLevelStart(const Tarvelgame_LevelStart& event);
    void TrySetupHint(const std::string& hint);
    void FillUnFoundLetters(std::u16string_view solution, std::u16string_view crypted);
    void CreateWords(std::u16string_view solution, std::u16string_view crypted);
    /// Empty for a character that is not shown.
    Engine::Ref<Engine::SceneObject> CreateSign(const std::string& sign, bool standsAlone);
    Engine::Ref<Engine::SceneObject> CreateLetter(const std::string& letter, const std::string& crypted,
                                                  int32_t index);
    void BlockFoundInitiallyLetters() const;
    void TryGiveInitialEventItems() const;
    Engine::Task<> StartSequence();

    void Select(const Engine::Ref<LetterItem>& cell);
    Engine::Ref<LetterItem> FindHidden(int32_t direction) const;
    void OnBoosterActivated(const BoosterActivated& event);
    Engine::Task<> PlayLetterClue();
    Engine::Task<> PlayBooster(BoosterType type, const std::vector<Engine::Ref<LetterItem>>& cells);
    std::vector<Engine::Ref<LetterItem>> ChooseBookWormLetters() const;

    std::optional<LettersNumbers> _lettersNumbers;
    std::shared_ptr<PhraseLevel::GameLogic> _gameLogic;
    PhraseLines _lines;
    Engine::Vector2 _viewSize;  // for which the lines were set
    Engine::Tween _scrollToItemSequence;
    bool _isInit = false;
};

}  // namespace Rerorod
