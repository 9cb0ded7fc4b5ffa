/*
 * Works on any described class through its member list, with one rule for what counts as not set.
 * Override expects a result that already holds the main record and writes only the members that
 * are set, while Table just reads all three records.
 */
#include "game/core/state/ObjectMerger.h"

#include <cmath>

#include "game/basics/RerorodLogTag.h"
#include "ql/docs/TimeDelta.h"
#include "ql/log/Log.h"

namespace Rerorod {

namespace {

// Null unless the type matches exactly, so IsSkipValue can try one type after another without
// reading the value as a wrong one.
template <class T>
const T* As(const std::type_info& type, const void* value) {
    return type == typeid(T) ? static_cast<const T*>(value) : nullptr;
}

bool HasSkipValue(const Runtime::TypeInfo& type) {
    // Must name the same types as IsSkipValue: a type added only there would still be logged as
    // unsupported and not merged.
    const std::type_info& id = *type.Id;
    return id == typeid(float) || id == typeid(int32_t) || id == typeid(int64_t) ||
           id == typeid(std::string) || id == typeid(QL::TimeDelta);
}

}  // namespace

bool ObjectMerger::IsSkipValue(const Runtime::TypeInfo& type, const void* value) {
    // NaN and both infinities count as not set, while 0 and the lowest float are finite and
    // replace the main value.
    if (const auto* real = As<float>(*type.Id, value)) return !std::isfinite(*real);
    if (const auto* number = As<int32_t>(*type.Id, value)) return *number == DefaultIntValue;
    if (const auto* number = As<int64_t>(*type.Id, value)) return *number == INT64_MIN;
    if (const auto* text = As<std::string>(*type.Id, value)) return text->empty();
    if (const auto* delta = As<QL::TimeDelta>(*type.Id, value))
        return delta->Span == Runtime::TimeSpan::MinValue();
    return false;
}

void ObjectMerger::Override(const Runtime::TypeInfo& type, void* result, const void* overrideObject) {
    for (const Runtime::MemberInfo* member : type.AllMembers()) {
        const std::shared_ptr<const void> value = member->Read(overrideObject);
        if (!HasSkipValue(member->Type())) {
            QL::Log::TraceErrorFormat(RerorodLogTag::Utils,
                                      "ObjectMerger.ChooseParam: unsupported type '{0}'",
                                      member->Type().FullName());
        } else if (!IsSkipValue(member->Type(), value.get())) {
            member->Write(result, value.get());
        }
    }
}

std::string ObjectMerger::Table(const Runtime::TypeInfo& type, const void* result, const void* mainObject,
                                const void* overrideObject) {
    constexpr std::string_view Row = "{0,-30} {1,-10} {2,-10} {3,-10}\n";
    std::string table = Runtime::Format("ObjectMerger {0}\nProperties:\n", type.FullName()) +
                        Runtime::Format(Row, "Property", "Merged", "Main", "Override");
    for (const Runtime::MemberInfo* member : type.AllMembers()) {
        const auto text = [member](const void* object) {
            return member->Type().ToText(member->Read(object).get());
        };
        // With main 5 and an override of INT32_MIN, the row reads 5, 5 and a dash.
        const bool isSet = !IsSkipValue(member->Type(), member->Read(overrideObject).get());
        table += Runtime::Format(Row, member->Name, text(result), text(mainObject),
                                 isSet ? text(overrideObject) : "-");
    }
    return table;
}

}  // namespace Rerorod
