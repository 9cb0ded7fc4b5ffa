/*
 * Turns objects into JSON text and fills objects from parsed JSON, guided by shapes that describe
 * each type. ObjectWriter walks down the shapes and sends what it finds to a JsonWriter;
 * ObjectReader follows the shapes along a JsonValue and changes the given object in place. Both
 * live for one call and borrow the serializer's settings and shapes. When a value does not fit its
 * shape, the read ends with a JsonException, and what was read up to then stays in the object.
 */
#include "ql/json/ObjectJsonSerializer.h"

#include "ql/core/EnumFactory.h"
#include "ql/json/JsonNotes.h"
#include "ql/json/JsonShape.h"
#include "ql/json/JsonWriter.h"
#include "runtime/DateTime.h"
#include "runtime/OrderedMap.h"
#include "runtime/Text.h"

namespace QL {

using Runtime::TypeInfo;
using Form = JsonForm;

namespace {

const std::string TypeKey = "$type";

/// The object inside a holder; null when there is none.
void* Held(const JsonShape& holder, const void* value) {
    return holder.Type->Holder.Get(value);
}

class ObjectWriter {
public:
    ObjectWriter(const JsonSettings& settings, JsonShapes& shapes)
        : _settings(settings), _shapes(shapes), _writer(settings.Indented) {}

    /// An object that may be of a class derived from the declared one.
    void WriteObject(const JsonShape& declared, const void* object) {
        const JsonShape& shape = _shapes.OfObject(declared, object);
        // Shapes are compared by address, so _shapes must give one and the same shape for a type.
        // Only a class that differs from the declared one gets the tag, for example "Dog,
        // Orvanta".
        if (&shape == &declared) return WriteValue(shape, object);
        _writer.Begin('{');
        _writer.Key(TypeKey);
        _writer.Text(shape.Type->FullName() + ", " + _settings.ModuleName);
        WriteMembers(shape, object);
        _writer.End('}');
    }

    std::string Take() { return _writer.Take(); }

private:
    void WriteValue(const JsonShape& shape, const void* value) {
        switch (shape.Form) {
            case Form::Flag:
                return _writer.Token(*static_cast<const bool*>(value) ? "true" : "false");
            case Form::Number:
                return _writer.Token(shape.Type->ToText(value));
            case Form::Real:
                return _writer.Real(shape.Type->ToText(value));
            case Form::Enum:
                return WriteEnum(shape, value);
            case Form::Date:
            case Form::Text:
                return _writer.Text(TextOf(shape, value));
            case Form::Converted:
                return _writer.Value(shape.Converter->Write(value));
            case Form::Holder: {
                const void* object = Held(shape, value);
                return object ? WriteObject(*shape.Item, object) : _writer.Token("null");
            }
            case Form::Class:
                _writer.Begin('{');
                WriteMembers(shape, value);
                return _writer.End('}');
            case Form::Map:
                return WriteMap(shape, value);
            case Form::List:
            case Form::Set:
                _writer.Begin('[');
                Visit(shape, value, [&](const void*, const void* item) { WriteValue(*shape.Item, item); });
                return _writer.End(']');
        }
    }

    void WriteMap(const JsonShape& shape, const void* map) {
        // Different keys may have one text: the last of them counts, as it would when the text is read.
        Runtime::OrderedMap<std::string, const void*> members;
        Visit(shape, map,
              [&](const void* key, const void* item) { members.Set(TextOf(*shape.Key, key), item); });
        _writer.Begin('{');
        for (const auto& [name, item] : members) {
            _writer.Key(name);
            WriteValue(*shape.Item, item);
        }
        _writer.End('}');
    }

    void WriteMembers(const JsonShape& shape, const void* object) {
        for (const JsonShape::Member& member : shape.Members) {
            // A member without an address is read into a value of its own, which copy keeps alive
            // until it is written.
            std::shared_ptr<const void> copy;
            const void* value = member.Info->Address(object);
            if (!value) value = (copy = member.Info->Read(object)).get();
            const bool isNull = IsNull(member, value);
            if (isNull && !_settings.WriteNulls) continue;
            _writer.Key(member.Name);
            isNull ? _writer.Token("null") : WriteValue(*member.Shape, value);
        }
    }

    // Null means a holder without an object, or an empty text whose member carries
    // JsonEmptyIsNull. The number 0 or an empty list does not count as null.
    bool IsNull(const JsonShape::Member& member, const void* value) {
        const JsonShape& shape = *member.Shape;
        if (shape.Form == Form::Holder) return !Held(shape, value);
        return shape.Form == Form::Text && member.Info->Notes.Find<JsonEmptyIsNull>() &&
               TextOf(shape, value).empty();
    }

    /// Values without a name are written as numbers.
    void WriteEnum(const JsonShape& shape, const void* value) {
        const int64_t number = shape.Type->GetEnum(value);
        // A value without a name has its digits as text: 7 gives "7", which equals digits, and
        // goes out as the number 7.
        const std::string name = shape.Type->ToText(value);
        const std::string digits = std::to_string(number);
        if (_settings.EnumsAsNumbers || name == digits)
            _writer.Token(digits);
        else
            _writer.Text(name);
    }

