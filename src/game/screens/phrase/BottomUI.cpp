#include "game/screens/phrase/BottomUI.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "game/basics/RerorodLogTag.h"
#include "game/events/LevelEvents.h"
#include "game/screens/boosters/SimpleBoosterButton.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BottomUI, "Rerorod.Level.UI.BottomUI") {
    type.base<BaseLevelComponent>();
    type.member("ButtonsRoot", &BottomUI::ButtonsRoot);
    type.member("SimpleBoosterButtons", &BottomUI::SimpleBoosterButtons);
    type.member("Boosters", &BottomUI::Boosters);
}

void BottomUI::Init(LevelStarter&) {
    SetupBoosterButtons();
    QL::EventManager::Subscribe<Tarvelgame_DisableBooster>(this, {this, &BottomUI::OnDisableBooster});
}

void BottomUI::SetupBoosterButtons() {
    if (SimpleBoosterButtons.size() < Boosters.size())
        QL::Log::TraceError(RerorodLogTag::Ui, "Not enough booster buttons");
    for (size_t i = 0; i < std::min(SimpleBoosterButtons.size(), Boosters.size()); ++i)
        SimpleBoosterButtons[i]->Setup(Boosters[i]);
}

void BottomUI::OnDisableBooster(const Tarvelgame_DisableBooster& event) {
    ButtonsRoot->SetActive(!event.IsBoosterDisabled);
}

}  // namespace Rerorod
