#pragma once

#include <string>
#include <vector>

#include "game/core/state/StateController.h"

namespace Rerorod {

struct VibrationControllerState;

enum class VibrationType : int32_t { Impact, Notification };
enum class ImpactFeedbackStyle : int32_t { Heavy, Medium, Light, Rigid, Soft };
enum class NotificationFeedbackStyle : int32_t { Error, Success, Warning };

/// What the player's hand feels. A motor plays the durations; the type and its style name the same feeling
/// for phones that have feelings of their own.
struct VibrationPattern {
    std::string Name;
    VibrationType Type{};
    ImpactFeedbackStyle ImpactStyle{};
    NotificationFeedbackStyle NotificationStyle{};
    /// Milliseconds: of a single vibration, or of rest and vibration in turn.
    std::vector<int> Pattern;
};

struct VibrationPatterns {
    static const VibrationPattern Neutral, Medium, Positive, EnhancedPositive, Negative;
};

/// Lets the phone vibrate, unless the player has switched that off. The switch belongs to the device: it is
/// saved there at once, and does not follow the player to another one.
class VibrationController : public StateController<BaseState, VibrationControllerState> {
public:
    explicit VibrationController(GameState& owner);
    ~VibrationController() override;

    bool Enabled() const;
    void SetEnabled(bool enabled);

    /// Nothing happens while the general config has the feature switched off.
    void Vibrate(const VibrationPattern& pattern) const;
    /// The small ticks of keys, which only the player's switch decides about. Milliseconds as in a pattern.
    void VibrateDirectly(std::vector<int> durations) const;
};

}  // namespace Rerorod
