/*
 * Shows the last time set, worded by GetTimeString with at most two units. Until one is set,
 * MakeText returns nothing and the text on the object stays.
 */
#include "game/core/localization/LocalizedTimeDeltaText.h"

#include "game/core/localization/TimeDeltaExtensions.h"

namespace Rerorod {

DESCRIBE(LocalizedTimeDeltaText, "QL.Localization.Behaviours.LocalizedTimeDeltaText") {
    type.base<BaseLocaleText>();
}

void LocalizedTimeDeltaText::SetTimeDelta(QL::TimeDelta timeDelta) {
    _timeDelta = timeDelta;
    UpdateText();
}

std::optional<std::string> LocalizedTimeDeltaText::MakeText() const {
    if (!_timeDelta) return std::nullopt;
    return TimeDeltaExtensions::GetTimeString(*_timeDelta);
}

}  // namespace Rerorod
