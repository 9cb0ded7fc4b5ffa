#include "game/core/state/StateDataMigrator.h"

#include <algorithm>
#include <cstdint>

#include "engine/objects/Console.h"
#include "game/core/state/StateExceptions.h"

namespace Rerorod {

using QL::JsonValue;

namespace {

/// Prices became ten times what they were.
void CurrencyMigrator1(JsonValue::Object& state) {
    JsonValue* currencies = state.Find("Currencies");
    JsonValue* soft = currencies && currencies->AsDict() ? currencies->AsDict()->Find("Soft") : nullptr;
    const int64_t amount = soft ? currencies->GetLong("Soft") : 0;
    if (amount > 0) *soft = amount <= INT32_MAX / 10 ? amount * 10 : INT32_MAX;
    state.Set("IsMigrated050", true);
}

/// The form stayed; only its number was introduced.
void SampleMigrator(JsonValue::Object& state) {
    Engine::Console::Log("SampleMigrator: migration of 'progress' controller started");
    if (const JsonValue* note = state.Find("TEST")) Engine::Console::Log(note->ToString());
}

struct Migrator {
    std::string_view TargetControllerName;
    int32_t InputStateVersion;
    void (*Migrate)(JsonValue::Object& state);
};

constexpr Migrator migrators[] = {
    {"currency", 0, &CurrencyMigrator1},
    {"progress", 0, &SampleMigrator},
};

const Migrator& GetMigrator(const RawControllerStateInfo& state, int32_t fromVersion) {
    const auto found =
        std::find_if(std::begin(migrators), std::end(migrators), [&](const Migrator& migrator) {
            return migrator.TargetControllerName == state.ControllerName &&
                   migrator.InputStateVersion == fromVersion;
        });
    if (found != std::end(migrators)) return *found;
    throw StateMigrationException(
        state.ControllerName,
        Runtime::Format("Cannot find controller migrator from version {0} to version {1}", fromVersion,
                        state.CurrentVersion));
}

}  // namespace

void StateDataMigrator::Migrate(const RawControllerStateInfo& state) {
    std::vector<const Migrator*> chain;
    for (int32_t version = state.RawStateVersion; version < state.CurrentVersion; ++version)
        chain.push_back(&GetMigrator(state, version));
    for (const Migrator* migrator : chain) {
        migrator->Migrate(*state.StateToken);
        if (JsonValue* version = state.StateToken->Find("cfg_ver"))
            *version = migrator->InputStateVersion + 1;
    }
}

}  // namespace Rerorod
