/*
 * Builds the ad window from its template, hands it out and takes it back. Preloading and the first
 * request both go through LoadAdWindow, which builds only when no window is held. Releasing either
 * resets the window for the next ad or destroys it, depending on CacheWindows.
 */
#include "libs/ad_common/AdWindowManager.h"

#include <utility>

#include "engine/bundles/Bundle.h"
#include "engine/files/Resources.h"
#include "engine/objects/World.h"
#include "engine/templates/TemplateLibrary.h"
#include "libs/ad_common/window/AdWindow.h"

namespace Quenlor {

std::shared_ptr<AdWindowManager> AdWindowManagerFactory::Create(AdCommonSettings commonSettings,
                                                                AdWindowSettings windowSettings) {
    return std::make_shared<AdWindowManager>(std::move(commonSettings), std::move(windowSettings));
}

AdWindowManager::AdWindowManager(AdCommonSettings commonSettings, AdWindowSettings windowSettings)
    : _commonSettings(std::move(commonSettings)), _windowSettings(std::move(windowSettings)) {
    TryPreloadWindows();
}

void AdWindowManager::TryPreloadWindows() {
    // Nothing is built outside play, even with preloading on.
    if (!_windowSettings.PreloadWindows || !Engine::World::Get().IsPlaying()) return;
    _commonSettings.Log("Quenlor.AdWindowManager.TryPreloadWindows: called");
    LoadAdWindow();
}

Engine::Ref<IAdWindow> AdWindowManager::LoadAdWindow() {
    // A failed load leaves the field empty, so the next request tries again.
    if (!_adWindow) _adWindow = LoadWindowFromResources();
    return _adWindow;
}

Engine::Ref<AdWindow> AdWindowManager::LoadWindowFromResources() const {
    const std::string& path = _windowSettings.AdWindowTemplatePath;
    // The template itself is checked before Build, so a wrong path leaves no stray object in the
    // scene.
    if (!Engine::Resources::Shared().Contains(path) ||
        !Engine::Templates().Model(path)->GetComponent<AdWindow>()) {
        _commonSettings.LogError("Quenlor.AdWindowManager.LoadWindowFromResources: no window found at '{0}'",
                                 path);
        return nullptr;
    }
    const Engine::Ref<AdWindow> window = Engine::Templates().Build(path)->GetComponent<AdWindow>();
    window->Owner().SurviveSceneLoads();
    // A window that fails is logged but still returned; its Init then has the handler close the
    // ad.
    if (!window->Validate(_commonSettings))
        _commonSettings.LogError(
            "Quenlor.AdWindowManager.LoadWindowFromResources: validation failed at '{0}'", path);
    // Puts the fresh window into the same idle state as a released one.
    window->DeInit();
    return window;
}

void AdWindowManager::ReleaseAdWindow() {
    if (!_adWindow) {
        _commonSettings.LogError("Quenlor.AdWindowManager.ReleaseWindow: no window assigned");
        return;
    }
    _commonSettings.Log("Quenlor.AdWindowManager.ReleaseWindow");
    if (_windowSettings.CacheWindows)
        _adWindow->DeInit();
    else
        DestroyAllWindows();
}

void AdWindowManager::TryReleaseAdWindow() {
    if (_adWindow) ReleaseAdWindow();
}

void AdWindowManager::DestroyAllWindows() {
    // The field is emptied first, so a call that comes back here during DeInit finds no window and
    // returns.
    const Engine::Ref<AdWindow> window = std::exchange(_adWindow, nullptr);
    if (!window) return;
    window->DeInit();  // gives the host its sound back
    window->Owner().Destroy();
}

}  // namespace Quenlor
