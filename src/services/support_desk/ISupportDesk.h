#pragma once

#include <functional>
#include <memory>
#include <string>

#include "ql/json/JsonValue.h"

namespace Services {

/// The screens in which a player reads answers to common questions and writes to the game's makers. What a
/// screen is opened with is a JSON object; its "customIssueFields" go along with the player's request.
/// Nothing leaves the device before one is opened, or a push token registered.
class ISupportDesk {
public:
    using Texts = Runtime::OrderedMap<std::string, std::string>;
    /// Called on the main thread.
    using Listener = std::function<void(const std::string& eventName)>;

    static std::shared_ptr<ISupportDesk> MakeStandIn();
    virtual ~ISupportDesk() = default;

    /// Whether the device can show it at all.
    virtual bool HasInstance() const = 0;
    virtual void Install(const std::string& appId, const std::string& domain, const Texts& options) = 0;
    virtual void SetEventsListener(Listener listener) = 0;

    virtual void ShowFaq(const QL::JsonValue& config) = 0;
    virtual void ShowConversation(const QL::JsonValue& config) = 0;
    virtual void RegisterPushToken(const std::string& token) = 0;
    virtual void HandlePush(const Texts& data) = 0;
    virtual void Logout() = 0;
};

}  // namespace Services
