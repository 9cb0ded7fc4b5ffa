/*
 * Keeps the texts already met in a set held by the current world; insert tells whether one is new.
 */
#include "ql/log/LogOnce.h"

#include <set>

#include "engine/objects/World.h"

namespace QL {

namespace {

struct SaidOnce {
    std::set<std::string> Messages;
};

}  // namespace

bool IsNews(const std::string& message) {
    return Engine::World::Get().Part<SaidOnce>().Messages.insert(message).second;
}

}  // namespace QL
