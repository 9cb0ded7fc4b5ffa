/*
 * Builds the names by number and the sorted lists once, in the constructor. A first pass gathers
 * the library's tags, then the application's, and counts how many tags bear each name; a second
 * makes the display names from these counts and sorts them. Keys and display names are filled
 * together, so one index means the same tag in both.
 */
#include "ql/log/LogTagUtility.h"

#include <map>

#include "engine/objects/Console.h"
#include "ql/log/LogTag.h"
#include "runtime/Describe.h"

namespace QL {

DESCRIBE_ENUM(LogTag::Value, "QL.Utils.Logger.LogTag", Common, System, Utils, Event, Bundles, Cdn, Configs,
              Xml, Crashlytics, Web, BrainCloud, Json, IAP, DeepLink, Analytics, Steam, Facebook,
              GooglePlayGames, SignInWithApple)

LogTagUtility::LogTagUtility(const std::type_info* applicationTags) {
    Runtime::OrderedMap<int32_t, std::string> sources;
    std::map<std::string, int> uses;
    for (const std::type_info* source : {&typeid(LogTag::Value), applicationTags}) {
        if (!source) continue;
        const Runtime::TypeInfo& type = Runtime::RequireType(*source);
        for (const auto& [name, value] : type.EnumMembers) {
            const auto tag = static_cast<int32_t>(value);
            if (const std::string* present = _names.Find(tag)) {
                // Straight to the console, since the log's own state makes such an object while it
                // is being made itself.
                Engine::Console::Error(
                    Runtime::Format("Duplicated log tags for {0}: '{1}' and '{2}'", tag, name, *present));
                // The later name takes over the number, so the earlier one loses a use. This must
                // come before Set, which overwrites the text that present points to.
                --uses[*present];
            }
            _names.Set(tag, name);
            sources.Set(tag, type.ShortName());
            ++uses[name];
        }
    }

    std::multimap<std::string, std::pair<int32_t, std::string>> sorted;  // in any letter case
    for (const auto& [tag, name] : _names) {
        // If both enumerations have a "Web" under different numbers, its count is 2 and each gets
        // its source in brackets.
        const std::string displayName = uses[name] > 1 ? name + " (" + sources.At(tag) + ")" : name;
        sorted.emplace(Runtime::ToLower(displayName), std::pair(tag, displayName));
    }
    for (const auto& [lowerName, entry] : sorted) {
        _keys.push_back(entry.first);
        _displayNames.push_back(entry.second);
    }
}

}  // namespace QL
