/*
 * Turns a save's text into StateData in steps that must keep their order: tokenize, check,
 * migrate, populate. StateCheck works on the raw document, where it drops records that no
 * controller wants, lists old ones for migration and finds out whether a newer client wrote the
 * save. Typed objects are made only from a document that passed, so records of an unknown class or
 * an old form do not get that far.
 */
#include "game/core/state/StateData.h"

#include <algorithm>
#include <utility>

#include "game/basics/RerorodLogTag.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/environment/VersionUtility.h"
#include "game/core/state/BaseState.h"
#include "game/core/state/BaseStateController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/StateDataMigrator.h"
#include "game/core/state/StateExceptions.h"
#include "ql/json/JsonNotes.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Text.h"

namespace Rerorod {

using QL::JsonValue;
using Runtime::ExceptionPtr;
using Runtime::Format;

DESCRIBE_ENUM(StateCheckResult, "Rerorod.Core.State.StateData.StateCheckResult", Success, MigrationNeeded,
              SaveFromFuture, Failed)

DESCRIBE(StateData, "Rerorod.Core.State.StateData") {
    // StateCheck reads "client_ver" and "states" from the raw document under these same names, so
    // a change here must be made there too.
    type.member("ClientVersion", &StateData::ClientVersion).note(QL::JsonName{"client_ver"});
    type.member("ChangedExternally", &StateData::ChangedExternally).note(QL::JsonName{"ext_changed"});
    type.member("ControllerStates", &StateData::ControllerStates).note(QL::JsonName{"states"});
}

namespace {

// Logs the exception and hands it back without throwing; the check goes on, and its result makes
// CreateFromJson throw.
ExceptionPtr Unusable(std::string message) {
    return QL::Log::TraceException(
        ExceptionPtr::Make<JsonStateException>(std::move(message), StateCheckResult::Failed), true);
}

/// "Rerorod.SomeState, Module": the name of a described record and that of its module.
bool IsTypeSupported(std::string_view typeText) {
    const size_t comma = typeText.find(',');
    const Runtime::TypeInfo* type = Runtime::TypeInfo::Find(typeText.substr(0, comma));
    // Something must follow the comma, so "A," is refused (1 + 1 is not below 2), but the module's
    // name is not compared with anything.
    return type && type->IsA(Runtime::TypeOf<BaseState>()) && comma != std::string_view::npos &&
           comma + 1 < typeText.size();
}

/// Compares a save with what the running client knows, and takes out of it what nobody reads.
class StateCheck {
public:
    StateCheck(const GameState::Controllers& controllers, bool isLocal)
        : _controllers(controllers), _isLocal(isLocal) {}

    StateCheckResult Check(JsonValue& document) {
        // The clamp keeps the cast below from wrapping: 4294967297 would become 1 and look old,
        // but is held at 2147483647.
        const int64_t version = std::clamp<int64_t>(document.GetLong("client_ver"), 0, INT32_MAX);
        _isFromFuture = VersionUtility::IsVersionFromFuture(static_cast<int32_t>(version));
        JsonValue* states = document.AsDict()->Find("states");
        if (!states || !states->AsDict()) {
            Unusable("StateData.CheckJson: cannot find 'states' collection");
            return StateCheckResult::Failed;
        }
        // Taking one out moves all behind it, so the others are not in yet.
        JsonValue::Object& kept = *states->AsDict();
        JsonValue::Object all = std::exchange(kept, {});
        for (auto& [name, state] : all) {
            // The record is checked at its place in the document and not in the old map, because
            // ToMigrate keeps a pointer to it.
            if (!Keeps(name, kept.Add(name, std::move(state)))) kept.Remove(name);
        }
        // The loop moved only the values out, so the old map still has its full count.
        HasDropped = kept.Count() < all.Count();

        // Comes before the failure, as a record from a newer client can set both flags: with
        // version 5 against 4 and a renamed class, the answer is SaveFromFuture.
        if (_isFromFuture) return StateCheckResult::SaveFromFuture;
        if (_isFailed) return StateCheckResult::Failed;
        return ToMigrate.empty() ? StateCheckResult::Success : StateCheckResult::MigrationNeeded;
    }

