/*
 * Shows the stock of one booster, or another root object when there is none. Init draws the view
 * and then listens for amount changes until Deinit, and both ways go through UpdateView, which
 * asks the manager anew.
 */
#include "game/screens/boosters/BoosterCounterView.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/state/GameState.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/boosters/BoosterManager.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(BoosterCounterView, "Rerorod.Common.UI.BoosterCounterView") {
    type.base<Engine::Component>();
    type.member("HasBoosterRoot", &BoosterCounterView::HasBoosterRoot);
    type.member("NoBoosterRoot", &BoosterCounterView::NoBoosterRoot);
    type.member("BoosterCount", &BoosterCounterView::BoosterCount);
}

void BoosterCounterView::Init(BoosterType type) {
    // Stored first, because UpdateView and the event handler both depend on it.
    _boosterType = type;
    UpdateView();
    QL::EventManager::Subscribe<BoosterAmountChanged>(this, {this, &BoosterCounterView::OnAmountChanged});
}

void BoosterCounterView::UpdateView() {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    if (!boosters)
        return QL::Log::TraceError(RerorodLogTag::Behaviour,
                                   "BoosterCounterView - Can't get booster manager");
    const int32_t amount = boosters->GetBoosterAmount(_boosterType);
    // An amount of 3 shows the first root, 0 the second. This is the stock alone, so an endless
    // booster with an empty stock counts as none.
    HasBoosterRoot->SetActive(amount > 0);
    NoBoosterRoot->SetActive(amount == 0);
    BoosterCount->Value = Runtime::ToText(amount);
}

void BoosterCounterView::Deinit() {
    // Names the same object and method as the subscription in Init.
    QL::EventManager::Unsubscribe<BoosterAmountChanged>({this, &BoosterCounterView::OnAmountChanged});
}

void BoosterCounterView::OnAmountChanged(const BoosterAmountChanged& event) {
    // The event serves as a signal; its own amount is not used.
    if (event.BoosterType == _boosterType) UpdateView();
}

}  // namespace Rerorod
