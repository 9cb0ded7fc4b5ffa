#pragma once

#include <memory>

#include "game/core/state/BaseManager.h"

namespace Rerorod {

class CommonWindowsHelper;
class KitchenWindowsHelper;
class MetaWindowsHelper;

/// Hands the scene's helper for windows to those who run both in the room and in levels. A scene has one of
/// the two.
class WindowHelperHolder : public BaseManager {
public:
    WindowHelperHolder(std::shared_ptr<MetaWindowsHelper> windowsHelper,
                       std::shared_ptr<Rerorod::KitchenWindowsHelper> kitchenWindowsHelper)
        : WindowsHelper(std::move(windowsHelper)), KitchenWindowsHelper(std::move(kitchenWindowsHelper)) {}

    std::shared_ptr<CommonWindowsHelper> CommonHelper() const;
    /// Null in a level, and between scenes.
    static std::shared_ptr<MetaWindowsHelper> RoomHelper();

    const std::shared_ptr<MetaWindowsHelper> WindowsHelper;
    const std::shared_ptr<Rerorod::KitchenWindowsHelper> KitchenWindowsHelper;
};

}  // namespace Rerorod
