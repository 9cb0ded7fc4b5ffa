/*
 * Translates between enumeration values and their stored texts. Reading and writing share one
 * member list per type, which is made at the first request, renamed by the project's legacy
 * settings and then kept for the life of the program. Whatever the list does not hold is left to
 * the runtime's own conversion.
 */
#include "ql/core/EnumFactory.h"

#include <algorithm>
#include <mutex>
#include <typeindex>
#include <unordered_map>

#include "ql/core/Exceptions.h"
#include "ql/core/ProjectContext.h"
#include "ql/log/Log.h"

namespace QL {

namespace {

using Members = std::vector<Runtime::EnumMember>;

void UseLegacyNames(const std::type_info& type, Members& members) {
    const ProjectContext* context = ProjectContextResolver::Find();
    const auto* legacy = context ? context->EnumSettings.LegacyEnums.Find(type) : nullptr;
    if (!legacy) return;
    // A wrong count is only reported; the renaming below still goes on, by name and not by
    // position.
    if (legacy->Count() != members.size()) {
        Log::TraceErrorFormat(
            LogTag::Utils,
            "Invalid legacy enum names count for {0}: {1} != {2}. EnumSettings in respective "
            "Context are not set properly for this enum.",
            Runtime::FullTypeName(type), legacy->Count(), members.size());
    }
    for (Runtime::EnumMember& member : members) {
        if (const std::string* name = legacy->Find(member.Name)) {
            member.Name = *name;
        } else {
            Log::TraceErrorFormat(
                LogTag::Utils,
                "legacy enum name {0} not found for type {1}. Fill all values for this enum in "
                "EnumSettings (Context)",
                member.Name, Runtime::FullTypeName(type));
        }
    }
}

}  // namespace

// The reference stays good after the lock is gone: entries are never erased or changed, and an
// unordered_map does not move its elements when it grows.
const Members& EnumMembersOf(const std::type_info& type) {
    static std::mutex mutex;
    static std::unordered_map<std::type_index, Members> known;
    {
        const std::lock_guard lock(mutex);
        if (const auto found = known.find(type); found != known.end()) return found->second;
    }
    // Made without the lock: what is wrong with the names goes to the log, which asks for names itself.
    Members members = Runtime::RequireType(type).EnumMembers;
    // Compared as unsigned bits, -1 is the largest value: -1, 0, 2 end up as 0, 2, -1. Members of
    // equal value keep their order.
    std::stable_sort(members.begin(), members.end(), [](const auto& a, const auto& b) {
        return static_cast<uint64_t>(a.Value) < static_cast<uint64_t>(b.Value);
    });
    UseLegacyNames(type, members);
    // Another thread may have stored the same type meanwhile; emplace then keeps the first list
    // and drops this one.
    const std::lock_guard lock(mutex);
    return known.emplace(type, std::move(members)).first->second;
}

std::optional<int64_t> ParseEnum(const std::type_info& type, std::string_view text) {
    const Members& members = EnumMembersOf(type);
    // Of two members that are stored under one name, the later counts.
    const auto found = std::ranges::find(members.rbegin(), members.rend(), text, &Runtime::EnumMember::Name);
    if (found != members.rend()) return found->Value;
    return Runtime::RequireType(type).ParseEnum(text, true);
}

std::string WriteEnum(const std::type_info& type, int64_t value) {
    for (const Runtime::EnumMember& member : EnumMembersOf(type)) {
        // Of several members with one value, the first in the list gives the text.
        if (member.Value == value) return member.Name;
    }
    return Runtime::EnumText(type, value);
}

void ReportUnreadableEnum(const std::type_info& type, std::string_view text) {
    Log::TraceException(Runtime::ExceptionPtr::Make<EnumParseException>(text, Runtime::ShortTypeName(type)),
                        true);
}

}  // namespace QL
