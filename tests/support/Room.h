#pragma once

#include <string>

#include "engine/bundles/Bundle.h"
#include "engine/templates/TemplateLibrary.h"
#include "engine/ui/Text.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/windows/UICanvas.h"
#include "support/Player.h"

/// What tests on the main screen say again and again.
namespace Room {

inline Rerorod::RewardItemInfo Coins(int count) {
    return {"Soft", Rerorod::RewardItemType::Currency, count, {}};
}

inline int CoinsOwned() {
    return Player::State().CurrencyController->GetCurrencyValue(Rerorod::CurrencyType::Soft);
}

/// A player after three levels for whom these rewards wait.
inline Progress Waiting(std::vector<Rerorod::RewardItemInfo> rewards,
                        Rerorod::RewardsTrack track = Rerorod::RewardsTrack::General) {
    return Progress::AfterWins(3).With([=](Rerorod::GameState& state) {
        state.RewardsController->AddPendingRewards(rewards, "test", track);
    });
}

inline Engine::SceneObject& Screen() {
    return Rerorod::UICanvas::Instance()->Owner();
}

/// The number in the coin counter of the top bar.
inline std::string CoinsShown() {
    return Screen().Find("Safe/Free/Play/TopBar/Coins/Number")->GetComponent<Engine::Text>()->Value;
}

/// Puts a template of the test's own on the screen, and gives its component.
template <class T>
Engine::Ref<T> Add(const std::string& xml) {
    const std::string name = "Test/" + std::to_string(std::hash<std::string>()(xml));
    Engine::Resources::Shared().Add(name + ".xml", xml);
    return Engine::Templates().Build(name, &Screen())->GetComponent<T>();
}

}  // namespace Room
