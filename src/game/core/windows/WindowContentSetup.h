#pragma once

#include "game/core/windows/ContentInfo.h"
#include "runtime/OrderedMap.h"
#include "runtime/TypeInfo.h"

namespace Rerorod {

/// The classes of window that can be asked for, each with the place of its template.
struct WindowContentSetup {
    /// All whose description carries a ContentInfo.
    static WindowContentSetup OfDescribedWindows();

    Runtime::OrderedMap<const Runtime::TypeInfo*, ContentInfo> Windows;
};

}  // namespace Rerorod
