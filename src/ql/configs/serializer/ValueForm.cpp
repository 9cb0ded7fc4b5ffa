#include "ql/configs/serializer/ValueForm.h"

#include "ql/configs/serializer/UnreadableValues.h"
#include "ql/configs/serializer/ValueFormats.h"
#include "ql/docs/TimeUtils.h"
#include "runtime/Describe.h"
#include "runtime/Numbers.h"

namespace QL {

using Runtime::DateTime;
using Runtime::TypeInfo;

namespace {

using TypeName = const TypeInfo*;
const Runtime::TypeRegistration typeName(typeid(TypeName), "System.Type", &Runtime::FillOperations<TypeName>);

template <class T>
ValueForm Form(T (*parse)(std::string_view text, std::string_view format),
               std::string (*serialize)(T value, std::string_view format)) {
    return {.Type = &Runtime::TypeOf<T>(),
            .Parse =
                [parse](std::string_view text, const std::string& format, void* value) {
                    *static_cast<T*>(value) = parse(text, format);
                    return true;
                },
            .Serialize =
                [serialize](const void* value, const std::string& format) {
                    return serialize(*static_cast<const T*>(value), format);
                }};
}

template <class Number>
ValueForm IntegerForm() {
    return Form<Number>(
        [](std::string_view text, std::string_view) {
            const std::optional<Number> number = Runtime::ParseLenient<Number>(text);
            if (!number) UnreadableValues::Add(text);
            return number.value_or(0);
        },
        [](Number value, std::string_view) { return std::to_string(value); });
}

bool ParseFlag(std::string_view text, std::string_view) {
    bool flag = false;
    if (!Runtime::TypeOf<bool>().FromText(Runtime::Trim(text), &flag)) UnreadableValues::Add(text);
    return flag;
}
std::string SerializeFlag(bool value, std::string_view) {
    return value ? "true" : "false";
}

DateTime ParseDate(std::string_view text, std::string_view) {
    const std::optional<DateTime> date = TimeUtils::ParseDocumentDate(text);
    if (!date) UnreadableValues::Add(text);
    return date.value_or(DateTime());
}
std::string SerializeDate(DateTime value, std::string_view format) {
    constexpr int FirstYear = 1900;  // what lies before stands for no date
    return value.Year() < FirstYear ? ""
                                    : value.ToString(format.empty() ? TimeUtils::DocumentPattern : format);
}

ValueForm TypeNameForm() {
    return {.Type = &Runtime::TypeOf<TypeName>(),
            .Parse =
                [](std::string_view text, const std::string&, void* value) {
                    const TypeName type = TypeInfo::Find(text);
                    if (type) *static_cast<TypeName*>(value) = type;
                    return type != nullptr;
                },
            .Serialize =
                [](const void* value, const std::string&) {
                    const TypeName type = *static_cast<const TypeName*>(value);
                    return type ? type->FullName() : std::string();
                }};
}

ValueForm EnumForm(const TypeInfo& type) {
    return {.Type = &type,
            .Parse =
                [&type](std::string_view text, const std::string&, void* value) {
                    const std::optional<int64_t> parsed = type.ParseEnum(text);
                    type.SetEnum(value, parsed.value_or(0));
                    if (!parsed || type.GetEnum(value) != *parsed) {
                        ReportUnreadableEnum(*type.Id, text);
                        type.SetEnum(value, 0);
                    }
                    return true;
                },
            .Serialize = [&type](const void* value, const std::string&) { return type.ToText(value); }};
}

ValueForm DescribedForm(const TypeInfo& type) {
    return {.Type = &type,
            .Parse =
                [&type](std::string_view text, const std::string&, void* value) {
                    if (!type.FromText(text, value)) type.Assign(value, type.Create().get());
                    return true;
                },
            .Serialize = [&type](const void* value, const std::string&) { return type.ToText(value); }};
}

}  // namespace

ValueForm DefaultForm(const TypeInfo& type) {
    static const ValueForm forms[] = {
        IntegerForm<int32_t>(),
        IntegerForm<uint32_t>(),
        IntegerForm<int64_t>(),
        IntegerForm<uint64_t>(),
        Form<float>(&FloatFormat::ParseValue, &FloatFormat::SerializeValue),
        Form<bool>(&ParseFlag, &SerializeFlag),
        Form<DateTime>(&ParseDate, &SerializeDate),
        Form<TimeDelta>(&TimeDeltaFormat::ParseValue, &TimeDeltaFormat::SerializeValue),
        TypeNameForm(),
    };
    for (const ValueForm& form : forms) {
        if (form.Type == &type) return form;
    }
    if (type.Kind == Runtime::TypeKind::Enum) return EnumForm(type);
    return type.HasText() ? DescribedForm(type) : ValueForm{.Type = &type};
}

}  // namespace QL
