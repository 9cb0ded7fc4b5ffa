/*
 * Makes a CDN table with a single row, keyed by the same mode string that is then selected.
 */
#include "game/core/context/CdnSettingsInitializer.h"

#include "game/basics/Configs.h"
#include "game/basics/enums/EnumFactories.h"

namespace Rerorod {

QL::CdnSettings CdnSettingsInitializer::Create() {
    const std::string mode = QL::ConvertToString(Configs::Current().CdnMode);
    return {QL::CdnSettings::Table{{mode, Configs::Current().BaseCdns}}, mode, IsChangeEnabled};
}

}  // namespace Rerorod
