#pragma once

#include <string>

/// Notes with which classes and members tell how they are written as JSON. Without any, a member stands under
/// its own name: `type.member("CfgVer", &BaseState::CfgVer).note(JsonName{"cfg_ver"})`.
namespace QL {

struct JsonName {
    std::string Name;
};

/// The member is neither written nor read.
struct JsonIgnore {};

/// A text that is missing rather than empty: it is then written as null is, which as a rule means not at all.
struct JsonEmptyIsNull {};

}  // namespace QL
