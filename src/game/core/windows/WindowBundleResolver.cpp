#include "game/core/windows/WindowBundleResolver.h"

#include "runtime/Exception.h"
#include "runtime/Format.h"

namespace Rerorod {

std::string WindowBundleResolver::GetBundleName(WindowContentType type) {
    switch (type) {
        case WindowContentType::Embedded:
            return "common_windows";
        case WindowContentType::Kitchen:
            return "common_kitchen_windows";
        case WindowContentType::Prestige:
            return "common_prestige_windows";
    }
    throw Runtime::ArgumentException(Runtime::Format("Not supported type: {0}", type));
}

}  // namespace Rerorod
