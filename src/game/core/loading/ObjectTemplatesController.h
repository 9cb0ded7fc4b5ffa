#pragma once

#include <string>
#include <vector>

#include "engine/objects/SceneObject.h"
#include "engine/tasks/Promise.h"
#include "game/core/loading/BundleDownloadManager.h"
#include "game/core/state/BaseStateController.h"

namespace Rerorod {

/// Keeps the templates that a scene copies its objects from, until the next scene loads. A template is found
/// by a component of its outermost object.
class ObjectTemplatesController : public BaseStateController {
public:
    using Templates = std::vector<Engine::Ref<Engine::SceneObject>>;
    using BaseStateController::BaseStateController;

    void Reset() override { ClearCache(); }
    void ClearCache();

    void AddAssetsToCache(const Templates& assets);
    /// Caches all templates of the bundles.
    Engine::Promise<> LoadAssetsAsync(const std::vector<std::string>& bundleNames);
    /// Caches the kitchen's own templates and those that all kitchens share.
    Engine::Promise<> CacheTemplatesForKitchen(const std::string& kitchenName);
    /// Only brings the bundles with those templates to the device.
    Engine::Promise<> DownloadTemplatesForKitchen(const std::string& kitchenName) const;

    /// Empty when there is none.
    template <class T>
    Engine::Ref<T> GetTemplateFromCache() const {
        const std::vector<Engine::Ref<T>> all = GetTemplatesFromCache<T>();
        return all.empty() ? nullptr : all.front();
    }
    template <class T>
    std::vector<Engine::Ref<T>> GetTemplatesFromCache() const {
        std::vector<Engine::Ref<T>> all;
        for (const auto& object : _cache) {
            if (const Engine::Ref<T> found = object ? object->GetComponent<T>() : nullptr)
                all.push_back(found);
        }
        return all;
    }

private:
    BundleDownloadManager _bundleDownloadManager;
    Templates _cache;
};

}  // namespace Rerorod
