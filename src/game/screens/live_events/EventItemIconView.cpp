/*
 * Fills an icon and a letter from the event that is active at the time of the call. Missing
 * pictures do not stop it: the icon is switched off, the letter is still set, and the result tells
 * the caller whether a picture is showing.
 */
#include "game/screens/live_events/EventItemIconView.h"

#include "game/common_ui/TextWrapper.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/state/GameState.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(EventItemIconView, "Rerorod.Windows.Kitchen.EventItemIconView") {
    type.base<Engine::Component>();
    type.member("Icon", &EventItemIconView::Icon);
    type.member("LetterText", &EventItemIconView::LetterText);
}

bool EventItemIconView::SetupEventItemSprite(bool traceExceptionOnFail) {
    const CascadeEventController& event = *GameState::Instance().CascadeEventController;
    const bool hasPictures = event.GetEventResources(event.ActiveEventManager()->ActiveEventId()) != nullptr;
    if (!hasPictures && traceExceptionOnFail) {
        // The exception is built for the log and not thrown, so the setup below still runs.
        const auto missing = Runtime::ExceptionPtr::Make<Runtime::Exception>(
            "EventItemIconView.SetupItemSprite: eventResources is null");
        QL::Log::TraceException(missing, true);
    }
    Icon->Sprite = hasPictures ? event.GetEventSpriteFromResources("event_icon") : nullptr;
    // Also covers resources that exist but hold no "event_icon", a case that the check above does
    // not trace.
    Icon->SetEnabled(static_cast<bool>(Icon->Sprite));
    LetterText->SetupText(event.GetTargetLetter());
    return Icon->IsEnabled();
}

}  // namespace Rerorod
