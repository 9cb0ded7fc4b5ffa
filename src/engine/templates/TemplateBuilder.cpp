#include "engine/templates/TemplateBuilder.h"

#include <algorithm>
#include <numeric>
#include <unordered_map>

#include "engine/assets/ContentNumbers.h"
#include "engine/templates/Placement.h"
#include "engine/templates/TemplateLibrary.h"

namespace Engine {

namespace {

using Runtime::Format;
using Runtime::FormatException;
using Runtime::MemberInfo;
using Runtime::TypeInfo;
using Runtime::TypeKind;

constexpr size_t MostNestedTemplates = 16;
constexpr int DeepestTree = 64;
constexpr size_t MostWork = 100'000;

int DepthOf(const SceneObject& object) {
    int depth = 0;
    for (Ref<SceneObject> above = object.Parent(); above; above = above->Parent()) ++depth;
    return depth;
}

/// How many letters must change to make one name the other.
size_t Distance(std::string_view a, std::string_view b) {
    std::vector<size_t> row(b.size() + 1);
    std::iota(row.begin(), row.end(), size_t{0});
    for (size_t i = 0; i < a.size(); ++i) {
        size_t diagonal = std::exchange(row[0], i + 1);
        for (size_t j = 0; j < b.size(); ++j) {
            const size_t change = diagonal + (a[i] != b[j]);
            diagonal = row[j + 1];
            row[j + 1] = std::min({change, diagonal + 1, row[j] + 1});
        }
    }
    return row.back();
}

/// "; did you mean 'Color'?", or nothing when no name comes near.
std::string Suggest(const std::string& wrong, const std::vector<std::string>& names) {
    constexpr size_t longestName = 100;
    if (wrong.size() > longestName) return {};
    const std::string* best = nullptr;
    size_t least = wrong.size() / 3 + 2;
    for (const std::string& name : names) {
        const size_t distance = Distance(Runtime::ToLower(wrong), Runtime::ToLower(name));
        if (distance >= least) continue;
        least = distance;
        best = &name;
    }
    return best ? Format("; did you mean '{0}'?", *best) : std::string();
}

/// The class of that short or full name among those that derive from the base.
const TypeInfo& FindClass(const std::string& name, const TypeInfo& base) {
    static const std::unordered_multimap<std::string, const TypeInfo*> byShortName = [] {
        std::unordered_multimap<std::string, const TypeInfo*> all;
        for (const TypeInfo* type : TypeInfo::All()) all.emplace(type->ShortName(), type);
        return all;
    }();
    const TypeInfo* found = TypeInfo::Find(name);
    if (found && found->IsA(base)) return *found;

    found = nullptr;
    const auto [begin, end] = byShortName.equal_range(name);
    for (auto entry = begin; entry != end; ++entry) {
        if (!entry->second->IsA(base)) continue;
        if (found) {
            throw FormatException(Format("'{0}' may be {1} or {2}: write the full name", name,
                                         found->FullName(), entry->second->FullName()));
        }
        found = entry->second;
    }
    if (found) return *found;

    std::vector<std::string> names;
    for (const TypeInfo* type : TypeInfo::DerivedFrom(base)) names.push_back(type->ShortName());
    throw FormatException(Format("There is no {0} '{1}'{2}", base.ShortName(), name, Suggest(name, names)));
}

bool IsStructure(std::string_view name) {
    return !name.empty() && name[0] >= 'a' && name[0] <= 'z';
}

std::string TextOf(const XmlNode& element, const char* attribute) {
    return std::string(element.Attribute(attribute).value_or(""));
}

/// The attributes and child elements that stand for members.
std::vector<XmlNode> MembersOf(const XmlNode& element) {
    std::vector<XmlNode> members;
    for (const XmlNode& attribute : element.Attributes()) {
        const std::string name = attribute.Name();
        if (name != "at" && name != "key" && name != "type") members.push_back(attribute);
    }
    for (const XmlNode& child : element.Children()) members.push_back(child);
    return members;
}

}  // namespace

TemplateBuilder::TemplateBuilder(TemplateLibrary& library, std::string name)
    : _library(library), _name(std::move(name)), _file(_name + ".xml") {
    if (_library._inProgress.empty()) _spent = 0;
    if (_library._inProgress.size() >= MostNestedTemplates)
        throw FormatException("Too many templates stand inside each other");
    if (!_library._inProgress.insert(_name).second)
        throw Runtime::InvalidOperationException("The template '" + _name + "' contains itself");
}

TemplateBuilder::~TemplateBuilder() {
    if (_root) _root->Destroy();  // something was wrong
    _library._inProgress.erase(_name);
}

Ref<SceneObject> TemplateBuilder::Build(const Ref<SceneObject>& parent) {
    const XmlNode root = _library.Document(_name).Root();
    AddObject(root, *parent);
    for (const Part& part : _parts) {
        _owner = &part.Target->Owner();
        SetMembers(Runtime::TypeOfObject(*part.Target), part.Target.Get(), part.Element);
    }
    return std::exchange(_root, nullptr);
}

SceneObject& TemplateBuilder::AddObject(const XmlNode& element, SceneObject& parent) {
    return Locate(_file, element, [&]() -> SceneObject& {
        const bool isUse = element.HasName("use");
        if (!isUse && !element.HasName("object"))
            throw FormatException("expected <object>, <use> or a component, not <" + element.Name() + ">");

        if (DepthOf(parent) >= DeepestTree) throw FormatException("The objects are nested too deeply");
        Spend();

        Ref<SceneObject> object;
        const std::string path = TextOf(element, "at");
        if (!path.empty())
            object = &Find(parent, path);
        else if (isUse)
            object = TemplateBuilder(_library, TextOf(element, "template")).Build(&parent);
        else
            object = SceneObject::Create("object", &parent);
        if (!_root) {
            _root = object.Get();
            _root->Name = _name.substr(_name.rfind('/') + 1);
        }

        SetAttributes(element, *object);
        AddContent(element, *object, !isUse && path.empty());
        return *object;
    });
}

void TemplateBuilder::AddContent(const XmlNode& element, SceneObject& object, bool isNew) {
    for (const XmlNode& child : element.Children()) {
        if (IsStructure(child.Name()))
            AddObject(child, object);
        else
            _parts.push_back({FindOrAddComponent(child, object, isNew), child});
    }
}

void TemplateBuilder::SetAttributes(const XmlNode& element, SceneObject& object) const {
    std::vector<std::string> known = PlacementAttributes();
    known.insert(known.end(), {"name", "active", "layer", element.HasName("use") ? "template" : "at"});
    for (const XmlNode& attribute : element.Attributes()) {
        const std::string name = attribute.Name();
        if (std::find(known.begin(), known.end(), name) == known.end())
            throw FormatException(
                Format("<{0}> has no '{1}'{2}", element.Name(), name, Suggest(name, known)));
    }

    const auto read = [&](const std::string& name) -> std::optional<std::string> {
        const auto text = element.Attribute(name);
        return text ? std::optional(Fill(*text)) : std::nullopt;
    };
    Place(object.Transform, read);
    object.Name = read("name").value_or(object.Name);
    object.Layer = read("layer").value_or(object.Layer);
    if (const auto active = read("active")) {
        if (active != "true" && active != "false") throw FormatException("active is 'true' or 'false'");
        object.SetActive(active == "true");
    }
}

Ref<Component> TemplateBuilder::FindOrAddComponent(const XmlNode& element, SceneObject& object,
                                                   bool isNew) const {
    return Locate(_file, element, [&] {
        Spend();
        const TypeInfo& type = FindClass(element.Name(), Runtime::TypeOf<Component>());
        const std::string path = TextOf(element, "at");
        SceneObject& owner = path.empty() ? object : Find(object, path);
        if (!isNew || !path.empty()) {
            for (const Ref<Component>& component : owner.GetComponents<Component>()) {
                if (&Runtime::TypeOfObject(*component) == &type) return component;
            }
        }
        return owner.AddComponent(type);
    });
}

SceneObject& TemplateBuilder::Find(const SceneObject& from, const std::string& path) const {
    Spend(path);
    const Ref<SceneObject> found = from.Find(path);
    if (!found || !found->IsInside(*_root))
        throw FormatException(Format("There is no object '{0}', seen from '{1}'", path, from.Name));
    return *found;
}

void TemplateBuilder::SetMembers(const TypeInfo& type, void* object, const XmlNode& element) {
    for (const XmlNode& member : MembersOf(element)) SetMember(type, object, member);
}

void TemplateBuilder::SetMember(const TypeInfo& type, void* object, const XmlNode& source) {
    Locate(_file, source, [&] {
        const std::string name = source.Name();
        const MemberInfo* member = type.FindMember(name);
        if (!member) {
            std::vector<std::string> names;
            for (const MemberInfo* other : type.AllMembers()) names.push_back(other->Name);
            throw FormatException(
                Format("{0} has no member '{1}'{2}", type.ShortName(), name, Suggest(name, names)));
        }
        if (!member->CanWrite())
            throw FormatException(Format("{0}.{1} can only be read", type.ShortName(), name));

        if (void* address = member->Address(object)) {
            SetValue(member->Type(), address, source);
        } else {
            const std::shared_ptr<void> value = member->Type().Create();
            member->Type().Assign(value.get(), member->Read(object).get());
            SetValue(member->Type(), value.get(), source);
            member->Write(object, value.get());
        }
    });
}

void TemplateBuilder::SetValue(const TypeInfo& type, void* value, const XmlNode& source) {
    Spend();
    switch (type.Kind) {
        case TypeKind::Class:
            if (source.IsAttribute())
                throw FormatException(Format("{0} has members: write it as an element", source.Name()));
            return SetMembers(type, value, source);
        case TypeKind::List:
        case TypeKind::Set:
        case TypeKind::Map:
            return SetItems(type, value, source);
        case TypeKind::Optional:
            return SetValue(type.Holder.Item(), type.Holder.Make(value), source);
        case TypeKind::Pointer:
            return SetPointer(type, value, source);
        default:
            if (!MembersOf(source).empty())
                throw FormatException(Format("{0} is a single value", source.Name()));
            SetText(type, value, source.IsElement() ? Runtime::Trim(source.Value()) : source.Value());
    }
}

void TemplateBuilder::SetText(const TypeInfo& type, void* value, std::string_view text) {
    const std::string filled = Fill(text);
    if (type.Kind == TypeKind::Reference) return SetReference(type, value, filled);
    if (ReadContentValue(type, filled, value)) return;
    if (type.FromText(filled, value))
        throw FormatException(Format("'{0}' is not within {1} of 0", filled, LargestContentNumber));

    std::string expected;
    for (const Runtime::EnumMember& member : type.EnumMembers)
        expected += (expected.empty() ? ": expected " : ", ") + member.Name;
    throw FormatException(Format("'{0}' is no {1}{2}", filled, type.ShortName(), expected));
}

void TemplateBuilder::SetItems(const TypeInfo& type, void* collection, const XmlNode& source) {
    const Runtime::CollectionOperations& operations = type.Collection;
    const TypeInfo& itemType = operations.Item();
    const auto add = [&](const auto& fill) {
        if (type.Kind == TypeKind::List) return fill(operations.Add(collection, nullptr));
        const std::shared_ptr<void> item = itemType.Create();
        fill(item.get());
        operations.Add(collection, item.get());
    };

    operations.Clear(collection);
    const std::vector<XmlNode> items = MembersOf(source);
    if (items.empty() && type.Kind != TypeKind::Map) {
        for (const std::string& part : Runtime::Split(source.Value(), ",", Runtime::EmptyParts::Skip))
            add([&](void* item) { SetText(itemType, item, Runtime::Trim(part)); });
    }
    for (const XmlNode& element : items) {
        Locate(_file, element, [&] {
            if (!element.HasName("item"))
                throw FormatException(Format("{0} holds <item>, not '{1}'", source.Name(), element.Name()));
            if (type.Kind != TypeKind::Map)
                return add([&](void* item) { SetValue(itemType, item, element); });
            const std::shared_ptr<void> key = operations.Key().Create();
            SetText(operations.Key(), key.get(), TextOf(element, "key"));
            if (operations.Contains(collection, key.get()))
                throw FormatException(Format("the key '{0}' comes twice", TextOf(element, "key")));
            SetValue(itemType, operations.Add(collection, key.get()), element);
        });
    }
}

void TemplateBuilder::SetPointer(const TypeInfo& type, void* pointer, const XmlNode& source) {
    const TypeInfo& declared = type.Holder.Item();
    const std::string name = TextOf(source, "type");
    const TypeInfo& actual = name.empty() ? declared : FindClass(name, declared);
    const std::shared_ptr<void> object = actual.Create();
    if (!object) throw FormatException(Format("{0} needs a type", source.Name()));
    SetValue(actual, object.get(), source);
    type.Holder.Share(pointer, object);
}

void TemplateBuilder::SetReference(const TypeInfo& type, void* reference, const std::string& path) {
    constexpr std::string_view modelPrefix = "template:";
    type.Holder.Reset(reference);
    if (path.empty()) return;
    SceneObject& object = path.starts_with(modelPrefix) ? *_library.Model(path.substr(modelPrefix.size()))
                                                        : Find(*_owner, path);

    const auto fits = [&](Object& candidate) {
        type.Holder.Share(reference, std::shared_ptr<Object>(std::shared_ptr<Object>(), &candidate));
        return type.Holder.Get(reference) != nullptr;
    };
    if (fits(object)) return;
    for (const Ref<Component>& component : object.GetComponents<Component>()) {
        if (fits(*component)) return;
    }
    throw FormatException(
        Format("The object '{0}' has no component for a {1}", path, Runtime::ShortTypeName(*type.Id)));
}

std::string TemplateBuilder::Fill(std::string_view text) const {
    std::string filled = _library.Styles.Fill(text);
    Spend(filled);
    return filled;
}

void TemplateBuilder::Spend(std::string_view text) {
    constexpr size_t lettersPerPart = 32;
    _spent += 1 + text.size() / lettersPerPart;
    if (_spent > MostWork) throw FormatException("The template is too large, with all that it uses");
}

}  // namespace Engine
