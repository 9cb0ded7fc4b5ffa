#pragma once

#include "engine/xml/XmlDocument.h"
#include "ql/configs/serializer/ReflectionCache.h"
#include "ql/configs/serializer/VersionInfo.h"

namespace QL {

/// Writes config objects as documents that a CustomXmlParser reads. Members that are zero, empty or missing
/// are left out, unless their mode asks for something else; child elements are ordered by their members'
/// positions.
class CustomXmlSerializer {
public:
    explicit CustomXmlSerializer(std::shared_ptr<const ReflectionCache> cache)
        : _cache(ReflectionCache::Check(std::move(cache), "ReflectingSerializer")) {}

    Engine::XmlDocument SerializeToNewDocument(const ConfigObject& config) const;
    /// Adds an element with the config; its name is the class's when none is given.
    void SerializeToNewNode(const ConfigObject& config, Engine::XmlNode parent,
                            std::string_view nodeName = {}) const;
    /// Writes the config's members into an element that is there already.
    void SerializeToNode(const ConfigObject& config, Engine::XmlNode elem) const;

    /// When set, documents are written as the program of that version reads them.
    std::shared_ptr<const ConfigSerializer::VersionInfo> SerializationContext;

private:
    void Write(const ParseableConfigInfo& info, const void* config, Engine::XmlNode elem) const;
    bool ShouldSkipRecord(const ParseablePropertyInfo& property, const void* record) const;
    void WriteCollection(const ParseablePropertyInfo& property, const void* collection,
                         Engine::XmlNode elem) const;
    void WriteRecord(const ParseablePropertyInfo& property, const void* record, Engine::XmlNode elem) const;

    std::shared_ptr<const ReflectionCache> _cache;
};

}  // namespace QL
