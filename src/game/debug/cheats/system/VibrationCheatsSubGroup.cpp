/*
 * Builds vibration patterns and hands them to the game state's vibration controller. The
 * constructor adds a text field whose numbers become one pattern of durations, while DrawIosGroup,
 * when called, adds a button for each ready-made feeling.
 */
#include "game/debug/cheats/system/VibrationCheatsSubGroup.h"

#include <limits>

#include "game/core/sound/VibrationController.h"
#include "game/core/state/GameState.h"
#include "runtime/Format.h"
#include "runtime/Numbers.h"
#include "runtime/Text.h"

namespace Rerorod {

using Runtime::Format;

static constexpr int32_t LongestPulse = 10'000;  // milliseconds

void VibrationCheatsSubGroup::DrawAndroidGroup() {
    AddCheckedField("Play Pattern", Format("milliseconds from 0 to {0}, between commas", LongestPulse),
                    PlayPattern, "0, 400, 200, 400");
}

void VibrationCheatsSubGroup::DrawIosGroup() {
    // The button outlives this call, so it keeps its own copy of the pattern.
    const auto add = [this](const VibrationPattern& pattern) {
        AddButton(pattern.Name, [pattern] { State().VibrationController->Vibrate(pattern); });
    };
    using enum ImpactFeedbackStyle;
    // Impacts name no type and so rely on the default one; the notifications below must set
    // theirs.
    add({.Name = "Soft", .ImpactStyle = Soft});
    add({.Name = "Rigid", .ImpactStyle = Rigid});
    add({.Name = "Light", .ImpactStyle = Light});
    add({.Name = "Medium", .ImpactStyle = Medium});
    add({.Name = "Heavy", .ImpactStyle = Heavy});
    using enum NotificationFeedbackStyle;
    add({.Name = "Success", .Type = VibrationType::Notification, .NotificationStyle = Success});
    add({.Name = "Warning", .Type = VibrationType::Notification, .NotificationStyle = Warning});
    add({.Name = "Error", .Type = VibrationType::Notification, .NotificationStyle = Error});
}

bool VibrationCheatsSubGroup::PlayPattern(const std::string& text) {
    VibrationPattern pattern{.Name = "Custom"};
    // With the spaces gone, "0, 400, 200, 400" splits into four numbers.
    for (const std::string& piece : Runtime::Split(Runtime::ReplaceAll(text, " ", ""), ",")) {
        const std::optional<int32_t> duration = Runtime::ParseStrictInt32(piece);
        // Checked before anything plays, so one bad piece refuses the whole text: 10000 passes,
        // 10001 and -1 do not.
        if (!duration || *duration < 0 || *duration > LongestPulse) return false;
        pattern.Pattern.push_back(*duration);
    }
    State().VibrationController->Vibrate(pattern);
    return true;
}

}  // namespace Rerorod
