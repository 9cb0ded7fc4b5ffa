#pragma once

#include "game/core/ads/providers/IAdvertisementProvider.h"

namespace Rerorod {

/// For testers: every ad is there, and counts as watched at once.
class FakeAdProvider : public IAdvertisementProvider {
public:
    Engine::Task<> Init() override { co_return; }
    bool IsInitialized() const override { return true; }
    bool IsBannerVisible() const override { return true; }
    bool CanShowAd(AdType, const std::string&) override { return true; }
    void ShowAd(AdType adType, FinishAction onFinish, const std::string& source, const RewardItems&) override;
};

}  // namespace Rerorod
