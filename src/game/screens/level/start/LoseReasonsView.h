#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Rerorod {

class StartLevelWindowConstraintView;
class StartLevelWindowLevelGoalProgressView;
enum class LevelLoseReason : int32_t;

/// Says why the last attempt at a kitchen level was lost, and how far the player came with its goal.
class LoseReasonsView : public Engine::Component {
public:
    Engine::Ref<StartLevelWindowLevelGoalProgressView> ProgressView;
    Engine::Ref<StartLevelWindowConstraintView> ConstraintView;

    void Init(LevelLoseReason reason);
};

}  // namespace Rerorod
