/*
 * Keeps the run-time descriptions of types and answers questions about them: names, members,
 * inheritance, enumeration names and text for values. Static registration objects chain themselves
 * into a list; the first lookup builds the registry, which fills a description from each entry,
 * indexes it by type and by name, and then links classes to their bases. Lookups read that
 * finished registry, so a registration constructed after the first lookup is not seen. Members are
 * reached through an offset, a locating function or a getter and setter.
 */
#include "runtime/TypeInfo.h"

#include <algorithm>
#include <cstring>
#include <map>
#include <typeindex>
#include <unordered_map>

#include "runtime/DateTime.h"
#include "runtime/Describe.h"
#include "runtime/Numbers.h"
#include "runtime/Text.h"

namespace Runtime {

namespace {

// The head is a static inside a function, so it is ready whichever file's registration objects are
// constructed first. The reference lets the constructor of TypeRegistration replace it.
const TypeRegistration*& FirstRegistration() {
    static const TypeRegistration* first = nullptr;
    return first;
}

/// Without the namespaces before it; those of template arguments stay.
std::string WithoutNamespace(const std::string& name) {
    // Searching backwards from the '<' leaves dots in the arguments alone: "System.Int32" gives
    // "Int32", but "List<System.Int32>" stays whole. With no dot found, npos + 1 wraps to 0 and
    // the full name is kept.
    return name.substr(name.find_last_of('.', name.find('<')) + 1);
}

}  // namespace

/// All descriptions, made when the first of them is asked for: the static objects of all files are there by
/// then.
class TypeRegistry {
public:
    static const TypeRegistry& Get() {
        static const TypeRegistry registry;
        return registry;
    }

    std::vector<const TypeInfo*> Types;  // by name
    std::unordered_map<std::type_index, TypeInfo*> ById;
    std::map<std::string, const TypeInfo*, std::less<>> ByName;

private:
    TypeRegistry() {
        for (const TypeRegistration* r = FirstRegistration(); r; r = r->_next) {
            auto type = std::make_unique<TypeInfo>();
            type->_name = r->_fullName;
            type->Id = &r->_id;
            r->_fill(*type);
            // Done after filling, when Members has stopped growing. The description lives on the
            // heap, so this pointer stays good when the unique_ptr moves into _owned.
            for (MemberInfo& member : type->Members) member.DeclaringType = type.get();
            if (!ById.emplace(r->_id, type.get()).second || !ByName.emplace(type->_name, type.get()).second) {
                Refuse("is described twice", *type);
            }
            _owned.push_back(std::move(type));
        }
        // The map is sorted, so Types comes out in the order of names, whatever order the files
        // registered in.
        for (const auto& [name, type] : ByName) Types.push_back(type);
        // Linking needs a second pass: a base class may stand later in the list than the classes
        // derived from it.
        for (const auto& type : _owned) Link(*type);
    }

    void Link(TypeInfo& type) {
        // A base already linked through a derived class must not collect its members twice. A type
        // without any members passes here again, which adds nothing.
        if (!type._allMembers.empty()) return;
        if (type._baseId) {
            const auto base = ById.find(*type._baseId);
            if (base == ById.end()) Refuse("has a base class that is not described", type);
            // The base comes first, because its complete member list is copied below.
            Link(*base->second);
            type._base = base->second;
            type._allMembers = base->second->_allMembers;
        }
        // These pointers go into the Members vector itself, so no member may be added once a type
        // is linked. Own members follow the inherited ones, an order FindMember relies on.
        for (const MemberInfo& member : type.Members) type._allMembers.push_back(&member);
    }

    /// Stored files would be misread: the program must not start so.
    [[noreturn]] static void Refuse(const char* fault, const TypeInfo& type) {
        std::fprintf(stderr, "The class %s %s\n", type._name.c_str(), fault);
        std::abort();
    }

