#include "game/config/rewards/RewardItemInfo.h"

#include "game/basics/RerorodLogTag.h"
#include "ql/configs/serializer/UnreadableValues.h"
#include "ql/json/JsonNotes.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"
#include "runtime/Numbers.h"

namespace Rerorod {

using Runtime::CustomValue;
using enum Runtime::SerializationMode;

DESCRIBE(RewardItemInfo, "Rerorod.Core.Config.RewardItemInfo") {
    type.config("reward");
    type.member("Name", &RewardItemInfo::Name)
        .note(QL::JsonEmptyIsNull{})
        .config("name")
        .note(CustomValue{"RewardName"});
    type.member("Type", &RewardItemInfo::Type).config("type");
    type.member("Value", &RewardItemInfo::Value).config("value");
    type.member("Duration", &RewardItemInfo::Duration)
        .config("duration", {.format = "cmplx", .mode = TrySkipDefaultValue});
}

void RewardItemInfo::OnAfterParsing() {
    using enum RewardItemType;
    const bool isTime = Type == EndlessEnergy || Type == EndlessBooster || Type == NoAds;
    if (isTime && Duration.IsZero()) Duration = QL::TimeDelta(Runtime::TimeSpan::FromMinutes(Value));
    if (!Duration.IsZero()) Value = Runtime::TruncateToInt32(Duration.Span.TotalMinutes());
    if (Value < 0 || Duration < QL::TimeDelta::Zero())
        QL::UnreadableValues::AddFault(Runtime::Format("The reward '{0}' takes from the player", Name));
}

void RewardItemInfo::Append(const RewardItemInfo& other) {
    if (!IsEqualType(other)) {
        QL::Log::TraceError(RerorodLogTag::Gameplay,
                            "Something went wrong. Trying to add values of different types.");
        return;
    }
    Value = Runtime::SaturatingAdd(Value, other.Value);
    Duration += other.Duration;
}

void RewardItemInfo::Multiply(int32_t multiplier) {
    Value = Runtime::SaturatingMultiply(Value, multiplier);
    Duration = Duration * static_cast<float>(multiplier);
}

void RewardItemInfo::Multiply(float multiplier) {
    Value = Runtime::TruncateToInt32(static_cast<float>(Value) * multiplier);
    Duration = Duration * multiplier;
}

}  // namespace Rerorod
