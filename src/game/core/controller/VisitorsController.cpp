/*
 * Loads a restaurant's visitors from asset bundles into a cache and hands them out from there. The
 * kitchen config supplies the names, and the same prefixed name serves as cache key and asset
 * name. CacheVisitors must have finished without downloadOnly before GetVisitors can find
 * anything, because GetVisitors never loads.
 */
#include "game/core/controller/VisitorsController.h"

#include "engine/objects/SceneObject.h"
#include "engine/tasks/Waits.h"
#include "game/config/kitchen/KitchenConfig.h"
#include "game/context/OrvantaContext.h"
#include "game/utils/LoadException.h"
#include "game/utils/RerorodLogTag.h"
#include "ql/core/Log.h"
#include "runtime/Text.h"

namespace Rerorod {

VisitorsController::VisitorsController(GameState& owner, OrvantaContext&)
    : VisitorsController(owner, BundleDownloadManager()) {}
VisitorsController::VisitorsController(GameState& owner, BundleDownloadManager bundles)
    : StateController(owner), _bundles(std::move(bundles)) {}
VisitorsController::~VisitorsController() = default;

std::string VisitorsController::VisitorBundleName(const VisitorInfo& visitor) {
    // A visitor named "Chef" gives the asset "Visitor_Chef"; its bundle is the lower-case form,
    // "visitor_chef".
    return "Visitor_" + visitor.Name;
}

std::vector<std::string> VisitorsController::GetVisitorNames(const std::string& restaurant) const {
    std::vector<std::string> names;
    const auto config = OrvantaContext::Instance().ConfigsLoader->GetLatest<KitchenConfig>(restaurant);
    // Without a config the list is empty, and CacheVisitors then passes its final check, since 0
    // loaded is not less than 0 wanted.
    if (!config || !config->KitchenBalance) {
        QL::Log::TraceError(RerorodLogTag::Kitchen,
                            config ? "KitchenBalance is null" : "KitchenBalanceConfig is null");
        return names;
    }
    for (const VisitorInfo& visitor : config->KitchenBalance->VisitorsInfo)
        names.push_back(VisitorBundleName(visitor));
    return names;
}

// The name is taken by value because the coroutine can outlive the caller's string while it is
// suspended.
Engine::Task<> VisitorsController::CacheVisitors(std::string restaurant, bool downloadOnly) {
    const std::vector<std::string> names = GetVisitorNames(restaurant);
    std::vector<std::string> bundles;
    for (const std::string& name : names) {
        if (!_visitors.Get(name)) bundles.push_back(Runtime::ToLower(name));
    }
    co_await _bundles.DownloadBundles(bundles);
    if (downloadOnly) co_return;

    size_t available = 0;
    for (const std::string& name : names) {
        // Looked up again after the download, so visitors cached by now, or listed twice, are not
        // loaded a second time.
        Visitor visitor = _visitors.Get(name);
        if (!visitor) {
            visitor = co_await _bundles.LoadAssetFromBundleAsync(Runtime::ToLower(name), name);
            // A failed load leaves an empty entry, which the lookups treat as missing, so a later
            // call tries again.
            _visitors.Set(name, visitor);
        }
        available += visitor ? 1 : 0;
    }
    // Throws only when some are missing and the minimum is not reached. With a minimum of 3, 2 of
    // 2 and 3 of 5 pass, but 2 of 5 throws.
    if (available < names.size() && available < MinimumLoadedVisitorsCount)
        throw LoadException("VisitorController: Could not load enough visitors");
}

std::vector<VisitorsController::Visitor> VisitorsController::GetVisitors(
    const std::string& restaurant) const {
    std::vector<Visitor> visitors;
    for (const std::string& name : GetVisitorNames(restaurant)) {
        // A missing visitor is logged and left out, so the result can be shorter than the config's
        // list.
        if (const Visitor visitor = _visitors.Get(name))
            visitors.push_back(visitor);
        else
            QL::Log::TraceError(RerorodLogTag::Visitor,
                                "VisitorsController.GetVisitors: could not find visitor '" + name + "'");
    }
    return visitors;
}

}  // namespace Rerorod
