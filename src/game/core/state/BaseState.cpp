/*
 * Describes the base record and shifts the moments stored in any record. MoveTimesBack starts from
 * the record's type description, and MoveAllBack descends from there through classes, lists, maps
 * and optionals until it meets a DateTime, which MoveBack changes in place. A moment in a member
 * that is not described is therefore not reached.
 */
#include "game/core/state/BaseState.h"

#include <algorithm>

#include "ql/json/JsonNotes.h"
#include "runtime/DateTime.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseState, "Rerorod.Core.Controller.State.BaseState") {
    type.property("CfgVer", &BaseState::CfgVer, &BaseState::SetCfgVer).note(QL::JsonName{"cfg_ver"});
}

bool BaseState::ShouldSerialize() const {
    // Compares the dynamic type, so each derived record is saved without an override.
    return typeid(*this) != typeid(BaseState);
}

void BaseState::MoveBack(Runtime::DateTime& time, Runtime::TimeSpan by) {
    constexpr int64_t last = Runtime::DateTime::MaxValue().Ticks;
    // Zero ticks mean "not set". Others stay within the range of DateTime: 500 less 200 gives 300,
    // and 100 less 200 gives 0.
    if (time.Ticks != 0) time.Ticks = std::clamp<int64_t>(time.Ticks - by.Ticks, 0, last);
}

static void MoveAllBack(const Runtime::TypeInfo& type, void* value, Runtime::TimeSpan by) {
    using enum Runtime::TypeKind;
    if (*type.Id == typeid(Runtime::DateTime)) {
        BaseState::MoveBack(*static_cast<Runtime::DateTime*>(value), by);
    } else if (type.Kind == Class) {
        for (const Runtime::MemberInfo* member : type.AllMembers()) {
            if (void* address = member->Address(value)) MoveAllBack(member->Type(), address, by);
        }
    } else if (type.Kind == List || type.Kind == Map) {
        type.Collection.Visit(
            value, [&](const void*, void* item) { MoveAllBack(type.Collection.Item(), item, by); });
    } else if (type.Kind == Optional) {
        if (void* item = type.Holder.Get(value)) MoveAllBack(type.Holder.Item(), item, by);
    }
}

void BaseState::MoveTimesBack(Runtime::TimeSpan by) {
    MoveAllBack(Runtime::TypeOfObject(*this), this, by);
}

}  // namespace Rerorod
