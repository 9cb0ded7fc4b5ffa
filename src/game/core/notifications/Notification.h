#pragma once

#include <optional>
#include <string>

#include "game/basics/enums/ClientEnums.h"

namespace Rerorod {

/// What a notification says, in the player's language. A type may have several wordings; one is drawn.
struct Notification {
    /// How far apart the ids of two types are.
    static constexpr int32_t Distance = 1000;
    static constexpr const char* BaseTextIdTemplate = "Notifications.{0}";
    static constexpr const char* TitleSuffix = ".Title";
    static constexpr const char* MessageSuffix = ".Message";

    static int32_t IdOf(NotificationType type, int32_t n) {
        return Distance * static_cast<int32_t>(type) + n;
    }

    /// The n-th notification of its type. One without any wording is logged, and not valid.
    explicit Notification(NotificationType type, int32_t n = 0);
    bool IsValid() const { return Title && Message; }

    NotificationType Type;
    int32_t Id;
    int32_t GroupId;
    std::optional<std::string> Title;
    std::optional<std::string> Message;
};

}  // namespace Rerorod
