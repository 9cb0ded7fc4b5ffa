/*
 * Fills in the icon of a live event and the prestige bonus for its items in a single pass. Nothing
 * is subscribed, so Init has to run again when the event or the prestige round changes.
 */
#include "game/screens/level/start/EventItemPrestigeBonusView.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/live_events/CascadeEventController.h"
#include "ql/packs/ResourcePack.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(EventItemPrestigeBonusView, "Rerorod.Windows.Common.EventItemPrestigeBonusView") {
    type.base<Engine::Component>();
    type.member("EventItemMultiplierText", &EventItemPrestigeBonusView::EventItemMultiplierText);
    type.member("EventItemIcon", &EventItemPrestigeBonusView::EventItemIcon);
}

void EventItemPrestigeBonusView::Init(CascadeEventController& events, ProgressController& progress,
                                      const std::string& eventId) {
    const auto pack = events.GetEventResources(eventId);
    // The pack can be null, and then the image is left without a sprite while the percentage is
    // still written.
    EventItemIcon->Sprite = pack ? pack->Resources.Get(CascadeEventCdnResourcesNames::EventIcon) : nullptr;
    // The bonus is worked out from the trophies the round gives, and a result of 50 reads "+50%".
    EventItemMultiplierText->Value = Runtime::Format(
        "+{0}%", events.GetPrestigeBonusForEventItemsPercent(progress.PrestigeTrophiesReward()));
}

}  // namespace Rerorod
