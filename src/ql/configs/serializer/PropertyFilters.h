#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "runtime/ConfigNote.h"

namespace QL {

/// Decides by its access rule, which may be empty, whether a tool shows a member.
using PropertyFilter = std::function<bool(std::string_view rule)>;

struct PropertyFilters {
    static bool All(std::string_view) { return true; }
    static bool NonTransient(std::string_view rule) { return rule != Runtime::ConfigAccess::Transient; }
    /// Members that are meant for one role are hidden from those who have others.
    static PropertyFilter ForRole(std::vector<std::string> roles) {
        return [roles = std::move(roles)](std::string_view rule) {
            constexpr std::string_view prefix = "Role:";
            if (!rule.starts_with(prefix)) return true;
            return std::find(roles.begin(), roles.end(), rule.substr(prefix.size())) != roles.end();
        };
    }
};

}  // namespace QL
