#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

struct AllBoosterSelectionChanged;
struct LevelInfo;
class RewardCountView;

/// What a hard level pays on top, with marks while the choice of all boosters multiplies the tips. It follows
/// that choice until Deinit.
class DifficultyRewardView : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> OnlyRewardView;
    std::vector<Engine::Ref<RewardCountView>> Counters;
    std::vector<Engine::Ref<Engine::SceneObject>> DoubleIncomeCounters;

    void Init(const LevelInfo* levelInfo, bool isKestrimBoosterActive);
    void Deinit();

private:
    void ShowMarks(bool isKestrimBoosterActive);
    void OnSelectionChanged(const AllBoosterSelectionChanged& event);
};

}  // namespace Rerorod
