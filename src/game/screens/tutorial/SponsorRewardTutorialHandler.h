#pragma once

#include <string>

#include "engine/objects/Ref.h"
#include "game/screens/tutorial/BaseTutorialHandler.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

struct SceneLoadCompleted;
struct WindowShow;

/// Points at the coins for a player who has left the sponsor's chest alone for a day. It ends with the shop
/// that the tap opens.
class SponsorRewardTutorialHandler : public BaseTutorialHandler {
public:
    std::string TutorialName() const override { return "SponsorReward"; }
    std::string Restaurant() const override { return "Common"; }
    std::string GetTextForBubble() const override;

protected:
    void Init() override;
    void DeInit() override;

private:
    void OnRoomLoaded(const SceneLoadCompleted& event);
    void StartTutorial();
    void OnWindowShow(const WindowShow& event);
    void Finish() { TryCompleteTutorial(true); }

    /// The shop's entry that would draw the eye away.
    Engine::Ref<Engine::SceneObject> _hiddenEntry;
};

}  // namespace Rerorod