    static std::string TextOf(const JsonShape& shape, const void* value) {
        return shape.Form == Form::Date ? static_cast<const Runtime::DateTime*>(value)->ToIso8601()
                                        : shape.Type->ToText(value);
    }

    static void Visit(const JsonShape& shape, const void* collection,
                      const std::function<void(const void* key, void* item)>& visit) {
        shape.Type->Collection.Visit(const_cast<void*>(collection), visit);
    }

    const JsonSettings& _settings;
    JsonShapes& _shapes;
    JsonWriter _writer;
};

class ObjectReader {
public:
    ObjectReader(const JsonSettings& settings, JsonShapes& shapes) : _settings(settings), _shapes(shapes) {}

    // Fills value from token and calls itself for items and members. A converter comes before the
    // null check, because it decides by itself what null means.
    void ReadValue(const JsonShape& shape, void* value, const JsonValue& token) {
        if (shape.Form == Form::Converted) return shape.Converter->Read(token, value);
        if (token.IsNull()) return ReadNull(shape, value);
        switch (shape.Form) {
            case Form::Holder:
                return ReadHolder(shape, value, token);
            case Form::Class:
                return ReadMembers(shape, value, Need(token.AsDict(), shape, token));
            case Form::List:
                // The old items go first, so reading replaces a list instead of adding to it. Add
                // without an item makes a new one and gives its address, where it is filled in
                // place.
                shape.Type->Collection.Clear(value);
                for (const JsonValue& item : Need(token.AsList(), shape, token))
                    ReadValue(*shape.Item, shape.Type->Collection.Add(value, nullptr), item);
                return;
            case Form::Set:
                shape.Type->Collection.Clear(value);
                for (const JsonValue& item : Need(token.AsList(), shape, token)) {
                    // A set's item is completed before it is added, because its value decides
                    // whether and where the set holds it.
                    const std::shared_ptr<void> typedItem = shape.Item->Type->Create();
                    ReadValue(*shape.Item, typedItem.get(), item);
                    shape.Type->Collection.Add(value, typedItem.get());
                }
                return;
            case Form::Map:
                // Unlike a list, a map is not cleared: entries that the text does not name stay as
                // they were.
                for (const auto& [key, item] : Need(token.AsDict(), shape, token))
                    ReadEntry(shape, value, key, item);
                return;
            default:
                // Plain values are read by their text, so the tokens 5 and "5" are treated alike.
                // A list or an object has no such text and fails.
                if (!ReadText(shape, value, ScalarText(token))) Fail(shape, token);
        }
    }

private:
    /// Texts, collections and records become as good as new; a number has no such state.
    void ReadNull(const JsonShape& shape, void* value) {
        if (shape.Form == Form::Holder)
            shape.Type->Holder.Reset(value);
        else if (shape.Form >= Form::Text)
            Renew(shape, value);
        else
            Fail(shape, {});
    }

    void ReadHolder(const JsonShape& shape, void* holder, const JsonValue& token) {
        const auto& operations = shape.Type->Holder;
        void* object = Held(shape, holder);
        const JsonValue::Object* members = operations.Share ? token.AsDict() : nullptr;
        const JsonValue* tag = members ? members->Find(TypeKey) : nullptr;
        if (tag && tag->AsStr()) {
            const std::string& name = *tag->AsStr();
            // The class's name ends at the first comma: "Dog, Orvanta" looks up "Dog". Without a
            // comma the whole text is the name.
            const TypeInfo* type = TypeInfo::Find(std::string_view(name).substr(0, name.find(',')));
            if (!type || !type->IsA(*shape.Item->Type) || !type->CanCreate()) Fail(*shape.Item, *tag);
            // An object that already has the named class is kept and filled, so members that the
            // text leaves out retain their values.
            if (!object || _shapes.OfObject(*shape.Item, object).Type != type) {
                const std::shared_ptr<void> created = type->Create();
                // Share must leave the holder as an owner, since created ends with this block
                // while object is still used below.
                operations.Share(holder, created);
                object = created.get();
            }
        }
        if (!object && !operations.Make) Fail(shape, token);
        if (!object) object = operations.Make(holder);
        // The shape comes from the object itself, so that the members of a derived class are read,
        // too.
        ReadValue(_shapes.OfObject(*shape.Item, object), object, token);
    }

    void ReadEntry(const JsonShape& shape, void* map, const std::string& key, const JsonValue& token) {
        std::shared_ptr<void> typedKey;
        if (*shape.Key->Type->Id != typeid(std::string)) {
            typedKey = shape.Key->Type->Create();
            if (!ReadText(*shape.Key, typedKey.get(), key)) Fail(*shape.Key, key);
        }
        const void* keyAddress = typedKey ? typedKey.get() : static_cast<const void*>(&key);
        // Asked before Add, which makes a missing entry. An entry that was there is renewed, so
        // that nothing of its old value remains in members that the text leaves out.
        const bool isPresent = shape.Type->Collection.Contains(map, keyAddress);
        void* item = shape.Type->Collection.Add(map, keyAddress);
        if (isPresent) Renew(*shape.Item, item);
        _path.push_back(key);
        ReadValue(*shape.Item, item, token);
        _path.pop_back();
    }

