#pragma once

#include <vector>

#include "engine/tasks/Task.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/enums/LevelEnums.h"
#include "game/config/rewards/RewardItemInfo.h"

namespace Rerorod {

class ButtonWrapper;
class PlainBubble;

/// What a win at the first try would have paid. Its bubble opens by itself for a while, and again on a tap.
class LoseReminderFirstTryHint : public Engine::Component {
public:
    Engine::Ref<Engine::Text> CoinsText;
    Engine::Ref<Engine::SceneObject> EventItemRoot;
    Engine::Ref<Engine::Image> EventImage;
    Engine::Ref<Engine::Text> EventText;
    Engine::Ref<PlainBubble> Bubble;
    Engine::Ref<ButtonWrapper> HintButton;

    /// Without a sprite nothing is said of the event.
    void Init(const std::vector<RewardItemInfo>& firstTryRewards,
              const Engine::Asset<Engine::Sprite>& eventSprite, int32_t eventMultiplier);

private:
    Engine::Task<> PlayHint();
};

/// Lists what the player is about to lose with the level.
class LoseWarningView : public Engine::Component {
public:
    struct Stakes {
        DifficultyGrade Difficulty = DifficultyGrade::Normal;
        int32_t EventItems = 0;
        int32_t TournamentItems = 0;
        std::vector<RewardItemInfo> FirstTryRewards = {};

        bool IsEmpty() const { return EventItems == 0 && TournamentItems == 0 && FirstTryRewards.empty(); }
    };

    Engine::Ref<LoseReminderFirstTryHint> FirstTryHint;
    Engine::Ref<Engine::SceneObject> FirstTryObject;
    Engine::Ref<Engine::Image> EventImage;
    Engine::Ref<Engine::Text> EventItemText;
    Engine::Ref<Engine::Image> TournamentImage;
    Engine::Ref<Engine::Text> TournamentItemText;

    void Init(const Stakes& stakes);
};

}  // namespace Rerorod
