#pragma once

#include <functional>

#include "libs/ad_common/AdCommonSettings.h"
#include "libs/ad_common/AdWindowSettings.h"
#include "libs/ad_common/IAdUnitHandler.h"
#include "libs/ad_common/ResolutionProvider.h"

namespace Quenlor {

class LocalizationManager;

/// The full-screen window of the maker's own ads, as those who show one see it. They get it from the
/// AdWindowManager, and give it back there.
class IAdWindow {
public:
    virtual ~IAdWindow() = default;

    /// Whether its template has all parts; each missing one is logged.
    virtual bool Validate(const AdCommonSettings& commonSettings) = 0;
    /// Shows the ad. A window that is not valid asks the handler to close it before this returns.
    virtual void Init(const AdCommonSettings& commonSettings, const AdWindowSettings& windowSettings,
                      const ResolutionProvider& resolutionProvider, AdUnit adUnit,
                      std::shared_ptr<IAdUnitHandler> adUnitHandler, LocalizationManager& localizationManager,
                      std::function<void(float seconds)> onVideoPlayerPrepared) = 0;
    /// Shows only that an ad is being fetched. The player cannot leave: the caller must limit the wait.
    virtual void InitLoader(const AdCommonSettings& commonSettings,
                            LocalizationManager& localizationManager) = 0;
    virtual void DeInit() = 0;
};

}  // namespace Quenlor
