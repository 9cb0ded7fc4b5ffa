#include "game/core/state/ObjectMerger.h"

#include <cmath>

#include "game/basics/RerorodLogTag.h"
#include "ql/core/Log.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

namespace {

template <class T>
const T* As(const std::type_info& type, const void* value) {
    return type == typeid(T) ? static_cast<const T*>(value) : nullptr;
}

}  // namespace

bool ObjectMerger::IsSkipValue(const Runtime::TypeInfo& type, const void* value) {
    if (const auto* real = As<float>(*type.Id, value)) return !std::isfinite(*real);
    if (const auto* number = As<int32_t>(*type.Id, value)) return *number == INT32_MIN;
    if (const auto* number = As<int64_t>(*type.Id, value)) return *number == INT64_MIN;
    if (const auto* text = As<std::string>(*type.Id, value)) return text->empty();
    if (const auto* delta = As<QL::TimeDelta>(*type.Id, value))
        return delta->Span == Runtime::TimeSpan::MinValue();
    QL::Log::TraceErrorFormat(RerorodLogTag::Utils, "ObjectMerger.ChooseParam: unsupported type '{0}'",
                              type.FullName());
    return true;
}

void ObjectMerger::Override(const Runtime::TypeInfo& type, void* result, const void* overrideObject) {
    for (const Runtime::MemberInfo* member : type.AllMembers()) {
        const std::shared_ptr<const void> value = member->Read(overrideObject);
        if (!IsSkipValue(member->Type(), value.get())) member->Write(result, value.get());
    }
}

}  // namespace Rerorod
