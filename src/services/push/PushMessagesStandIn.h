/*
 * Plays the device's side of push messaging: most calls are only recorded, while a token or a
 * pushed message reaches the listener through Answer.
 */
#pragma once

#include <optional>

#include "services/StandIn.h"
#include "services/push/IPushMessages.h"

namespace Services {

class PushMessagesStandIn : public IPushMessages, public StandIn {
public:
    using Interface = IPushMessages;

    void Listen(Listener listener) override { _listener = std::move(listener); }
    void RequestPermission() override { Record("RequestPermission"); }
    void RequestToken() override;
    void DeleteToken() override;
    void Subscribe(const std::string& topic) override { Record("Subscribe " + topic); }
    void Unsubscribe(const std::string& topic) override { Record("Unsubscribe " + topic); }

    /// As a server would.
    void Push(Data data);
    /// Empty while the device has none.
    const std::string& Token() const { return _token; }

private:
    // Empty until the first Listen; before that RequestToken makes no token and Push drops its
    // data.
    std::optional<Listener> _listener;
    std::string _token;
};

}  // namespace Services
