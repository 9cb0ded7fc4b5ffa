#include "game/core/loading/ObjectTemplatesController.h"

#include "engine/tasks/Waits.h"
#include "game/core/loading/BundlesHelper.h"
#include "ql/core/MemoryManager.h"
#include "runtime/Format.h"
#include "runtime/Text.h"

namespace Rerorod {

static std::vector<std::string> BundlesOfKitchen(const std::string& kitchenName) {
    if (kitchenName.empty()) return {};
    return {Runtime::Format(BundlesHelper::KitchenObjectsFormat, Runtime::ToLower(kitchenName)),
            BundlesHelper::KitchenCommon};
}

void ObjectTemplatesController::ClearCache() {
    _cache.clear();
    QL::MemoryManager::Instance().TrySafeClearMemory(false);
}

void ObjectTemplatesController::AddAssetsToCache(const Templates& assets) {
    _cache.insert(_cache.end(), assets.begin(), assets.end());
}

Engine::Promise<> ObjectTemplatesController::LoadAssetsAsync(const std::vector<std::string>& bundleNames) {
    const auto add = [this, self = shared_from_this()](const Templates& assets) { AddAssetsToCache(assets); };
    return Engine::Outcome(_bundleDownloadManager.GetAllAssetsFromBundles(bundleNames).Then(add));
}

Engine::Promise<> ObjectTemplatesController::CacheTemplatesForKitchen(const std::string& kitchenName) {
    return LoadAssetsAsync(BundlesOfKitchen(kitchenName));
}

Engine::Promise<> ObjectTemplatesController::DownloadTemplatesForKitchen(
    const std::string& kitchenName) const {
    return _bundleDownloadManager.DownloadBundles(BundlesOfKitchen(kitchenName));
}

}  // namespace Rerorod
