#pragma once

#include <string>

#include "game/core/state/StateController.h"
#include "ql/core/EventBus.h"
#include "runtime/DateTime.h"

namespace Rerorod {

/// Whoever shows the phrase knows how much of it is solved.
class IPhraseProgress {
public:
    virtual ~IPhraseProgress() = default;

    virtual float CompletionPercent() const = 0;
};

/// The score of the phrase level being played: its mistakes, and the phrase as the player sees it. Each
/// phrase level sets it up anew, and nothing of it is saved.
class TarvelgameLevelController : public StateController<BaseState> {
public:
    /// So many mistakes lose the level.
    static constexpr int32_t MaxMistakes = 3;

    using StateController::StateController;

    QL::EventBus<int32_t> OnMistakeCountChanged;
    /// The scene's phrase field puts itself here.
    Engine::Ref<IPhraseProgress> PhraseProgress;

    void SetupState(std::string phrase);
    Runtime::DateTime LevelStartTime() const { return _levelStartTime; }

    int32_t Mistakes() const { return _mistakes; }
    void SetMistakes(int32_t mistakes);
    /// Counts the mistakes that a revive forgave, too.
    int32_t TotalMistakes() const { return _totalMistakes; }
    void AddMistake();
    /// Forgives the last mistake.
    void Revive() { SetMistakes(MaxMistakes - 1); }

    const std::string& Phrase() const { return _phrase; }
    /// The index counts 16-bit units.
    void ChangePhaseLetter(int32_t index, const std::string& letter);
    /// 0 while no phrase is shown.
    float CompletionPercent() const { return PhraseProgress ? PhraseProgress->CompletionPercent() : 0; }

private:
    int32_t _mistakes = 0;
    int32_t _totalMistakes = 0;
    Runtime::DateTime _levelStartTime;
    std::string _phrase;
};

}  // namespace Rerorod
