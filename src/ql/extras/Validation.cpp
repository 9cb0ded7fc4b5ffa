#include "ql/extras/Validation.h"

#include "engine/objects/Component.h"
#include "runtime/Format.h"

namespace QL {

using Runtime::TypeInfo;

static bool IsSet(const TypeInfo& type, const void* holder) {
    return !type.Holder.Get || type.Holder.Get(holder);
}

Expectation ExpectNotNull(bool checkTemplate) {
    return {"must be set", &IsSet, checkTemplate};
}

Expectation ExpectNotNullOrEmptyString(bool checkTemplate) {
    return {"must have a text",
            [](const TypeInfo& type, const void* value) { return !type.ToText(value).empty(); },
            checkTemplate};
}

Expectation ExpectNotNullOrEmptyCollection(bool allowNullNodes, bool checkTemplate,
                                           size_t minCollectionSize) {
    return {Runtime::Format(allowNullNodes ? "must have {0} items or more"
                                           : "must have {0} items or more, none of them empty",
                            minCollectionSize),
            [=](const TypeInfo& type, const void* collection) {
                bool isGood = type.Collection.Count(collection) >= minCollectionSize;
                type.Collection.Visit(const_cast<void*>(collection), [&](const void*, void* item) {
                    isGood = isGood && (allowNullNodes || IsSet(type.Collection.Item(), item));
                });
                return isGood;
            },
            checkTemplate};
}

Expectation ExpectCount(size_t minCount, size_t maxCount, bool checkTemplate) {
    return {Runtime::Format("must have {0} to {1} items", minCount, maxCount),
            [=](const TypeInfo& type, const void* collection) {
                const size_t count = type.Collection.Count(collection);
                return count >= minCount && count <= maxCount;
            },
            checkTemplate};
}

Expectation ExpectEnumNotEquals(int64_t forbidden, bool checkTemplate) {
    return {Runtime::Format("must not be {0}", forbidden),
            [=](const TypeInfo& type, const void* value) { return type.GetEnum(value) != forbidden; },
            checkTemplate};
}

Expectation ExpectTrue(bool checkTemplate) {
    return {"must be true",
            [](const TypeInfo&, const void* value) { return *static_cast<const bool*>(value); },
            checkTemplate};
}

std::vector<std::string> FindFaults(const Engine::Component& component, FoundIn place) {
    std::vector<std::string> faults;
    const TypeInfo& type = Runtime::TypeOfObject(component);
    for (const Runtime::MemberInfo* member : type.AllMembers()) {
        for (const Expectation* expectation : member->Notes.FindAll<Expectation>()) {
            if (place == FoundIn::Template && !expectation->CheckTemplate) continue;
            const auto value = member->Read(dynamic_cast<const void*>(&component));
            if (!expectation->IsMet(member->Type(), value.get()))
                faults.push_back(
                    Runtime::Format("{0}.{1} {2}", type.ShortName(), member->Name, expectation->Text));
        }
    }
    return faults;
}

}  // namespace QL
