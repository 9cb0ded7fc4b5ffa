#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/views/BaseCountView.h"

namespace Rerorod {

class AnimatedCounter;
struct RewardItemInfo;

/// Writes the amount of a reward. An item has one for each way of writing it; those that do not fit the
/// reward hide.
class RewardCountView : public BaseCountView {
public:
    std::vector<RewardItemType> RewardItemTypes;

    virtual void Setup(const RewardItemInfo& info);
    virtual bool CheckInfo(const RewardItemInfo& info) const;

    void Show() { SetActive(true); }
    void Hide() { SetActive(false); }
    void SetActive(bool active);
    bool IsShown() const { return _isShown; }
    /// The one on the same object, if any.
    Engine::Ref<Rerorod::AnimatedCounter> AnimatedCounter() const;

private:
    bool _isShown = false;
};

/// There is no difference.
class RewardCountViewFormatted : public RewardCountView {};

/// A piece of a puzzle before the number.
class BoosterPartCountView : public RewardCountView {
public:
    void SetupText(int32_t value) override;
};

/// For cups alone.
class PrestigeCountView : public RewardCountView {
public:
    bool CheckInfo(const RewardItemInfo& info) const override;
};

/// Minutes as a time; more than a year is forever.
class TimeCountView : public RewardCountView {
public:
    bool ChangeSizeDelta = true;
    Engine::Vector2 EndlessSizeDelta{413, 160};
    Engine::Vector2 DefaultSizeDelta{262, 160};

    void SetupText(int32_t value) override;
};

}  // namespace Rerorod
