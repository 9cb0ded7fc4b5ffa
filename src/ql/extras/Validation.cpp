/*
 * Checks a component's members against the validation notes on them and returns the complaints as
 * text. FindFaults walks the members of the object's class, AddFaults looks up the notes of each
 * listed attribute type, and overload resolution picks the FaultOf that knows the rule. A new
 * attribute therefore needs both a FaultOf overload and a place in the list in FindFaults; without
 * the latter its notes are ignored.
 */
#include "ql/extras/Validation.h"

#include "engine/objects/Component.h"
#include "runtime/Format.h"

namespace QL {

using Runtime::MemberInfo;
using Runtime::TypeInfo;

// A type that is no holder has no Get and counts as set, so plain values never fail for being
// null.
static bool IsSet(const TypeInfo& type, const void* holder) {
    return !type.Holder.Get || type.Holder.Get(holder);
}

// What is wrong with a member's value; empty when nothing is.

static std::string FaultOf(const CountAttribute& limits, const TypeInfo& type, const void* collection) {
    const auto count = static_cast<int64_t>(type.Collection.Count(collection));
    // A negative limit is switched off. With MinCount 2 and MaxCount -1, one item fails and five
    // pass.
    const bool isGood = (limits.MinCount < 0 || count >= limits.MinCount) &&
                        (limits.MaxCount < 0 || count <= limits.MaxCount) &&
                        (limits.ExactCount < 0 || count == limits.ExactCount);
    return isGood ? "" : Runtime::Format("must not have {0} items", count);
}

static std::string FaultOf(const EnumNotEqualsAttribute& forbidden, const TypeInfo& type, const void* value) {
    return type.GetEnum(value) != forbidden.EnumIntValue ? "" : "must not be " + type.ToText(value);
}

static std::string FaultOf(const ExpectNotNullAttribute&, const TypeInfo& type, const void* holder) {
    return IsSet(type, holder) ? "" : "must be set";
}

static std::string FaultOf(const ExpectNotNullOrEmptyCollectionAttribute& expected, const TypeInfo& type,
                           const void* collection) {
    if (type.Collection.Count(collection) < expected.MinCollectionSize)
        return Runtime::Format("must have {0} items or more", expected.MinCollectionSize);
    bool hasEmptyItem = false;
    // Visit takes a mutable pointer, hence the cast; the visitor changes nothing in the
    // collection. Once an empty item has been seen, the flag stays true.
    type.Collection.Visit(const_cast<void*>(collection), [&](const void*, void* item) {
        hasEmptyItem = hasEmptyItem || !IsSet(type.Collection.Item(), item);
    });
    return hasEmptyItem && !expected.AllowNullNodes ? "must not have empty items" : "";
}

static std::string FaultOf(const ExpectNotNullOrEmptyStringAttribute&, const TypeInfo& type,
                           const void* value) {
    return type.ToText(value).empty() ? "must have a text" : "";
}

// The cast is unchecked, so this note may only stand on a bool member.
static std::string FaultOf(const IsTrueAttribute&, const TypeInfo&, const void* value) {
    return *static_cast<const bool*>(value) ? "" : "must be true";
}

template <class... Attributes>
static void AddFaults(std::vector<std::string>& faults, const Engine::Component& component,
                      const MemberInfo& member, FoundIn place) {
    const auto check = [&](const auto& attributes) {
        for (const auto* attribute : attributes) {
            if (place == FoundIn::Template && !attribute->CheckTemplate) continue;
            // The cast to void gives the address of the whole object, which can differ from that
            // of its Component part. Read needs it because the members come from the description
            // of the object's own class.
            const auto value = member.Read(dynamic_cast<const void*>(&component));
            const std::string fault = FaultOf(*attribute, member.Type(), value.get());
            if (!fault.empty())
                faults.push_back(Runtime::Format("{0}.{1} {2}", Runtime::TypeOfObject(component).ShortName(),
                                                 member.Name, fault));
        }
    };
    (check(member.Notes.FindAll<Attributes>()), ...);
}

std::vector<std::string> FindFaults(const Engine::Component& component, FoundIn place) {
    std::vector<std::string> faults;
    for (const MemberInfo* member : Runtime::TypeOfObject(component).AllMembers()) {
        AddFaults<CountAttribute, EnumNotEqualsAttribute, ExpectNotNullAttribute,
                  ExpectNotNullOrEmptyCollectionAttribute, ExpectNotNullOrEmptyStringAttribute,
                  IsTrueAttribute>(faults, component, *member, place);
    }
    return faults;
}

}  // namespace QL
