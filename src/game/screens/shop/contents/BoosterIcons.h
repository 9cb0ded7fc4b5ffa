#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/config/rewards/RewardItemInfo.h"

namespace Rerorod {

class BundleBoosterView;
class ShopMultiBoosterSpriteSetup;

/// How cards and offers lay out the boosters of a pack.
struct BoosterIcons {
    using Icons = std::vector<Engine::Ref<BundleBoosterView>>;
    using Rewards = std::vector<RewardItemInfo>;

    /// One icon for each booster, as far as they go. The rest hide, as do those of unknown boosters.
    static void Fill(const Icons& icons, const Rewards& boosters, const ShopMultiBoosterSpriteSetup& sprites,
                     const std::string& outlineMaterial = {});

    /// Shows the smallest preset that holds so many boosters, or else the largest, and hides the others. Null
    /// when there are none.
    template <class Preset>
    static const Preset* ShowPreset(std::vector<Preset>& presets, size_t count) {
        std::ranges::stable_sort(presets, {},
                                 [](const Preset& preset) { return preset.BoosterIcons.size(); });
        const Preset* chosen = nullptr;
        for (const Preset& preset : presets) {
            preset.PresetObjects->SetActive(false);
            if (!chosen || chosen->BoosterIcons.size() < count) chosen = &preset;
        }
        if (chosen) chosen->PresetObjects->SetActive(true);
        return chosen;
    }
};

}  // namespace Rerorod
