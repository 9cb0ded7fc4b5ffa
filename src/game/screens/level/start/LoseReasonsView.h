#pragma once

#include <string>

#include "engine/assets/Asset.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/LevelEnums.h"
#include "game/events/LevelEvents.h"

namespace Engine {
class Image;
class Sprite;
class Text;
}  // namespace Engine

namespace Rerorod {

struct LevelInfo;
class LevelTargetView;

/// A limit of a kitchen level, its time or its visitors, beside a picture of it.
class StartLevelWindowConstraintView : public Engine::Component {
public:
    Engine::Ref<Engine::Text> ConstraintCount;
    Engine::Ref<Engine::Image> Icon;
    Engine::Asset<Engine::Sprite> Timer;
    Engine::Asset<Engine::Sprite> Visitors;

    void Init(const LevelInfo& levelInfo, LevelType levelType);
    /// Crossed out.
    void InitFailed(LevelLoseReason reason);

private:
    void InitView(const std::string& text, const Engine::Asset<Engine::Sprite>& sprite);
};

/// What a kitchen level asks for.
class StartLevelWindowLevelGoalView : public Engine::Component {
public:
    Engine::Ref<Engine::Text> TargetCount;
    Engine::Ref<LevelTargetView> Icon;

    void Init(LevelTarget target, int32_t targetCount);
};

/// The same, with how far the player has come.
class StartLevelWindowLevelGoalProgressView : public StartLevelWindowLevelGoalView {
public:
    void Init(LevelTarget target, int32_t targetCount, int32_t progress);
};

/// Why the last try at a kitchen level was lost, and how near it came.
class LoseReasonsView : public Engine::Component {
public:
    Engine::Ref<StartLevelWindowLevelGoalProgressView> ProgressView;
    Engine::Ref<StartLevelWindowConstraintView> ConstraintView;

    void Init(LevelLoseReason reason);
};

}  // namespace Rerorod
