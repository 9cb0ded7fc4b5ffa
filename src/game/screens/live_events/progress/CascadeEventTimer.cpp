/*
 * Asks for the remaining time on each frame while working, and rewrites the text only when the
 * whole second has changed. Init and SetWorking forget that second, so the next pass treats the
 * time as new even if it is the same.
 */
#include "game/screens/live_events/progress/CascadeEventTimer.h"

#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/localization/TimeDeltaExtensions.h"

namespace Rerorod {

DESCRIBE(CascadeEventTimer, "Rerorod.Common.UI.CascadeEventTimer") {
    type.base<Engine::Component>();
    type.member("TimerText", &CascadeEventTimer::TimerText);
    type.member("SetPlainTime", &CascadeEventTimer::SetPlainTime);
}

void CascadeEventTimer::Init(TimeGetter getLeftTime, std::string eventName, std::string textId,
                             std::string completedLocaleId) {
    _getLeftTime = std::move(getLeftTime);
    _eventName = std::move(eventName);
    _textId = std::move(textId);
    _completedLocaleId = std::move(completedLocaleId);
    _shownSeconds.reset();
    OnFrame();
}

void CascadeEventTimer::Deinit() {
    _getLeftTime = nullptr;
    // Without a name OnFrame returns at once, so the last text stays.
    _eventName.clear();
}

void CascadeEventTimer::SetWorking(bool isWorking) {
    _isWorking = isWorking;
    _shownSeconds.reset();
    if (!isWorking) TimerText->SetTextRaw("---");
}

void CascadeEventTimer::OnFrame() {
    if (_eventName.empty() || !_isWorking) return;
    const QL::TimeDelta left = _getLeftTime ? _getLeftTime(_eventName) : QL::TimeDelta();
    // The end gets -1 to tell it from the last part of a second: 400 ms left gives 0, none left
    // gives -1, so the change is still noticed.
    const int64_t seconds = left.IsZero() ? -1 : left.MsLong() / 1000;
    if (std::exchange(_shownSeconds, seconds) == seconds) return;
    if (left.IsZero()) {
        if (!_completedLocaleId.empty()) TimerText->SetText(_completedLocaleId);
    } else if (SetPlainTime) {
        TimerText->SetTextRaw(TimeDeltaExtensions::GetOfferTimeString(left));
    } else {
        TimerText->SetTextFormat(_textId, TimeDeltaExtensions::GetOfferTimeString(left));
    }
}

}  // namespace Rerorod
