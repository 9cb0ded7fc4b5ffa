#pragma once

#include "game/core/state/BaseManager.h"
#include "ql/core/IntervalAsyncUpdater.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

class CommonWindowsHelper;
struct EnergyPackageInfo;

/// How a scene's screens get at the player's lives, and sell more of them. Once a second it looks at the
/// clock: it tells how long the next life and the endless ones still take, and settles what is due. In scenes
/// without one, nothing is settled.
class EnergyManager : public BaseManager {
public:
    explicit EnergyManager(std::shared_ptr<CommonWindowsHelper> windowsHelper);
    void DeInit() override;

    int32_t MaxEnergy() const;
    int32_t CurrentEnergy() const;
    bool IsMaxEnergy() const { return CurrentEnergy() >= MaxEnergy(); }
    bool CanStartLevel() const;
    bool IsEndlessEnergy() const;
    QL::TimeDelta EndlessEnergyDelta() const;

    /// `fromWindow` says that the player ran into the lack of lives, and did not ask by themselves.
    void ShowEnergyWindow(bool fromWindow) const;
    bool CanBuyPackage(const EnergyPackageInfo* package, bool byAds) const;
    /// `byAds` says that the player has watched the video. Who is short of coins is shown the shop.
    bool TryBuyPackage(const EnergyPackageInfo* package, bool byAds);

private:
    static void CheckEnergyDelivery();
    static void CheckEndlessEnergy();

    std::shared_ptr<CommonWindowsHelper> _windowsHelper;
    QL::IntervalAsyncUpdater _deliveryIntervalAsyncUpdater{&CheckEnergyDelivery};
    QL::IntervalAsyncUpdater _endlessEnergyIntervalAsyncUpdater{&CheckEndlessEnergy};
};

}  // namespace Rerorod
