/*
 * Runs the sheet of a phrase level from its start to each new choice of a cell. The start event
 * leads to OnLevelStart, which reads the phrase, draws the cipher, counts the hidden letters,
 * makes cells and lines, then the keyboard and the rules, and last starts the opening sequence.
 * The order matters, since later steps read the cipher, the counts and the cells of earlier ones.
 * From then on a choice goes through Select, while boosters gather their cells here and hand them
 * to the effect controller. Letters, the two letter counts and CurrSelectedLetter are the state
 * these paths share.
 */
#include "game/screens/phrase/PhraseField.h"

#include <algorithm>
#include <string_view>
#include <utility>

#include "engine/objects/SceneObject.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/SceneComponentExtensions.h"
#include "game/config/boosters/BalanceInfo.h"
#include "game/config/levels/CommonSymbols.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/LevelFontController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/events/LevelEvents.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/boosters/effects/BaseBoosterEffectController.h"
#include "game/screens/level/LevelManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/phrase/BoosterEffectController.h"
#include "game/screens/phrase/GameLogic.h"
#include "game/screens/phrase/ScrollViewFocusFunctions.h"
#include "game/screens/phrase/cells/LetterItem.h"
#include "game/screens/phrase/cells/PhraseHintView.h"
#include "game/screens/phrase/cells/PunctuationItem.h"
#include "game/screens/phrase/cells/SymbolItem.h"
#include "game/screens/phrase/keyboard/Keyboard.h"
#include "game/screens/phrase/tutorials/TutorialOpenLetter.h"
#include "game/screens/phrase/tutorials/TutorialsManager.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"
#include "runtime/OrderedSet.h"
#include "runtime/Random.h"
#include "runtime/Text.h"

