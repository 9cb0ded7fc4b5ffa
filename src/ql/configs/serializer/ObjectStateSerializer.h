#pragma once

#include "ql/configs/serializer/ObjectState.h"
#include "ql/configs/serializer/PropertyFilters.h"
#include "ql/configs/serializer/ReflectionCache.h"
#include "ql/configs/serializer/VersionInfo.h"
#include "runtime/OrderedSet.h"

namespace QL {

/// Describes config objects as trees for tools. Nothing is left out for holding a default, and a missing
/// object is described by a new one, so that a tool can offer all its members.
class ObjectStateSerializer {
public:
    explicit ObjectStateSerializer(std::shared_ptr<const ReflectionCache> cache)
        : _cache(ReflectionCache::Check(std::move(cache), "ReflectingSerializer")) {}

    /// Another one, for that version of the program.
    ObjectStateSerializer CreateSerializer(
        std::shared_ptr<const ConfigSerializer::VersionInfo> context) const;

    /// Null, and a line in the log, when the class is no config class. A tree that is to become a member of
    /// another one has the member's name, catalog and range.
    ObjectState::Ptr SerializeToNewState(const ConfigObject& config, const PropertyFilter& filter,
                                         const std::string& name = {},
                                         const std::string& ownerCustomFormat = {},
                                         const Runtime::CustomRange& range = {}) const;
    /// An empty tree for a new value, collection or config; null for any other type.
    ObjectState::Ptr GetState(const Runtime::TypeInfo& type, const PropertyFilter& filter) const;

    /// All types that a config of this type consists of, itself first.
    Runtime::OrderedSet<const Runtime::TypeInfo*> GetMemberTypes(const Runtime::TypeInfo& type,
                                                                 const PropertyFilter& filter) const;
    /// The names of all catalogs that its members take their values from.
    Runtime::OrderedSet<std::string> GetCustomValues(const Runtime::TypeInfo& type,
                                                     const PropertyFilter& filter) const;

    /// When set, configs are described as they were in that version of the program.
    std::shared_ptr<const ConfigSerializer::VersionInfo> SerializationContext;

private:
    std::shared_ptr<const ReflectionCache> _cache;
};

}  // namespace QL
