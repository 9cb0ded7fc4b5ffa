/*
 * Pairs a row of icons with a list of booster types by position and lets each icon manage itself
 * from then on. An icon's Setup stores the type, wires its button and its event, lets a waiting
 * endless time start, and then draws. Later endless changes lead back to UpdateView, which sets
 * the icon's visibility and restarts its timer view.
 */
#include "game/screens/boosters/EndlessBoostersLayout.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "game/basics/RerorodLogTag.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/views/PlainBubble.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/state/GameState.h"
#include "game/core/tutorials/TutorialsController.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/boosters/BoosterView.h"
#include "game/screens/boosters/BubbleBoosterDescriptionInfo.h"
#include "game/screens/boosters/EndlessBoosterTimer.h"
#include "game/screens/room/StartStarter.h"
#include "game/screens/shop/contents/BoosterIcons.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(EndlessBoosterIcon, "Rerorod.Common.UI.EndlessBoosterIcon") {
    type.base<Engine::Component>();
    type.member("BoosterView", &EndlessBoosterIcon::BoosterView);
    type.member("Button", &EndlessBoosterIcon::Button);
    type.member("Timer", &EndlessBoosterIcon::Timer);
    type.member("DescriptionBubble", &EndlessBoosterIcon::DescriptionBubble);
    type.member("BubbleBoosterDescriptionInfo", &EndlessBoosterIcon::BubbleBoosterDescriptionInfo);
}

DESCRIBE(EndlessBoostersLayout, "Rerorod.Common.UI.EndlessBoostersLayout") {
    type.base<BaseMetaComponent>();
    type.member("BoosterIcons", &EndlessBoostersLayout::BoosterIcons);
    type.member("Boosters", &EndlessBoostersLayout::Boosters);
}

void EndlessBoosterIcon::Setup(BoosterType type) {
    // The type comes first, since UpdateView, the click handler and the event handler all read it.
    _boosterType = type;
    BoosterView->SetupDefaultView(type);
    Button->RemoveAllAndAddListener({this, &EndlessBoosterIcon::OpenDescription});
    QL::EventManager::Subscribe<BoosterEndlessChanged>(this, {this, &EndlessBoosterIcon::OnEndlessChanged});
    // These boosters have no button that would start a time which was won before they were unlocked.
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    const TutorialsController& tutorials = *GameState::Instance().TutorialsController;
    // The tutorial is looked up by the booster type's text form. Until it has been shown or its
    // level passed, the waiting time is left alone, so none of it is used up before the player
    // knows the booster.
    if (boosters && tutorials.IsCommonTutorialShownOrPassedByLevel(Runtime::ToText(type)))
        boosters->UpdateEndlessBoosterUnlock(type);
    // Drawn last, so that a time started just above is already counted.
    UpdateView();
}

void EndlessBoosterIcon::UpdateView() {
    // The icon's visibility comes from BoostersController, while the timer then decides about its
    // own through BoosterManager.
    Owner().SetActive(GameState::Instance().BoostersController->IsEndlessBoosterActive(_boosterType));
    Timer->Setup(_boosterType);
}

void EndlessBoosterIcon::OpenDescription() {
    BubbleBoosterDescriptionInfo->Init(_boosterType);
    DescriptionBubble->Show();
}

void EndlessBoosterIcon::OnEndlessChanged(const BoosterEndlessChanged& event) {
    // The event is shared by all icons, so changes to other boosters are passed over.
    if (event.BoosterType == _boosterType) UpdateView();
}

void EndlessBoostersLayout::SetupBoosterIcons() {
    if (BoosterIcons.size() < Boosters.size())
        QL::Log::TraceError(RerorodLogTag::Ui, "Not enough booster icons");
    // The shorter list sets the limit. With three icons and four boosters an error is logged and
    // the fourth booster gets no icon; with four icons and three boosters the last icon is not set
    // up and nothing is logged.
    for (size_t i = 0; i < std::min(BoosterIcons.size(), Boosters.size()); ++i)
        BoosterIcons[i]->Setup(Boosters[i]);
}

}  // namespace Rerorod