namespace Rerorod {

DESCRIBE(PhraseField, "Rerorod.Level.PhraseArea.PhraseField") {
    type.base<BaseLevelComponent>();
    type.member("BoosterEffectController", &PhraseField::BoosterEffectController);
    type.member("PhaseField", &PhraseField::PhaseField);
    type.member("ScrollRect", &PhraseField::ScrollRect);
    type.member("ScrollContent", &PhraseField::ScrollContent);
    type.member("ContentLayoutGroup", &PhraseField::ContentLayoutGroup);
    type.member("PhraseHintView", &PhraseField::PhraseHintView);
    type.member("TopPaddingWithoutHint", &PhraseField::TopPaddingWithoutHint);
    type.member("TopPaddingWithHint", &PhraseField::TopPaddingWithHint);
    type.member("LineTemplate", &PhraseField::LineTemplate);
    type.member("LetterTemplate", &PhraseField::LetterTemplate);
    type.member("PunctuationTemplate", &PhraseField::PunctuationTemplate);
    type.member("SymbolTemplate", &PhraseField::SymbolTemplate);
    type.member("DashTemplate", &PhraseField::DashTemplate);
    type.member("HyphenTemplate", &PhraseField::HyphenTemplate);
    type.member("SpaceTemplate", &PhraseField::SpaceTemplate);
}

// Looks for the whole text, as a sign may be several bytes long. An empty sign would count as
// found.
static bool IsOneOf(std::string_view signs, const std::string& sign) {
    return signs.find(sign) != std::string_view::npos;
}

void PhraseField::OnCreate() {
    BaseLevelComponent::OnCreate();
    Instance = this;
    GameState::Instance().TarvelgameLevelController->PhraseProgress = this;
}

void PhraseField::OnStart() {
    QL::EventManager::Subscribe<Tarvelgame_LevelStart>(this, {this, &PhraseField::OnLevelStart});
    LevelFontController& font = *GameState::Instance().LevelFontController;
    font.OnFontSizeChanged.Subscribe(this, {this, &PhraseField::OnFontSizeChanged});
    font.OnLetterCellWidthChanged.Subscribe(this, {this, &PhraseField::OnFontSizeChanged});
}

void PhraseField::OnDestroy() {
    // No rules exist if the level never started or had no phrase.
    if (_gameLogic) _gameLogic->Clean();
}

// The start of the level

std::shared_ptr<const PhraseItemInfo> PhraseField::CurrentPhrase() {
    const auto manager = GameState::TryGetManager<LevelManager>();
    const std::shared_ptr<const LevelInfo> level = manager ? manager->CurrentLevelInfo() : nullptr;
    if (!level || level->Phrases.empty()) return nullptr;
    // Shares ownership with the level but points at its first phrase, so the phrase stays valid
    // for as long as the caller holds the pointer.
    return {level, &level->Phrases.front()};
}

void PhraseField::OnLevelStart(const Tarvelgame_LevelStart&) {
    const auto phrase = CurrentPhrase();
    if (!phrase) return QL::Log::TraceError(RerorodLogTag::Gameplay, "Couldn't get phrase info.");
    // Both texts are raised to upper case in the same way, because they are compared by index:
    // place i must mean the same character in both.
    const std::u16string solution = Runtime::ToUtf16(Runtime::ToUpper(phrase->PhraseRaw));
    const std::u16string crypted = Runtime::ToUtf16(Runtime::ToUpper(phrase->PhraseCrypted));

    // IsLetter answers false until the cipher exists, so this comes before the letters are counted
    // and the cells made.
    _lettersNumbers.emplace(GameState::Instance().LocaleController->CurrentLocaleCode());
    TrySetupHint(phrase->Hint);
    GameState::Instance().TarvelgameLevelController->SetupState(Runtime::ToUtf8(crypted));
    // Counted before the cells are made: GetLetterState looks here to tell whether a shown letter
    // still has hidden twins.
    FillUnFoundLetters(solution, crypted);
    CreateWords(solution, crypted);
    OnFontSizeChanged();
    ScrollRect->SetVerticalPosition(1);

    Keyboard::Instance->CreateKeyboard();
    // Needs both the keys just made and the counts that CreateLetter filled.
    BlockFoundInitiallyLetters();
    TryGiveInitialEventItems();
    _gameLogic = std::make_shared<PhraseLevel::GameLogic>(*this, *Keyboard::Instance);
    QL::EventManager::Subscribe<BoosterActivated>(this, {this, &PhraseField::OnBoosterActivated});
    StartSequence().Forget();
}

void PhraseField::TrySetupHint(const std::string& hint) {
    if (!hint.empty()) PhraseHintView->Init(hint);
    ContentLayoutGroup->Padding.Top =
        static_cast<float>(hint.empty() ? TopPaddingWithoutHint : TopPaddingWithHint);
}

void PhraseField::FillUnFoundLetters(std::u16string_view solution, std::u16string_view crypted) {
    for (size_t i = 0; i < solution.size(); ++i) {
        const std::string letter = Runtime::ToText(solution[i]);
        // A letter that differs in the crypted phrase is hidden or locked. If the solution is ANNA
        // and the crypted phrase shows both A but neither N, N gets 2 and A gets no entry. at()
        // throws if the crypted phrase is too short.
        if (IsLetter(letter) && solution[i] != crypted.at(i)) ++UnFoundLetters[letter];
    }
}

void PhraseField::CreateWords(std::u16string_view solution, std::u16string_view crypted) {
    // The 0 ends the list for find_first_of, which reads it as a C string; it is no separator
    // itself.
    static constexpr char16_t separators[] = {CommonSymbols::Space, CommonSymbols::LineBreak, 0};
    PhraseLines::Word word;
    for (size_t start = 0, end = 0; start < solution.size(); start = end + 1) {
        // With no separator left, find_first_of gives npos, and min turns that into the end of the
        // phrase.
        end = std::min(solution.find_first_of(separators, start), solution.size());
        for (size_t i = start; i < end; ++i) {
            const std::string text = Runtime::ToText(solution[i]);
            const Engine::Ref<Engine::SceneObject> item =
                IsLetter(text) ? CreateLetter(text, Runtime::ToText(crypted.at(i)), static_cast<int32_t>(i))
                               : CreateSign(text, end - start == 1);
            if (item) word.Items.push_back(item);
        }
        if (!word.Items.empty()) {
            // A space belongs to the word before it. It is left out after a hyphen that ends a
            // longer word, after punctuation and at the end of the phrase; a dash on its own still
            // gets one.
            const bool endsInHyphen =
                end - start > 1 && Runtime::ToText(solution[end - 1]) == CommonSymbols::Dash;
            if (!endsInHyphen && !word.Items.back()->GetComponent<PunctuationItem>() && end < solution.size())
                word.Items.push_back(SpaceTemplate->Copy(&Owner()));
            _lines.Words.push_back(std::exchange(word, {}));
        }
        // Set after the word was stored and reset, so the mark falls on the next word. If several
        // breaks follow each other, the empty word between them is not stored and keeps the mark.
        if (solution.substr(end).starts_with(CommonSymbols::LineBreak)) word.StartsLine = true;
    }
}

Engine::Ref<Engine::SceneObject> PhraseField::CreateSign(const std::string& sign, bool standsAlone) {
    // In "A - B" the dash is a word of its own and takes DashTemplate; in "WELL-KNOWN" it takes
    // HyphenTemplate.
    if (sign == CommonSymbols::Dash) return (standsAlone ? DashTemplate : HyphenTemplate)->Copy(&Owner());
    const auto create = [&](const auto& sample) {
        const auto item = CreateInstance(sample, &Owner());
        item->SetText(sign);
        return &item->Owner();
    };
    if (IsOneOf(CommonSymbols::Punctuations, sign)) return create(PunctuationTemplate);
    if (IsOneOf(CommonSymbols::Symbols, sign)) return create(SymbolTemplate);
    return nullptr;
}

Engine::Ref<Engine::SceneObject> PhraseField::CreateLetter(const std::string& letter,
                                                           const std::string& crypted, int32_t index) {
    const Engine::Ref<LetterItem> cell = Letters.emplace_back(CreateInstance(LetterTemplate, &Owner()));
    cell->Letter = letter;
    cell->LetterNumber = _lettersNumbers->GetNumber(letter);
    // Counts all characters of the phrase, while Letters holds just the cells: in "A B" the B has
    // 2 here but stands at 1 in Letters.
    cell->LetterIndexInPhrase = index;
    cell->SetState(GetLetterState(crypted), false, false);
    cell->OnLetterClicked.Add({this, &PhraseField::OnLetterClicked});
    if (cell->IsFound()) AddFoundLetter(letter);
    return &cell->Owner();
}

LetterState PhraseField::GetLetterState(const std::string& crypted) const {
    if (crypted == CommonSymbols::NotFoundSymbol) return LetterState::NotFound;
    if (crypted == CommonSymbols::BlockedSingleSymbol) return LetterState::BlockedSingle;
    if (crypted == CommonSymbols::BlockedDoubleSymbol) return LetterState::BlockedDouble;
    // Any other character is taken as a letter shown from the start. An A begins as
    // FoundAndNumbered while another A is hidden or locked, and as Found when there is none.
    return UnFoundLetters.Contains(crypted) ? LetterState::FoundAndNumbered : LetterState::Found;
}

void PhraseField::OnFontSizeChanged() {
    _viewSize = ScrollContent->Parent()->Transform.GetSize();
    _lines.Build(*LineTemplate, ScrollContent, PhaseField->Transform.GetSize().X,
                 GameState::Instance().LevelFontController->FontSize());
}

/// The sheet changes its size with the window, and when a banner comes or goes.
void PhraseField::OnLateFrame() {
    if (Letters.empty() || ScrollContent->Parent()->Transform.GetSize() == _viewSize) return;
    // Read before the rebuild, which overwrites _viewSize and the size of the content. A phrase
    // that fitted whole goes back to 1, the position at the start of the level.
    const bool wasWhole = ScrollContent->Transform.GetSize().Y <= _viewSize.Y;
    const float position = wasWhole ? 1 : std::clamp(ScrollRect->GetNormalizedPosition().Y, 0.0f, 1.0f);
    // The running scroll was aimed at a line object that the rebuild destroys.
    _scrollToItemSequence.Kill();
    OnFontSizeChanged();
    ScrollRect->SetVerticalPosition(position);
    // A lesson keeps in sight what it points at.
    if (CurrSelectedLetter && !PhraseLevel::TutorialsManager::Instance->CurrTutorial)
        JumpToElement(*CurrSelectedLetter->Owner().Parent());
}

void PhraseField::BlockFoundInitiallyLetters() const {
    for (const auto& [letter, count] : FoundLetters) {
        // A letter shown in one cell may be hidden in another, so its key is blocked just when no
        // cell needs it any more.
        if (!UnFoundLetters.Contains(letter)) Keyboard::Instance->BlockLetterForAllWords(letter);
    }
}

void PhraseField::TryGiveInitialEventItems() const {
    const int32_t count = FoundLetters.Get(GameState::Instance().CascadeEventController->GetTargetLetter(-1));
    if (const auto session = GameState::TryGetManager<LevelProcessManager>())
        session->AddInitialCascadeEventItems(count);
}

Engine::Task<> PhraseField::StartSequence() {
    const auto hideButtons = [](bool isHidden) {
        QL::EventManager::Fire(Tarvelgame_DisableBooster{isHidden});
        QL::EventManager::Fire(Tarvelgame_DisablePauseButton{isHidden});
    };
    const int32_t finishedLevels = GameState::Instance().ProgressController->FinishedRegularLevelsCount();
    // Before the first finished level the buttons are disabled ahead of the bookworm's wait. They
    // are enabled again below if no tutorial starts.
    if (finishedLevels == 0) hideButtons(true);
    // Fired once GameLogic exists, because its OnDisableMistakes takes this event.
    if (!PhraseLevel::TutorialsManager::IsMistakesUnlocked())
        QL::EventManager::Fire(Tarvelgame_DisableMistackes{});

    if (GameState::Instance().LevelController->IsBoosterActive(BoosterType::BookWorm)) {
        co_await BookWormOpenLetters();
        // The level may have been left while the effect played, and the rest works on members of
        // this object.
        if (IsDestroyed()) co_return;
    }

    PhraseLevel::TutorialsManager& tutorials = *PhraseLevel::TutorialsManager::Instance;
    if (!UnFoundLetters.IsEmpty()) tutorials.TryToStartTutorial(finishedLevels);
    SelectNextLetter();
    if (tutorials.CurrTutorial)
        HighlightSelection(false);
    else
        hideButtons(false);
    _isInit = true;
}

// The letters

float PhraseField::CompletionPercent() const {
    // Avoids a division by zero before the cells exist. With 3 of 12 cells found the result is 25.
    if (Letters.empty()) return 0;
    const auto found = std::ranges::count_if(Letters, &LetterItem::IsFound);
    return static_cast<float>(found) / static_cast<float>(Letters.size()) * 100;
}

Engine::Ref<LetterItem> PhraseField::FindLetter(LetterState state) const {
    const auto cell = std::ranges::find(Letters, state, &LetterItem::State);
    return cell == Letters.end() ? nullptr : *cell;
}

int32_t PhraseField::IndexOf(const LetterItem* cell) const {
    const auto place = std::ranges::find(Letters, cell, &Engine::Ref<LetterItem>::Get);
    return place == Letters.end() ? -1 : static_cast<int32_t>(place - Letters.begin());
}

bool PhraseField::IsTutorialLetterItem(const LetterItem& cell) {
    return TutorialOpenLetter::Instance && TutorialOpenLetter::Instance->TutorialLetterItem == &cell;
}

std::vector<Engine::Ref<LetterItem>> PhraseField::CellsOpenedWith(const LetterItem& target) const {
    const bool withTwins = PhraseLevel::GameLogic::IsCandleLightActive();
    // Works on a copy, so callers can open cells while going through the result, and Letters stays
    // whole. By candlelight a target N brings each N not yet found; otherwise the result is the
    // target alone, or empty if it is found already.
    std::vector<Engine::Ref<LetterItem>> cells = Letters;
    std::erase_if(cells, [&](const Engine::Ref<LetterItem>& cell) {
        return cell->IsFound() || (withTwins ? cell->Letter != target.Letter : cell.Get() != &target);
    });
    return cells;
}

void PhraseField::SetFoundStateForLetter(const std::string& letter, bool isAnim) {
    for (const auto& cell : Letters) {
        // Sets each cell of the letter without asking for its state, so the caller must first know
        // that none is still hidden.
        if (cell->Letter == letter) cell->SetState(LetterState::Found, isAnim, true);
    }
}

void PhraseField::AddFoundLetter(const std::string& letter) {
    if (IsLetter(letter)) ++FoundLetters[letter];
}

void PhraseField::LetterHighlightCandleLight(const std::string& letter) {
    for (const auto& cell : Letters) cell->BoosterHighlight(cell->Letter == letter);
}

// The choice

void PhraseField::OnLetterClicked(LetterItem& cell) {
    Select(&cell);
}

void PhraseField::Select(const Engine::Ref<LetterItem>& cell) {
    HighlightSelection(false);
    CurrSelectedLetter = cell;
    if (!cell) return LetterHighlightCandleLight({});
    HighlightSelection(true);
    ScrollToCurrentElement();
    OnLetterSelected.Call();
}

void PhraseField::HighlightSelection(bool value) {
    if (CurrSelectedLetter) CurrSelectedLetter->Highlighted(value);
}

void PhraseField::SelectNextLetter() {
    if (PhraseLevel::GameLogic::IsCandleLightActive())
        MoveToNextNumberedLetter();
    else
        MoveToNextLetter();
}

Engine::Ref<LetterItem> PhraseField::FindHidden(int32_t direction) const {
    const int32_t count = static_cast<int32_t>(Letters.size());
    const int32_t start = IndexOf(CurrSelectedLetter.Get());
    // Without a choice, going forward takes the first hidden cell of the phrase, and going back
    // finds none.
    if (start < 0) return direction > 0 ? FindLetter(LetterState::NotFound) : nullptr;
    // Goes round the phrase without coming back to the start cell, and passes over locked cells.
    // Of 5 cells, going forward from 4 gives (4 + 1 + 5) % 5 = 0, and going back from 0 gives (0 -
    // 1 + 5) % 5 = 4; adding count keeps the sum from falling below zero.
    for (int32_t steps = 1; steps < count; ++steps) {
        const Engine::Ref<LetterItem>& cell =
            Letters.at(static_cast<size_t>((start + steps * direction + count) % count));
        if (cell->State() == LetterState::NotFound) return cell;
    }
    return nullptr;
}

void PhraseField::MoveToNextNumberedLetter() {
    for (const auto& cell : Letters) {
        // Searches from the start of the phrase, not from the chosen cell.
        if (cell->State() == LetterState::NotFound && IsLetterVisible(cell->Letter)) return Select(cell);
    }
    // No hidden cell has its letter on show. The choice then stays where it is if that cell is
    // still hidden, and otherwise moves on to the next hidden one.
    const bool isStillHidden = CurrSelectedLetter && CurrSelectedLetter->State() == LetterState::NotFound;
    Select(isStillHidden ? CurrSelectedLetter : FindHidden(1));
}

// Scrolling

bool PhraseField::IsScrollContentLargerThenOneScreen() const {
    return ScrollContent->Transform.GetSize().Y > ScrollContent->Parent()->Transform.GetSize().Y;
}

void PhraseField::ScrollToElement(const Engine::SceneObject& item) {
    // From where it is: a jump to the end of the last scroll would jolt the sheet under a quick typist.
    _scrollToItemSequence.Kill();
    ScrollRect->StopMoving();
    _scrollToItemSequence = ScrollViewFocusFunctions::FocusOnItemTween(*ScrollRect, item, 0.5f);
}

void PhraseField::ScrollToCurrentElement() {
    if (CurrSelectedLetter) ScrollToElement(*CurrSelectedLetter->Owner().Parent());
}

void PhraseField::JumpToElement(const Engine::SceneObject& item) {
    _scrollToItemSequence.Kill();
    ScrollViewFocusFunctions::FocusOnItem(*ScrollRect, item);
}

// Boosters

void PhraseField::OpenLetterByBooster(LetterItem& cell) {
    _gameLogic->RevealLetterItemByBooster(cell);
}

void PhraseField::Cheat_RevealLetter(LetterItem& cell) {
    _gameLogic->RevealLetter(cell);
}

void PhraseField::OnBoosterActivated(const BoosterActivated& event) {
    // LetterClueOpenLetters answers without waiting for the effect, so a booster that can open
    // nothing is given back at once.
    if (event.BoosterType == BoosterType::LetterClue && !LetterClueOpenLetters())
        BaseBoosterEffectController::GiveBack(event);
}

bool PhraseField::LetterClueOpenLetters() {
    // The player has yet to say whether the level goes on after the last mistake.
    if (Keyboard::Instance->IsInputBlocked()) return false;
    // The chosen cell may be found already, or there may be none; then another is looked for
    // before giving up.
    if (!CurrSelectedLetter || CellsOpenedWith(*CurrSelectedLetter).empty()) SelectNextLetter();
    if (!CurrSelectedLetter) return false;
    PlayLetterClue().Forget();
    return true;
}

Engine::Task<> PhraseField::PlayLetterClue() {
    const Engine::Task<> effect = PlayBooster(BoosterType::LetterClue, CellsOpenedWith(*CurrSelectedLetter));
    co_await effect;
    if (!IsDestroyed()) SelectNextLetter();
}

int32_t PhraseField::BookWormOpenLettersCount() {
    return GameState::Instance().DefsController->BalanceInfo()->BoosterParams.BookWorm.OpenLettersAmount;
}

Engine::Task<> PhraseField::BookWormOpenLetters() {
    return PlayBooster(BoosterType::BookWorm, ChooseBookWormLetters());
}

Engine::Task<> PhraseField::PlayBooster(BoosterType type, const std::vector<Engine::Ref<LetterItem>>& cells) {
    // This is no coroutine itself: the cells are handed over before it returns, so callers may
    // pass a temporary list.
    BoosterEffectController->Reset();
    for (const auto& cell : cells) BoosterEffectController->AddLetter(cell);
    return BoosterEffectController->PlayEffect(type);
}

/// Cells that teach the player a new letter come first.
std::vector<Engine::Ref<LetterItem>> PhraseField::ChooseBookWormLetters() const {
    std::vector<Engine::Ref<LetterItem>> chosen, others;
    Runtime::OrderedSet<std::string> newLetters;
    for (const auto& cell : Letters) {
        if (cell->State() != LetterState::NotFound || IsTutorialLetterItem(*cell)) continue;
        // Just the first hidden cell of a letter that is shown nowhere counts as new. With two
        // hidden A, one hidden B and another B on show, the first A goes to chosen, and the second
        // A and the B go to others.
        const bool isNew = !IsLetterVisible(cell->Letter) && newLetters.Add(cell->Letter);
        (isNew ? chosen : others).push_back(cell);
    }
    Runtime::Random::Shared().Shuffle(chosen);
    Runtime::Random::Shared().Shuffle(others);
    chosen.insert(chosen.end(), others.begin(), others.end());
    // With 2 new cells, 5 others and an amount of 4, both new ones and 2 others remain. A negative
    // amount opens none.
    chosen.resize(std::min(chosen.size(), static_cast<size_t>(std::max(BookWormOpenLettersCount(), 0))));
    return chosen;
}

}  // namespace Rerorod
