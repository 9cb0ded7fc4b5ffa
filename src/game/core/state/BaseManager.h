#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace Rerorod {

/// How long a manager stays registered: Scene until its owner's scene ends, the others until the game state
/// is rebuilt.
enum class ManagerScope : int32_t { Custom, Scene, Global };

/// The base of the plain objects that run a scene's affairs: its level, currencies, windows, tutorials. The
/// scene's starter makes them and registers them with the ManagerResolver, where everyone finds them by type.
class BaseManager : public std::enable_shared_from_this<BaseManager> {
public:
    virtual ~BaseManager() = default;

    /// Called once, when the manager leaves the registry.
    virtual void DeInit() {}

    ManagerScope Scope = ManagerScope::Scene;
    std::string Name;  // for people
};

}  // namespace Rerorod
