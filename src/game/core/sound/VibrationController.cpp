/*
 * Defines the ready-made vibration patterns and sends durations to the device. Vibrate asks the
 * config's feature switch and then hands on to VibrateDirectly, where the player's own switch is
 * tested, so both must be on for a pattern. SetEnabled changes that switch, which lives in the
 * local state.
 */
#include "game/core/sound/VibrationController.h"

#include "engine/device/Device.h"
#include "game/core/sound/VibrationControllerState.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/events/ServiceEvents.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

const VibrationPattern VibrationPatterns::Neutral{
    .Name = "Neutral", .ImpactStyle = ImpactFeedbackStyle::Soft, .Pattern = {200}};
const VibrationPattern VibrationPatterns::Medium{
    .Name = "Medium", .ImpactStyle = ImpactFeedbackStyle::Medium, .Pattern = {300}};
const VibrationPattern VibrationPatterns::Positive{.Name = "Positive",
                                                   .Type = VibrationType::Notification,
                                                   .NotificationStyle = NotificationFeedbackStyle::Success,
                                                   .Pattern = {350}};
const VibrationPattern VibrationPatterns::EnhancedPositive{
    .Name = "EnhancedPositive",
    .Type = VibrationType::Notification,
    .NotificationStyle = NotificationFeedbackStyle::Success,
    .Pattern = {400}};
const VibrationPattern VibrationPatterns::Negative{.Name = "Negative",
                                                   .Type = VibrationType::Notification,
                                                   .NotificationStyle = NotificationFeedbackStyle::Error,
                                                   .Pattern = {0, 300, 100, 300}};

VibrationController::VibrationController(GameState& owner) : StateController(owner) {}
// Defined here, where VibrationControllerState is a complete type; the header only declares it.
VibrationController::~VibrationController() = default;

bool VibrationController::Enabled() const {
    return _localState->Enabled;
}

void VibrationController::SetEnabled(bool enabled) {
    // The state changes before the event is fired, so a listener that asks Enabled already gets
    // the new value.
    _localState->Enabled = enabled;
    QL::EventManager::Fire(SettingsVibrationChanged{enabled});
    Owner.SaveLocalOnly();
}

void VibrationController::Vibrate(const VibrationPattern& pattern) const {
    if (Owner.DefsController->FeaturesInfo()->Vibration) VibrateDirectly(pattern.Pattern);
}

void VibrationController::VibrateDirectly(std::vector<int> durations) const {
    if (!Enabled()) return;
    // Rest and vibration alternate, starting with rest: {300} becomes {0, 300}, while {0, 300,
    // 100, 300} passes unchanged. The list is the method's own copy, so the shared patterns keep
    // their form.
    if (durations.size() == 1) durations.insert(durations.begin(), 0);  // the device begins with a rest
    Engine::Device::Shared().Vibrate(durations);
}

}  // namespace Rerorod
