/*
 * Puts a named picture of the running tournament on an image. Setup keeps the name, so that when
 * another event starts, Refresh can look up the same name again. OnEnable subscribes to that start
 * and refreshes at once.
 */
#include "game/screens/live_events/tournament/TournamentResourceView.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/core/live_events/TournamentController.h"
#include "game/core/state/GameState.h"

namespace Rerorod {

DESCRIBE(TournamentResourceModel, "Rerorod.Common.UI.TournamentResourceModel") {
    type.member("Name", &TournamentResourceModel::Name);
}

DESCRIBE(TournamentResourceView, "Rerorod.Common.UI.TournamentResourceView") {
    type.base<Engine::Component>();
    type.member("Image", &TournamentResourceView::Image);
    type.member("Resource", &TournamentResourceView::Resource);
}

void TournamentResourceView::Validate() {
    // An image that was assigned stays; the search also covers inactive children.
    if (!Image) Image = Owner().GetComponentInChildren<Engine::Image>(Engine::Inactive::Include);
}

void TournamentResourceView::OnEnable() {
    const GameState* state = GameState::Find();
    // Without a game state there is nothing to ask, and the image stays as it is.
    if (!state) return;
    state->TournamentController->ActiveEventManager()->OnEventStarted.Subscribe(
        this, {this, &TournamentResourceView::Refresh});
    Refresh();
}

void TournamentResourceView::Setup(const std::string& resourceName) {
    Resource.Name = resourceName;
    Image->Sprite = GameState::Instance().TournamentController->GetEventSprite(resourceName);
    // A name without a picture switches the image off, so no blank one is drawn.
    Image->SetEnabled(Image->Sprite != nullptr);
}

}  // namespace Rerorod
