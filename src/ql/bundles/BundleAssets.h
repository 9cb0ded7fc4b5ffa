#pragma once

#include <type_traits>

#include "engine/assets/Assets.h"
#include "engine/bundles/Bundle.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Waits.h"
#include "ql/bundles/BundleExceptions.h"
#include "ql/bundles/IBundlesLoader.h"
#include "ql/log/Log.h"

/// What one bundle holds, by kind: a Sprite or an AudioClip, or a template to be copied, as its SceneObject
/// or as a component on that.
namespace QL {

template <class T>
constexpr bool IsFileAsset = std::is_same_v<Engine::Sprite, T> || std::is_same_v<Engine::AudioClip, T>;

/// Empty when the bundle has nothing of that name and kind.
template <class T>
auto LoadAsset(const Engine::Bundle& bundle, const std::string& name) {
    if constexpr (IsFileAsset<T>) {
        const bool isThere =
            std::is_same_v<Engine::Sprite, T> ? bundle.HasPicture(name) : bundle.HasSound(name);
        return isThere ? Engine::Assets::Get().Load<T>(name) : nullptr;
    } else if constexpr (std::is_same_v<Engine::SceneObject, T>) {
        return bundle.Template(name);
    } else {
        const Engine::Ref<Engine::SceneObject> object = bundle.Template(name);
        return object ? object->GetComponent<T>() : nullptr;
    }
}

template <class T>
using LoadedAsset = decltype(LoadAsset<T>(std::declval<const Engine::Bundle&>(), ""));

/// Fails, and logs that, when there is none.
template <class T>
Engine::Task<LoadedAsset<T>> LoadAssetAsync(BundleHandle bundle, std::string name) {
    co_await Engine::NextFrame();
    if (auto asset = LoadAsset<T>(*bundle, name)) co_return asset;
    Log::TraceException(Runtime::ExceptionPtr::Make<AssetNotFoundException>(bundle->Name, name), true)
        .Rethrow();
}

template <class T>
Engine::Task<std::vector<LoadedAsset<T>>> LoadAllAssetAsync(BundleHandle bundle) {
    co_await Engine::NextFrame();
    std::vector<LoadedAsset<T>> assets;
    for (const std::string& file : bundle->Files().Names()) {
        if (auto asset = LoadAsset<T>(*bundle, file.substr(0, file.rfind('.')))) assets.push_back(asset);
    }
    co_return assets;
}

}  // namespace QL
