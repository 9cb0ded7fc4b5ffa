#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "ql/json/JsonDocument.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

class BaseState;
class GameState;

/// What a save holds: the records of the controllers by the controllers' keys. The player's own save, its
/// copy in the cloud and the save of the device all have this form.
struct StateData : QL::IJsonPayload {
    std::string CreateJson() const;

    /// Reads a save for the present controllers. Records of an older form are migrated first; those of
    /// controllers that keep nothing in this kind of save are dropped. Throws a JsonException for a text that
    /// is none of ours, and a JsonStateException for one that this client cannot use.
    static std::shared_ptr<StateData> CreateFromJson(const GameState& owner, std::string_view json,
                                                     bool isLocal, bool replaceTypePropertyName = false);

    /// The unique number of the version that wrote the save.
    int32_t ClientVersion = 0;
    /// The support desk changed the cloud's copy, which then counts more than the device's own.
    bool ChangedExternally = false;
    Runtime::OrderedMap<std::string, std::shared_ptr<BaseState>> ControllerStates;
    /// The text that this was read from held more.
    bool HasDroppedRecords = false;
};

}  // namespace Rerorod
