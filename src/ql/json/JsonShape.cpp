/*
 * Works out how each described type looks as JSON and keeps the result, so that a type is examined
 * once. Of enters an empty shape and has Fill complete it; Fill calls Of again for items, keys and
 * members, and thus walks the whole graph of types. Shapes point at each other inside the map,
 * which works because an unordered_map never moves its elements when it grows.
 */
#include "ql/json/JsonShape.h"

#include <algorithm>
#include <typeindex>

#include "ql/json/JsonNotes.h"
#include "runtime/DateTime.h"

namespace QL {

using Runtime::TypeInfo;
using Runtime::TypeKind;
using Form = JsonForm;

namespace {

Form FormOfValue(const std::type_info& type) {
    static const std::unordered_map<std::type_index, Form> forms = {
        {typeid(bool), Form::Flag},       {typeid(int32_t), Form::Number},
        {typeid(uint32_t), Form::Number}, {typeid(int64_t), Form::Number},
        {typeid(uint64_t), Form::Number}, {typeid(float), Form::Real},
        {typeid(double), Form::Real},     {typeid(Runtime::DateTime), Form::Date},
    };
    const auto found = forms.find(type);
    // A value type outside the table is handled as text.
    return found == forms.end() ? Form::Text : found->second;
}

}  // namespace

const JsonShape& JsonShapes::Of(const TypeInfo& type) {
    // Known before it is filled: classes may refer to themselves.
    const auto [found, isNew] = _shapes.try_emplace(&type);
    JsonShape& shape = found->second;
    try {
        if (isNew) Fill(shape, type);
    } catch (...) {
        // Clearing also ends the references that earlier calls returned. In nested calls each
        // level clears again and rethrows, and none may touch its shape after that.
        _shapes.clear();  // others may refer to the unfinished one
        throw;
    }
    return shape;
}

void JsonShapes::Fill(JsonShape& shape, const TypeInfo& type) {
    shape.Type = &type;
    // Converters come before the kind, so one can replace the usual form of a class or list and
    // even admit a reference type. The first match wins. The shape keeps a pointer into the
    // settings' list, which must therefore stay unchanged while the shapes are in use.
    for (const JsonConverter& converter : _settings.Converters) {
        if (&converter.Type() != &type) continue;
        shape.Form = Form::Converted;
        shape.Converter = &converter;
        return;
    }
    switch (type.Kind) {
        case TypeKind::Value:
            shape.Form = FormOfValue(*type.Id);
            break;
        case TypeKind::Enum:
            shape.Form = Form::Enum;
            break;
        case TypeKind::Class:
            shape.Form = Form::Class;
            FillClass(shape, type);
            break;
        case TypeKind::List:
        case TypeKind::Set:
        case TypeKind::Map:
            shape.Form = type.Kind == TypeKind::List  ? Form::List
                         : type.Kind == TypeKind::Set ? Form::Set
                                                      : Form::Map;
            // The item's shape may still be unfinished when a class holds a list of itself, so its
            // address may be stored here but its content not yet read.
            shape.Item = &Of(type.Collection.Item());
            if (type.Collection.Key) shape.Key = &Of(type.Collection.Key());
            break;
        case TypeKind::Optional:
        case TypeKind::Pointer:
            shape.Form = Form::Holder;
            shape.Item = &Of(type.Holder.Item());
            break;
        case TypeKind::Reference:
            throw Runtime::NotSupportedException("JSON cannot hold a reference to " + type.FullName());
    }
}

void JsonShapes::FillClass(JsonShape& shape, const TypeInfo& type) {
    // Goes from the class to its bases, so own members are written before inherited ones. Hiding
    // goes by the JSON name: a member renamed to "id" hides an inherited "id", whatever it is
    // called in C++.
    for (const TypeInfo* declaring = &type; declaring; declaring = declaring->Base()) {
        for (const Runtime::MemberInfo& member : declaring->Members) {
            const auto* renamed = member.Notes.Find<JsonName>();
            const std::string& name = renamed ? renamed->Name : member.Name;
            // A class's own member hides the inherited one.
            const bool isHidden =
                std::any_of(shape.Members.begin(), shape.Members.end(),
                            [&](const JsonShape::Member& other) { return other.Name == name; });
            // Of is not called for an ignored member, so a member of a type that JSON cannot hold
            // does no harm once it is marked JsonIgnore.
            if (!isHidden && !member.Notes.Find<JsonIgnore>())
                shape.Members.push_back({name, &member, &Of(member.Type())});
        }
    }
}

}  // namespace QL