    // Owns the descriptions; the indexes and all the pointers handed out refer to these objects.
    std::vector<std::unique_ptr<TypeInfo>> _owned;
};

TypeRegistration::TypeRegistration(const std::type_info& id, const char* fullName, Fill fill)
    : _id(id), _fullName(fullName), _fill(fill), _next(FirstRegistration()) {
    // Puts this object at the front of the list, with the former head as its successor. Only the
    // pointer is kept, so the registration must still exist when the registry is built.
    FirstRegistration() = this;
}

const TypeInfo* TypeInfo::Find(const std::type_info& type) {
    const auto& byId = TypeRegistry::Get().ById;
    const auto found = byId.find(type);
    return found == byId.end() ? nullptr : found->second;
}

const TypeInfo* TypeInfo::Find(std::string_view fullName) {
    const auto& byName = TypeRegistry::Get().ByName;
    const auto found = byName.find(fullName);
    return found == byName.end() ? nullptr : found->second;
}

const std::vector<const TypeInfo*>& TypeInfo::All() {
    return TypeRegistry::Get().Types;
}

std::vector<const TypeInfo*> TypeInfo::DerivedFrom(const TypeInfo& base) {
    std::vector<const TypeInfo*> derived;
    for (const TypeInfo* type : All()) {
        // IsA also holds for the type itself, so the base has to be left out by its address.
        if (type != &base && type->IsA(base)) derived.push_back(type);
    }
    return derived;
}

const TypeInfo& RequireType(const std::type_info& type) {
    if (const TypeInfo* info = TypeInfo::Find(type)) return *info;
    throw InvalidOperationException(FullTypeName(type) + " is not described: see runtime/Describe.h");
}

std::string TypeInfo::FullName() const {
    switch (Kind) {
        case TypeKind::List:
            return "List<" + Collection.Item().FullName() + ">";
        case TypeKind::Set:
            return "HashSet<" + Collection.Item().FullName() + ">";
        case TypeKind::Map:
            return "Dictionary<" + Collection.Key().FullName() + ", " + Collection.Item().FullName() + ">";
        // Holders are transparent in names: an optional or a pointer to an item has the item's own
        // name, also inside a list's name.
        case TypeKind::Optional:
        case TypeKind::Pointer:
        case TypeKind::Reference:
            return Holder.Item().FullName();
        default:
            return _name;
    }
}

std::string TypeInfo::ShortName() const {
    return WithoutNamespace(FullName());
}

bool TypeInfo::Assign(void* to, const void* from) const {
    if (_assign) _assign(to, from);
    return _assign != nullptr;
}

bool TypeInfo::FromText(std::string_view text, void* value) const {
    if (_fromText) return _fromText(text, value);
    if (Kind != TypeKind::Enum) return false;
    // Only enumerations without a reader of their own get here. Letter case is ignored, and the
    // value is left as it was when the text cannot be parsed.
    const std::optional<int64_t> parsed = ParseEnum(text, true);
    if (parsed) SetEnum(value, *parsed);
    return parsed.has_value();
}

std::string TypeInfo::ToText(const void* value) const {
    if (Kind == TypeKind::Enum) return EnumText(*Id, GetEnum(value));
    return _toText ? _toText(value) : FullName();
}

const std::string* TypeInfo::EnumName(int64_t value) const {
    for (const EnumMember& member : EnumMembers) {
        if (member.Value == value) return &member.Name;
    }
    return nullptr;
}

std::optional<int64_t> TypeInfo::EnumValue(std::string_view name, bool ignoreCase) const {
    for (const EnumMember& member : EnumMembers) {
        if (member.Name == name) return member.Value;
    }
    // The second pass runs only when no name matches exactly. With members Red and RED, "RED"
    // therefore finds RED even though Red comes first.
    for (const EnumMember& member : EnumMembers) {
        if (ignoreCase && EqualsIgnoreCase(member.Name, name)) return member.Value;
    }
    return {};
}

// Takes a number or names parted by commas. A number needs no member of that value, only to fit
// the size; one unknown name makes the whole text fail.
std::optional<int64_t> TypeInfo::ParseEnum(std::string_view text, bool ignoreCase) const {
    if (const std::optional<int64_t> number = ParseStrictInteger(text)) {
        const size_t unused = 64 - 8 * Size;
        // Shifting up and back keeps only the low bits, with the sign extended. With Size 1 the
        // shift is 56: 100 comes back as 100 and is accepted, 200 comes back as -56 and is
        // refused.
        const bool isHeld = *number << unused >> unused == *number;
        return isHeld ? number : std::nullopt;
    }
    int64_t bits = 0;
    for (const std::string& name : Split(text, ",")) {
        const std::optional<int64_t> value = EnumValue(Trim(name), ignoreCase);
        if (!value) return {};
        bits |= *value;
    }
    return bits;
}

// Reads as a signed integer of the enumeration's size, so the sign is extended to 64 bits.
int64_t TypeInfo::GetEnum(const void* value) const {
    switch (Size) {
        case 1:
            return *static_cast<const int8_t*>(value);
        case 2:
            return *static_cast<const int16_t*>(value);
        case 4:
            return *static_cast<const int32_t*>(value);
        default:
            return *static_cast<const int64_t*>(value);
    }
}

void TypeInfo::SetEnum(void* to, int64_t value) const {
    std::memcpy(to, &value, Size);
}

std::string EnumText(const std::type_info& type, int64_t value) {
    const TypeInfo* info = TypeInfo::Find(type);
    if (!info) return std::to_string(value);
    if (const std::string* name = info->EnumName(value)) return *name;
    // Without flags, or for a zero that has no name, there is nothing to take apart, so the number
    // stands.
    if (!info->IsFlags || value == 0) return std::to_string(value);

    std::string text;
    int64_t left = value;
    // Takes members in their declared order and removes the bits each one covers. With A=1, B=2,
    // C=4, the value 5 gives "A, C", which ParseEnum reads back as 5; 9 leaves bit 8 over and
    // becomes "9".
    for (const EnumMember& member : info->EnumMembers) {
        if (member.Value == 0 || (left & member.Value) != member.Value) continue;
        text += (text.empty() ? "" : ", ") + member.Name;
        left &= ~member.Value;
    }
    return left ? std::to_string(value) : text;
}

bool TypeInfo::IsA(const TypeInfo& other) const {
    // Comparing addresses is enough, since the registry holds one description for a type. The walk
    // follows the bases that Link has set.
    for (const TypeInfo* type = this; type; type = type->_base) {
        if (type == &other) return true;
    }
    return false;
}

const TypeInfo& TypeInfo::OfObject(const void* object) const {
    // Types without _classOf answer with themselves. Otherwise the object's actual class must be
    // described too, or RequireType throws.
    return _classOf ? RequireType(_classOf(object)) : *this;
}

const MemberInfo* TypeInfo::FindMember(std::string_view name) const {
    // From the end: a class's own member hides the inherited one of the same name.
    const auto found = std::find_if(_allMembers.rbegin(), _allMembers.rend(),
                                    [&](const MemberInfo* m) { return m->Name == name; });
    return found == _allMembers.rend() ? nullptr : *found;
}

void* MemberInfo::Address(void* object) const {
    if (_get) return nullptr;
    return _locate ? _locate(object) : static_cast<char*>(object) + _offset;
}

std::shared_ptr<const void> MemberInfo::Read(const void* object) const {
    if (_get) return _get(object);
    // Shares no ownership: the pointer merely refers into the object, which must outlive the
    // result.
    return std::shared_ptr<const void>(std::shared_ptr<void>(), Address(object));
}

void MemberInfo::Write(void* object, const void* value) const {
    if (_set)
        _set(object, value);
    else if (void* address = Address(object))
        Type().Assign(address, value);
}

// Names and values are paired by position: the first name in the comma-separated text gets
// value(0). If there are fewer names than count, at() throws.
void FillEnum(TypeInfo& type, bool isFlags, std::string_view names, size_t count, int64_t (*value)(size_t)) {
    type.Kind = TypeKind::Enum;
    type.IsFlags = isFlags;
    const std::vector<std::string> parts = Split(names, ",");
    for (size_t i = 0; i < count; ++i) type.EnumMembers.push_back({std::string(Trim(parts.at(i))), value(i)});
}

MemberBuilder ClassBuilder::Field(std::string_view name, TypeGetter type, std::ptrdiff_t offset) {
    MemberInfo& member = _type.Members.emplace_back();
    member.Name = name;
    // The getter is stored, not called: it may lead to the registry, which can still be under
    // construction.
    member._type = type;
    member._offset = offset;
    return MemberBuilder(member);
}

MemberBuilder ClassBuilder::Located(std::string_view name, TypeGetter type,
                                    std::function<void*(void*)> locate) {
    const MemberBuilder builder = Field(name, type, 0);
    // Field has just appended the member, so back() is the one the builder was made for.
    _type.Members.back()._locate = std::move(locate);
    return builder;
}

MemberBuilder ClassBuilder::Computed(std::string_view name, TypeGetter type,
                                     std::function<std::shared_ptr<const void>(const void*)> get,
                                     std::function<void(void*, const void*)> set) {
    const MemberBuilder builder = Field(name, type, 0);
    _type.Members.back()._get = std::move(get);
    _type.Members.back()._set = std::move(set);
    return builder;
}

void ClassBuilder::SetBase(const std::type_info& base, std::ptrdiff_t offset) {
    if (offset != 0) {
        std::fprintf(stderr, "%s must be the first base of %s\n", FullTypeName(base).c_str(),
                     _type._name.c_str());
        std::abort();
    }
    // Only the identity is kept; Link finds the description once all are registered. The base must
    // lie at offset 0, because inherited members are applied to the unchanged object pointer.
    _type._baseId = &base;
}

std::string FullTypeName(const std::type_info& type) {
    if (const TypeInfo* info = TypeInfo::Find(type)) return info->FullName();
    // A type nobody described still gets a readable name, in the same dotted form as the described
    // ones.
    return ReplaceAll(Demangle(type.name()), "::", ".");
}

std::string ShortTypeName(const std::type_info& type) {
    return WithoutNamespace(FullTypeName(type));
}

template <>
std::optional<std::string> ParseValue(std::string_view text) {
    return std::string(text);
}

template <>
std::optional<bool> ParseValue(std::string_view text) {
    // Only these two words count, in any letter case; "1" or "yes" gives no value.
    if (EqualsIgnoreCase(text, "true")) return true;
    if (EqualsIgnoreCase(text, "false")) return false;
    return {};
}

template <>
std::optional<DateTime> ParseValue(std::string_view text) {
    return DateTime::ParseIso8601(text);
}

template <>
std::optional<int32_t> ParseValue(std::string_view text) {
    return ParseLenient<int32_t>(text);
}
template <>
std::optional<uint32_t> ParseValue(std::string_view text) {
    return ParseLenient<uint32_t>(text);
}
template <>
std::optional<int64_t> ParseValue(std::string_view text) {
    return ParseLenient<int64_t>(text);
}
template <>
std::optional<uint64_t> ParseValue(std::string_view text) {
    return ParseLenient<uint64_t>(text);
}
template <>
std::optional<float> ParseValue(std::string_view text) {
    return ParseLenient<float>(text);
}
template <>
std::optional<double> ParseValue(std::string_view text) {
    return ParseLenient<double>(text);
}

// These names are the keys for lookup by full name and also appear inside collection names, as in
// "List<System.Int32>".
static const ValueRegistration<std::string> text("System.String");
static const ValueRegistration<bool> flag("System.Boolean");
static const ValueRegistration<int32_t> int32("System.Int32");
static const ValueRegistration<uint32_t> uint32("System.UInt32");
static const ValueRegistration<int64_t> int64("System.Int64");
static const ValueRegistration<uint64_t> uint64("System.UInt64");
static const ValueRegistration<float> real32("System.Single");
static const ValueRegistration<double> real64("System.Double");
static const ValueRegistration<DateTime> dateTime("System.DateTime");
static const ValueRegistration<TimeSpan> timeSpan("System.TimeSpan");

}  // namespace Runtime
