/*
 * Converts kitchen and level ids to JSON and back, through one pair of write and read functions
 * for each type. A level id relies on LevelId's own text form, so its format is decided there.
 * Input of the wrong shape gives an empty id, not an error.
 */
#include "game/basics/ids/LevelIdJson.h"

#include "game/basics/ids/LevelId.h"

namespace Rerorod {

namespace {

QL::JsonValue WriteKitchenId(const KitchenId& id) {
    return id.KitchenName;
}
KitchenId ReadKitchenId(const QL::JsonValue& json) {
    // Anything but a string leaves the name empty, and so the id not valid.
    const std::string* name = json.AsStr();
    return {name ? *name : ""};
}

QL::JsonValue WriteLevelId(const LevelId& id) {
    return QL::JsonValue::Object{{"level", id.ToString()}};
}
/// Only an object that begins with the id is taken for one.
LevelId ReadLevelId(const QL::JsonValue& json) {
    const QL::JsonValue::Object* object = json.AsDict();
    // Looks at the first entry only, so an object that has "level" further back is turned down.
    if (!object || object->IsEmpty() || object->EntryAt(0).Key != "level") return {};
    const std::string* text = object->EntryAt(0).Value.AsStr();
    return text ? LevelId::TryParse(*text) : LevelId();
}

}  // namespace

std::vector<QL::JsonConverter> LevelIdConverters() {
    return {QL::JsonConverter::Of(&WriteKitchenId, &ReadKitchenId),
            QL::JsonConverter::Of(&WriteLevelId, &ReadLevelId)};
}

}  // namespace Rerorod
