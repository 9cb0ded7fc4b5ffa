/*
 * Ties the prices, pack sizes and opening levels of boosters to their names in the document, then
 * corrects pack sizes once a booster has been read.
 */
#include "game/config/boosters/BoostersInfo.h"

#include <algorithm>

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BoosterInfo, "Rerorod.Core.Config.BoosterInfo") {
    // Shared by the three numbers below that need this mode; the pack counts go without it, as
    // OnAfterParsing gives them a lower bound.
    const Runtime::ConfigOptions always{.mode = Runtime::SerializationMode::AlwaysUseDefaultValue};
    type.config("booster");
    type.member("Type", &BoosterInfo::Type).config("type");
    type.member("OpenLevel", &BoosterInfo::OpenLevel).config("open_level", always);
    type.member("PackCount", &BoosterInfo::PackCount).config("pack_count");
    type.member("BoosterPrice", &BoosterInfo::BoosterPrice).config("booster_price", always);
    type.member("InitialAmount", &BoosterInfo::InitialAmount).config("initial_amount", always);
    type.member("MomentOfNeedPrice", &BoosterInfo::MomentOfNeedPrice).config("moment_of_need_price");
    type.member("MomentOfNeedPackCount", &BoosterInfo::MomentOfNeedPackCount)
        .config("moment_of_need_pack_count");
}

DESCRIBE(BoostersInfo, "Rerorod.Core.Config.BoostersInfo") {
    type.config("boosters");
    type.member("BoosterInfos", &BoostersInfo::BoosterInfos).config("booster");
    type.member("FreePostLevelBoostersCount", &BoostersInfo::FreePostLevelBoostersCount)
        .config("free_post_level_boosters");
}

void BoosterInfo::OnAfterParsing() {
    // Values below 1 become 1 and others stay: 0 and -2 turn into 1, 3 remains 3. GetPackCount
    // returns the fields unchecked, so it relies on this having run.
    PackCount = std::max(PackCount, 1);
    MomentOfNeedPackCount = std::max(MomentOfNeedPackCount, 1);
}

}  // namespace Rerorod
