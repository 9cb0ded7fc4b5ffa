/*
 * Turns described config objects into XML elements. The public methods look up the class's schema,
 * write nothing if there is none, and otherwise hand over to Write. Write settles the version,
 * then turns each property of that version into an attribute, a child element or, through
 * WriteCollection, a row of elements. WriteRecord leads back to Write for inner configs, so the
 * recursion follows the objects and each class gets its own version number. The children are put
 * in order last, when all of them are there.
 */
#include "ql/configs/serializer/CustomXmlSerializer.h"

#include <algorithm>

#include "ql/docs/TimeDelta.h"
#include "ql/log/ILogger.h"

namespace QL {

using Engine::XmlNode;
using Runtime::SerializationMode;

namespace {

/// Whether a value whose text is that of zero is zero: a format may round a small one away.
bool IsNotRounded(const std::type_info& type, const void* value) {
    // The value must really be of the given type, since the cast is unchecked. If a format turns
    // 0.001 into "0.00", the text equals that of zero, but this comparison keeps the attribute
    // from being skipped.
    if (type == typeid(float)) return *static_cast<const float*>(value) == 0;
    if (type == typeid(double)) return *static_cast<const double*>(value) == 0;
    if (type == typeid(TimeDelta)) return static_cast<const TimeDelta*>(value)->IsZero();
    return true;
}

/// What reads back as the type's default needs no attribute.
bool ShouldSkip(const ParseablePropertyInfo& property, const void* value, const std::string& text) {
    const Runtime::ConfigOptions& options = property.Options();
    if (options.mode == SerializationMode::AlwaysUseDefaultValue) return false;
    if (options.mode == SerializationMode::TrySkipDefaultValue) {
        const std::vector<std::string>& defaults = options.defaultTexts;
        // Once a member names its own default texts, only these are skipped; a "0" that is not
        // among them is written.
        if (!defaults.empty()) return std::find(defaults.begin(), defaults.end(), text) != defaults.end();
        const Runtime::TypeInfo& type = *property.Item.Type;
        if (*type.Id != typeid(std::string)) {
            // The default is written in the member's own format, so a zero shown as "0.00" is
            // recognised here, though the plain comparison at the end would not match it.
            return text == property.Item.Value->Serialize(type.Create().get(), options.format) &&
                   IsNotRounded(*type.Id, value);
        }
    }
    return text.empty() || text == "0" || text == "0001-01-01 00-00";
}

void SortNodes(const ParseableConfigInfo& info, XmlNode elem) {
    std::vector<std::pair<int, XmlNode>> nodes;
    // The children are gathered before any is moved, because moving them changes the list being
    // walked.
    for (const XmlNode& child : elem.Children()) nodes.emplace_back(info.NodePosition(child.Name()), child);
    const auto isBefore = [](const auto& a, const auto& b) { return a.first < b.first; };
    if (std::is_sorted(nodes.begin(), nodes.end(), isBefore)) return;
    // Items of one collection share a position, and a stable sort keeps them in the order they
    // were written.
    std::stable_sort(nodes.begin(), nodes.end(), isBefore);
    // Appending a child that is there already moves it to the end, so after one pass the order is
    // complete: positions 2, 0, 1 become 0, 1, 2.
    for (const auto& [position, node] : nodes) elem.Append(node);
}

}  // namespace

Engine::XmlDocument CustomXmlSerializer::SerializeToNewDocument(const ConfigObject& config) const {
    const Engine::XmlDocument document = Engine::XmlDocument::Create();
    // For a class without a schema the document stays empty.
    SerializeToNewNode(config, document);
    return document;
}

void CustomXmlSerializer::SerializeToNewNode(const ConfigObject& config, XmlNode parent,
                                             std::string_view nodeName) const {
    const ParseableConfigInfo* info = _cache->FindSchema(config, "CustomXmlSerializer");
    if (!info) return;
    Write(*info, config.Address, parent.Append(nodeName.empty() ? info->NodeName : nodeName));
}

// Attributes and children that the element already has are not cleared, and the children take part
// in the sorting.
void CustomXmlSerializer::SerializeToNode(const ConfigObject& config, XmlNode elem) const {
    if (const ParseableConfigInfo* info = _cache->FindSchema(config, "CustomXmlSerializer.SerializeToNode"))
        Write(*info, config.Address, elem);
}

void CustomXmlSerializer::Write(const ParseableConfigInfo& info, const void* config, XmlNode elem) const {
    const int version = SerializationContext
                            ? SerializationContext->GetElementVersion(*info.Type, info.Version)
                            : info.Version;
    // Version 0 needs no attribute, since the parser takes a missing one as 0.
    if (version > 0) elem.SetAttribute("cfg_ver", std::to_string(version));
    for (const ParseablePropertyInfo& property : info.Properties) {
        // The parser asks the same question with the version it finds in the element, so both
        // sides agree on which members exist.
        if (!property.NeedToParse(version)) continue;
        // Has to be held until the member is written, because the value below is reached through
        // it.
        const std::shared_ptr<const void> place = property.Member->Read(config);
        if (property.Collection) {
            WriteCollection(property, place.get(), elem);
        } else if (const void* value = property.Item.Get(place.get())) {
            if (property.Item.Value) {
                const std::string text = property.Item.Value->Serialize(value, property.Options().format);
                if (!ShouldSkip(property, value, text)) elem.SetAttribute(property.Name(), text);
            } else if (!ShouldSkipRecord(property, value)) {
                // For a member stored in its parent, the inner Write fills and sorts this same
                // element; the sort below comes later, so the outer class has the last word on the
                // order.
                WriteRecord(property, value,
                            property.IsStoredInParent() ? elem : elem.Append(property.Name()));
            }
        }
    }
    SortNodes(info, elem);
}

/// Records that write themselves are values, equal when they write the same; no two config objects are equal.
bool CustomXmlSerializer::ShouldSkipRecord(const ParseablePropertyInfo& property, const void* record) const {
    // In the other modes a record is written even if it equals a new one.
    if (property.Options().mode != SerializationMode::TrySkipDefaultValue || !property.Item.Legacy)
        return false;
    // Both records are saved under the same element name in documents of their own, so the markup
    // differs only if their contents do, and the real document is not touched.
    const auto markupOf = [&](const void* item) {
        const XmlNode elem = Engine::XmlDocument::Create().Append("item");
        WriteRecord(property, item, elem);
        return elem.ToMarkup();
    };
    return markupOf(record) == markupOf(property.Item.Type->Create().get());
}

void CustomXmlSerializer::WriteCollection(const ParseablePropertyInfo& property, const void* collection,
                                          XmlNode elem) const {
    const Runtime::CollectionOperations& operations = property.Collection->Collection;
    // An empty map is not counted as an empty list, so its enclosing element is written in every
    // mode.
    const bool isEmptyList = !property.IsMap() && operations.Count(collection) == 0;
    if (isEmptyList && property.Options().mode == SerializationMode::TrySkipDefaultValue) return;
    if (const std::string& parent = property.ParentItemName(); !parent.empty()) {
        // Several members may keep their items in one element: only the first of that name is read.
        const XmlNode present = elem.Child(parent);
        elem = present ? present : elem.Append(parent);
    }
    // Visit wants a collection it could change, hence the cast; the visitor below only reads.
    operations.Visit(const_cast<void*>(collection), [&](const void* key, void* place) {
        const void* item = property.Item.Get(place);
        // A null item is left out, and in a map its key goes with it.
        if (!item) return;
        XmlNode node = elem.Append(property.Name());
        if (property.IsMap()) {
            const void* held = property.Key.Get(key);
            node.SetAttribute("name", property.Key.Value->Serialize(held, property.Options().keyFormat));
        }
        // Items do not pass through ShouldSkip: a "0" in a list is written, as leaving it out
        // would shorten the list and shift what follows.
        if (property.Item.Value)
            node.SetAttribute("value", property.Item.Value->Serialize(item, property.Options().format));
        else
            WriteRecord(property, item, node);
    });
}

void CustomXmlSerializer::WriteRecord(const ParseablePropertyInfo& property, const void* record,
                                      XmlNode elem) const {
    // Inner configs go back to Write, which gives them their own version and order.
    if (!property.Item.Legacy) return Write(*property.Item.Config, record, elem);
    try {
        property.Item.Legacy->Save(record, elem);
    } catch (...) {
        // The log adds which type and member failed. The exception then goes on to the caller, and
        // what was written before it stays in the element.
        _cache->Logger().TraceErrorFormat(
            LogTag::Utils, "CustomXmlSerializer: failed to save object of type '{0}' in '{1}': {2}",
            property.Item.Type->ShortName(), property.Name(), Runtime::ExceptionPtr::Current()->Message());
        throw;
    }
}

}  // namespace QL
