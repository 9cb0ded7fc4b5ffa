#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "game/basics/enums/BoosterCategory.h"
#include "game/config/rewards/RewardItemInfo.h"

namespace Rerorod {

class BoosterIconInitializerBase;

struct BoosterInitializerEntry {
    Engine::Ref<BoosterIconInitializerBase> Initializer;
    BoosterCategory Category = BoosterCategory::PreLevel;
};

/// Shows boosters in groups: those for before a level, those for inside it, and so on.
class TypedBoosterGrid : public Engine::Component {
public:
    std::vector<BoosterInitializerEntry> BoosterInitializerEntries;

    void Init(const std::vector<RewardItemInfo>& boosters, const std::string& outlineMaterial);
};

}  // namespace Rerorod
