#pragma once

#include <string>
#include <typeinfo>

/// Notes with which classes and members tell how they are written as JSON. Without any, a member stands under
/// its own name: `type.member("CfgVer", &BaseState::CfgVer).note(JsonName{"cfg_ver"})`.
namespace QL {

struct JsonName {
    std::string Name;
};

/// The member is neither written nor read.
struct JsonIgnore {};

/// On a class whose pointers may hold objects of derived classes: such an object then carries the name of its
/// own class as "$type". `type.note(JsonBase::Of<BaseState>())`
struct JsonBase {
    template <class T>
    static JsonBase Of() {
        return {[](const void* object) -> const std::type_info& {
            return typeid(*static_cast<const T*>(object));
        }};
    }

    const std::type_info& (*ClassOf)(const void* object);
};

}  // namespace QL
