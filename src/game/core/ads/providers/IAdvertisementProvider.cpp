/*
 * Posts an ad's failure to the scheduler, and drops it when there is no action or world.
 */
#include "game/core/ads/providers/IAdvertisementProvider.h"

#include "engine/objects/World.h"

namespace Rerorod {

void IAdvertisementProvider::FailLater(FinishAction onFinish, std::string source) {
    if (onFinish && Engine::World::Exists())
        Engine::Scheduler::Get().Post([onFinish, source] { onFinish(source, false); });
}

}  // namespace Rerorod
