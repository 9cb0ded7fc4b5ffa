#pragma once

#include <string>

#include "ql/json/JsonValue.h"

namespace Rerorod {

/// A controller's entry in a save that an older client wrote.
struct RawControllerStateInfo {
    std::string ControllerName;
    int32_t RawStateVersion = 0;
    int32_t CurrentVersion = 0;
    QL::JsonValue::Object* StateToken = nullptr;
};

/// Brings entries of old saves to their present form, one version after the other, before any record is made
/// of them. Whoever changes the form of a record raises its version and adds the step to the list in the .cpp
/// file.
struct StateDataMigrator {
    /// Changes the entry in place. Throws a StateMigrationException, and changes nothing, when a step is
    /// missing.
    static void Migrate(const RawControllerStateInfo& state);
};

}  // namespace Rerorod
