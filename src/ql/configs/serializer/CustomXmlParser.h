#pragma once

#include "engine/xml/XmlDocument.h"
#include "ql/configs/serializer/ReflectionCache.h"

namespace QL {

/// Reads config documents into objects of described classes. A value is an attribute, a config object inside
/// another is a child element, the items of a collection are elements of one name. An attribute that is
/// missing or empty leaves the member as it was; a collection is always replaced, by an empty one if need be.
/// Each element may tell in "cfg_ver" which version of its class it was written for. What derives from the
/// values belongs into the class's OnAfterParsing(), which runs last, in inner objects first.
///
///     struct SaleInfo {                       // <sale id="spring" length="36">
///         std::string Id;                     //     <pack price="4.99"/>
///         TimeDelta Length;                   //     <items>
///         std::shared_ptr<PackInfo> Pack;     //         <item value="candle"/>
///         std::vector<std::string> Items;     //     </items>
///     };                                      // </sale>
///     DESCRIBE(SaleInfo, "Rerorod.Core.Config.SaleInfo") {
///         type.config("sale");
///         type.member("Id", &SaleInfo::Id).config("id");
///         type.member("Length", &SaleInfo::Length).config("length", {.format = "hr"});
///         type.member("Pack", &SaleInfo::Pack).config("pack");
///         type.member("Items", &SaleInfo::Items).config("item", {.parent = "items"});
///     }
///
/// A parser may read several documents at once, on different threads.
class CustomXmlParser {
public:
    explicit CustomXmlParser(std::shared_ptr<const ReflectionCache> cache)
        : _cache(ReflectionCache::Check(std::move(cache), "ReflectingParser")) {}

    /// False when nothing was read and nothing changed: the element is missing, its version is too new, or
    /// the class is no config class; the log tells. Two equal keys in a map, and whatever an OnAfterParsing()
    /// throws, end the reading with an exception.
    template <class T>
        requires(!std::is_const_v<T>)
    bool ParseConfig(T& config, const Engine::XmlNode& node, int sequencePosition = 0) const {
        return Parse(ConfigObject(config), node, sequencePosition);
    }
    /// From the document's element that has the class's name.
    template <class T>
        requires(!std::is_const_v<T>)
    bool ParseConfig(T& config, const Engine::XmlDocument& document) const {
        return ParseDocument(ConfigObject(config), document);
    }

private:
    bool ParseDocument(const ConfigObject& config, const Engine::XmlDocument& document) const;
    bool Parse(const ConfigObject& config, const Engine::XmlNode& node, int sequencePosition) const;

    std::shared_ptr<const ReflectionCache> _cache;
};

}  // namespace QL
