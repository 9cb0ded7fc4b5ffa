#pragma once

#include <memory>

#include "engine/objects/Ref.h"
#include "libs/ad_common/IAdWindow.h"

namespace Quenlor {

class AdWindow;

/// Keeps the one window in which the ad system and the ad network show their ads. The window outlasts scene
/// loads, and with CacheWindows also the ad.
class AdWindowManager {
public:
    AdWindowManager(AdCommonSettings commonSettings, AdWindowSettings windowSettings);

    /// Hidden, unless it is in use; empty when its template is missing.
    Engine::Ref<IAdWindow> LoadAdWindow();
    /// Ends the ad in it.
    void ReleaseAdWindow();
    /// Does not mind when there is none.
    void TryReleaseAdWindow();
    void DestroyAllWindows();

private:
    void TryPreloadWindows();
    Engine::Ref<AdWindow> LoadWindowFromResources() const;

    const AdCommonSettings _commonSettings;
    const AdWindowSettings _windowSettings;
    Engine::Ref<AdWindow> _adWindow;
};

struct AdWindowManagerFactory {
    static std::shared_ptr<AdWindowManager> Create(AdCommonSettings commonSettings,
                                                   AdWindowSettings windowSettings);
};

}  // namespace Quenlor