    std::vector<RawControllerStateInfo> ToMigrate;
    bool HasDropped = false;

private:
    bool Keeps(const std::string& name, JsonValue& state) {
        const std::string typeText = state.AsDict() ? state.GetStr("$type").value_or("") : "";
        if (name.empty()) {
            QL::Log::TraceError(
                RerorodLogTag::State,
                "StateData.CheckJson: cannot find state controller name (this should not happen");
        }

        const auto* controller = _controllers.Find(name);
        // Dropping such a record is no failure; it only shows in HasDropped.
        if (!controller || !(*controller)->HasSerializableState(_isLocal)) return false;
        // First the version: a newer client may have renamed the record's class, too.
        const int32_t version = state.AsDict() ? state.GetInt("cfg_ver") : 0;
        const int32_t currentVersion = (*controller)->GetStateFormatVersion(_isLocal);
        if (version > currentVersion) _isFromFuture = true;
        if (!IsTypeSupported(typeText)) {
            Unusable(
                Format("StateData.CheckJson: controller with name '{0}' of type '{1}' is not supported "
                       "in this version.",
                       name, typeText));
            _isFailed = true;
            return false;
        }
        // A state that is no object has no type text and was refused above, so the pointer is not
        // null. Version 2 against a current 4 is listed with both numbers, equal versions are not
        // listed.
        if (version < currentVersion) ToMigrate.push_back({name, version, currentVersion, state.AsDict()});
        return true;
    }

    const GameState::Controllers& _controllers;
    const bool _isLocal;
    bool _isFromFuture = false;
    bool _isFailed = false;
};

// Stops at the first record that fails, and the rethrow gives up the whole save.
void Migrate(const std::vector<RawControllerStateInfo>& states) {
    try {
        for (const RawControllerStateInfo& state : states) StateDataMigrator::Migrate(state);
    } catch (...) {
        // A backup that loads would hide what is missing here.
        QL::Log::TraceException(ExceptionPtr::Current(), true);
        throw;
    }
}

}  // namespace

std::string StateData::CreateJson() const {
    return OrvantaContext::Instance().JsonSerializer->ToJson(*this);
}

std::shared_ptr<StateData> StateData::CreateFromJson(const GameState& owner, std::string_view json,
                                                     bool isLocal, bool replaceTypePropertyName) {
    using Tokenized = QL::JsonTextUtils::JsonTokenizeResult;
    const QL::IJsonSerializer& serializer = *OrvantaContext::Instance().JsonSerializer;
    JsonValue document;
    const Tokenized tokenized = QL::JsonTextUtils::TokenizeStateJson(serializer, Runtime::Trim(json),
                                                                     replaceTypePropertyName, document);
    if (tokenized != Tokenized::Success) {
        throw QL::JsonException(
            Format("StateData.CreateFromJSON: failed to tokenize state with result {0}", tokenized));
    }

    StateCheck check(owner.GetStateControllers(), isLocal);
    const StateCheckResult checked = check.Check(document);
    // MigrationNeeded is no error and goes on like Success, with a list that is not empty.
    if (checked == StateCheckResult::SaveFromFuture || checked == StateCheckResult::Failed) {
        throw JsonStateException(
            Format("StateData.CreateFromJSON: failed to parse state state with result {0}", checked),
            checked);
    }
    // Changes the records inside the document, so it has to run before they are read into objects.
    Migrate(check.ToMigrate);

    const auto data = std::make_shared<StateData>();
    serializer.PopulateFromToken(*data, document);
    data->HasDroppedRecords = check.HasDropped;
    return data;
}

}  // namespace Rerorod
