#pragma once

#include <functional>
#include <memory>
#include <string>

#include "runtime/OrderedMap.h"

namespace Services {

/// Brings messages from servers to the device. A sender needs the device's token, or a topic that the device
/// has subscribed to.
class IPushMessages {
public:
    using Data = Runtime::OrderedMap<std::string, std::string>;

    /// Called on any thread.
    struct Listener {
        std::function<void(const std::string& token)> TokenReceived;
        std::function<void(const Data& data)> MessageReceived;
    };

    static std::shared_ptr<IPushMessages> MakeStandIn();
    virtual ~IPushMessages() = default;

    /// In place of the one before.
    virtual void Listen(Listener listener) = 0;
    virtual void RequestPermission() = 0;
    /// The listener hears of a token that is new to it.
    virtual void RequestToken() = 0;
    virtual void DeleteToken() = 0;
    virtual void Subscribe(const std::string& topic) = 0;
    virtual void Unsubscribe(const std::string& topic) = 0;
};

}  // namespace Services
