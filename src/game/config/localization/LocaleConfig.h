#pragma once

#include <string>
#include <vector>

#include "game/config/BaseConfig.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

struct LocaleStringInfo {
    std::string LocaleId;
    std::string LocaleText;
};

struct LocaleStringRootInfo {
    std::vector<LocaleStringInfo> LocaleStringInfos;
};

/// All texts of one language, which is the document's variant: "English".
struct LocaleConfig : BaseConfig {
    Rerorod::LocaleStringRootInfo LocaleStringRootInfo;

    /// By id; of two texts with the same one the later counts.
    Runtime::OrderedMap<std::string, std::string> Translations;

    void OnAfterParsing();
};

}  // namespace Rerorod
