/*
 * Ties two kitchen settings to the document: the money and cooldowns of combos, and the number of
 * levels after which episodes open. Both are plain data with no checks.
 */
#include "game/config/kitchen/ComboInfo.h"

#include "runtime/Describe.h"

namespace Rerorod {

using enum Runtime::SerializationMode;

DESCRIBE(ComboStepInfo, "Rerorod.Core.Config.ComboStepInfo") {
    type.member("Money", &ComboStepInfo::Money).config("money", {.mode = AlwaysUseDefaultValue});
}

DESCRIBE(ComboInfo, "Rerorod.Core.Config.ComboInfo") {
    type.config("combo");
    type.member("Cooldown", &ComboInfo::Cooldown).config("cooldown", {.format = "cmplx_s"});
    type.member("RoyalCooldown", &ComboInfo::RoyalCooldown).config("royal_cooldown", {.format = "cmplx_s"});
    // Steps have no number of their own; their place in the list is all that tells them apart, so
    // reordering them changes the combo.
    type.member("ComboSteps", &ComboInfo::ComboSteps).config("step");
}

DESCRIBE(EpisodeUnlock, "Rerorod.Core.Config.EpisodeUnlock") {
    type.config("unlock");
    type.member("UnlocksAfter", &EpisodeUnlock::UnlocksAfter)
        .config("unlocked_after", {.mode = AlwaysUseDefaultValue});
    // One threshold can open several episodes, hence a list under a single "unlocked_after".
    type.member("Episodes", &EpisodeUnlock::Episodes).config("episode");
}

DESCRIBE(EpisodeUnlockInfo, "Rerorod.Core.Config.EpisodeUnlockInfo") {
    type.config("unlocks");
    type.member("Unlocks", &EpisodeUnlockInfo::Unlocks).config("unlock");
}

}  // namespace Rerorod
