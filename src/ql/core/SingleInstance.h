#pragma once

#include "engine/objects/World.h"

namespace QL {

/// The base of plain objects that exist once in a running game: `class Context : public
/// SingleInstance<Context>`. The first who asks for the instance makes it; it ends after all scenes.
template <class T>
class SingleInstance {
public:
    static T& Instance() { return Engine::World::Get().Part<T>(); }
    /// Ends the present one: nobody may still hold it.
    static void RecreateInstance() {
        Engine::World::Get().DropPart(typeid(T));
        Instance();
    }
};

}  // namespace QL
