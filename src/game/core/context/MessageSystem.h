#pragma once

#include <optional>
#include <string>

#include "game/basics/enums/ClientEnums.h"
#include "runtime/Format.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

/// Texts that one part of the game leaves for another, each under a key.
class MessageSystem {
public:
    /// Replaces the last message of that key.
    void AddMessage(const std::string& key, std::string value) { _messages.Set(key, std::move(value)); }

    std::optional<std::string> GetMessage(const std::string& key) const { return _messages.Get(key); }
    std::optional<std::string> GetMessage(MessageSystemTags tag) const {
        return GetMessage(Runtime::ToText(tag));
    }

private:
    Runtime::OrderedMap<std::string, std::optional<std::string>> _messages;
};

}  // namespace Rerorod
