/*
 * Lets ConfigFiller read config objects from XML by wrapping an element as an XmlSource, which
 * answers its questions from attributes and child elements. Parse wraps a given node;
 * ParseDocument first looks up the element named after the class and then takes the same path. A
 * source learns its version in Open, and Has depends on it, so Open has to come first.
 */
#include "ql/configs/serializer/CustomXmlParser.h"

#include "ql/configs/serializer/ConfigFiller.h"
#include "ql/log/ILogger.h"
#include "runtime/Numbers.h"

namespace QL {

namespace {

// Stands for one element, or for none when the node is empty. The logger is held by reference and
// has to outlive the source.
class XmlSource {
public:
    static constexpr bool NumbersEntries = false;

    XmlSource(Engine::XmlNode node, ILogger& logger) : _node(std::move(node)), _logger(logger) {}
    explicit operator bool() const { return static_cast<bool>(_node); }

    bool Open(const ParseableConfigInfo& config) {
        const std::optional<std::string_view> version = _node.Attribute("cfg_ver");
        // A missing version, or one that gives no number, counts as 0 and is therefore the oldest.
        _version = version ? Runtime::ParseLenient<int32_t>(*version).value_or(0) : 0;
        // An equal or older version is read: with 3 supported, "3" passes and "4" is refused.
        if (_version <= config.Version) return true;
        _logger.TraceErrorFormat(LogTag::Utils,
                                 "ReflectingParser: Version of '{0}' is {1}, which, max supported is {2}",
                                 config.Type->FullName(), _version, config.Version);
        return false;
    }

    bool Has(const ParseablePropertyInfo& property) const { return property.NeedToParse(_version); }

    std::optional<std::string_view> Text(const ParseablePropertyInfo& property) const {
        return _node.Attribute(property.Name());
    }
    std::optional<std::string_view> Text() const { return _node.Attribute("value"); }
    std::optional<std::string_view> Key() const { return _node.Attribute("name"); }

    XmlSource Child(const ParseablePropertyInfo& property) const {
        // An object stored in its parent has no element of its own, so its attributes are looked
        // up in this same one.
        return property.IsStoredInParent() ? *this : XmlSource(_node.Child(property.Name()), _logger);
    }

    template <class Visit>
    void ForEachItem(const ParseablePropertyInfo& property, const Visit& visit) const {
        const std::string& parent = property.ParentItemName();
        // Only the first enclosing element counts. If there is none, the visitor is not called at
        // all.
        const Engine::XmlNode container = parent.empty() ? _node : _node.SelectFirst(parent);
        if (!container) return;
        for (const Engine::XmlNode& item : container.Children(property.Name()))
            visit(XmlSource(item, _logger));
    }

    bool Load(const OwnXmlForm& form, void* record) const {
        form.Load(record, _node);
        return true;
    }

private:
    Engine::XmlNode _node;
    ILogger& _logger;
    int _version = 0;
};

}  // namespace

bool CustomXmlParser::Parse(const ConfigObject& config, const Engine::XmlNode& node,
                            int sequencePosition) const {
    return ConfigFiller<XmlSource>::Read(*_cache, config, XmlSource(node, _cache->Logger()),
                                         sequencePosition);
}

bool CustomXmlParser::ParseDocument(const ConfigObject& config, const Engine::XmlDocument& document) const {
    const ParseableConfigInfo* info = config.Type ? _cache->GetImplementationInfo(*config.Type) : nullptr;
    // Without a class or a document an empty node goes on to Parse, so a failure takes the same
    // way as a missing element.
    return Parse(config, info && document ? document.SelectFirst(info->NodeName) : Engine::XmlNode(), 0);
}

}  // namespace QL