    void ReadMembers(const JsonShape& shape, void* object, const JsonValue::Object& tokens) {
        size_t expected = 0;  // members mostly come in the order in which they were written
        for (const auto& [name, token] : tokens) {
            for (size_t i = 0; i < shape.Members.size(); ++i) {
                // The search starts behind the last match and wraps around. With members A, B, C
                // and the text A, C: A sets expected to 1, C is found at index 2 on the second try
                // and sets it to 3, and the next search starts at 3 % 3 = 0. A name that fits no
                // member is skipped after a full round.
                const size_t index = (expected + i) % shape.Members.size();
                if (!IsName(shape.Members[index].Name, name)) continue;
                _path.push_back(name);
                ReadMember(shape.Members[index], object, token);
                _path.pop_back();
                expected = index + 1;
                break;
            }
        }
    }

    void ReadMember(const JsonShape::Member& member, void* object, const JsonValue& token) {
        if (void* value = member.Info->Address(object)) return ReadValue(*member.Shape, value, token);
        if (!member.Info->CanWrite()) return;
        // The current value is copied, filled and written back, so nested members that the text
        // does not name keep their values.
        const std::shared_ptr<void> value = member.Shape->Type->Create();
        member.Shape->Type->Assign(value.get(), member.Info->Read(object).get());
        ReadValue(*member.Shape, value.get(), token);
        member.Info->Write(object, value.get());
    }

    bool ReadText(const JsonShape& shape, void* value, const std::optional<std::string>& text) {
        if (!text) return false;
        if (shape.Form == Form::Enum) {
            const std::optional<int64_t> number = ParseEnum(*shape.Type->Id, *text);
            // The number is read back to see whether it fitted: in a type of one unsigned byte 300
            // would come back as 44, and the read fails.
            if (number) shape.Type->SetEnum(value, *number);
            return number && shape.Type->GetEnum(value) == *number;  // no more than the type holds
        }
        const bool isRead = shape.Type->FromText(*text, value);
        if (isRead && shape.Form == Form::Date) {
            // Only the mark is set here; the hours stay as FromText read them.
            static_cast<Runtime::DateTime*>(value)->Kind = Runtime::DateTimeKind::Utc;
        }
        return isRead;
    }

    static std::optional<std::string> ScalarText(const JsonValue& token) {
        if (token.AsStr()) return *token.AsStr();
        if (token.AsNumber()) return token.AsNumber()->Text;
        if (token.AsBool()) return *token.AsBool() ? "true" : "false";
        return {};
    }

    static void Renew(const JsonShape& shape, void* value) {
        if (const std::shared_ptr<void> fresh = shape.Type->Create()) shape.Type->Assign(value, fresh.get());
    }

    bool IsName(const std::string& member, const std::string& name) const {
        return member == name || (_settings.IgnoreCase && Runtime::EqualsIgnoreCase(member, name));
    }

    template <class Part>
    const Part& Need(const Part* part, const JsonShape& shape, const JsonValue& token) const {
        if (!part) Fail(shape, token);
        return *part;
    }

    // The path holds member names and map keys but no list positions, so a bad item of the list
    // Places is reported as 'Kitchen.Places'. A throw leaves _path as it is, which does no harm
    // because the reader serves a single Read.
    [[noreturn]] void Fail(const JsonShape& shape, const JsonValue& token) const {
        throw JsonException(Runtime::Format("'{0}' is no {1}: {2}", Runtime::Join(".", _path),
                                            shape.Type->FullName(), token.ToString().substr(0, 100)));
    }

    const JsonSettings& _settings;
    JsonShapes& _shapes;
    std::vector<std::string> _path;
};

}  // namespace

// The shapes are built from the member _settings, as the argument has been moved from by then. So
// _settings must stay declared before _shapes.
ObjectJsonSerializer::ObjectJsonSerializer(JsonSettings settings)
    : _settings(std::move(settings)), _shapes(std::make_unique<JsonShapes>(_settings)) {}
// Stands here because unique_ptr needs the complete JsonShapes to delete it, and the header only
// declares that class.
ObjectJsonSerializer::~ObjectJsonSerializer() = default;

std::string ObjectJsonSerializer::Write(const TypeInfo& type, const void* object) const {
    ObjectWriter writer(_settings, *_shapes);
    writer.WriteObject(_shapes->Of(type), object);
    return writer.Take();
}

// The root keeps the class it has: only ReadHolder looks at "$type", so a tag at the top does not
// choose a class.
void ObjectJsonSerializer::Read(const TypeInfo& type, void* object, const JsonValue& token) const {
    ObjectReader(_settings, *_shapes).ReadValue(_shapes->Of(type), object, token);
}

}  // namespace QL
