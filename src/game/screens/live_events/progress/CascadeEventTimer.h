#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/objects/Component.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

class LocaleTextDynamic;

/// Shows how long an event still runs. When the time is up it shows the text for that, or else keeps its
/// last.
class CascadeEventTimer : public Engine::Component {
public:
    using TimeGetter = std::function<QL::TimeDelta(const std::string& eventName)>;
    static constexpr const char* TimerTextId = "Windows.CascadeEventWindow.TimerText";
    static constexpr const char* EndedTimerTextId = "Windows.PrestigeLeaderboardWindow.TimerEnded";

    Engine::Ref<LocaleTextDynamic> TimerText;
    /// The time alone, without the words around it.
    bool SetPlainTime = false;

    /// Texts go by their ids; the first takes the time as its argument.
    void Init(TimeGetter getLeftTime, std::string eventName, std::string textId = TimerTextId,
              std::string completedLocaleId = {});
    void Deinit();
    bool IsWorking() const { return _isWorking; }
    /// One that is stopped shows dashes.
    void SetWorking(bool isWorking);

    void OnFrame() override;

private:
    TimeGetter _getLeftTime;
    std::string _eventName;
    std::string _textId;
    std::string _completedLocaleId;
    bool _isWorking = true;
    std::optional<int64_t> _shownSeconds;
};

}  // namespace Rerorod
