/*
 * Caches the visitor templates that a kitchen needs and hands them out by kitchen. GetVisitorNames
 * reads the names from the kitchen's config, and the same names are the keys of _visitors.
 * CacheVisitors has to finish before GetVisitors is of use, since that one loads nothing itself
 * and leaves out what it does not find.
 */
#include "game/core/levels/VisitorsController.h"

#include "engine/objects/SceneObject.h"
#include "game/basics/LoadException.h"
#include "game/basics/RerorodLogTag.h"
#include "game/config/kitchen/KitchenConfig.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/IVisitorTemplate.h"
#include "ql/log/Log.h"
#include "runtime/Text.h"

namespace Rerorod {

VisitorsController::VisitorsController(GameState& owner, OrvantaContext&)
    : VisitorsController(owner, BundleDownloadManager()) {}
VisitorsController::VisitorsController(GameState& owner, BundleDownloadManager bundles)
    : StateController(owner), _bundles(std::move(bundles)) {}
VisitorsController::~VisitorsController() = default;

std::string VisitorsController::VisitorBundleName(const VisitorInfo& visitor) {
    return "Visitor_" + visitor.Name;
}

std::vector<std::string> VisitorsController::GetVisitorNames(const std::string& restaurant) const {
    std::vector<std::string> names;
    const auto config = OrvantaContext::Instance().ConfigsLoader->GetLatest<KitchenConfig>(restaurant);
    if (!config || !config->KitchenBalance) {
        QL::Log::TraceError(RerorodLogTag::Kitchen,
                            config ? "KitchenBalance is null" : "KitchenBalanceConfig is null");
        return names;
    }
    for (const VisitorInfo& visitor : config->KitchenBalance->VisitorsInfo)
        names.push_back(VisitorBundleName(visitor));
    return names;
}

Engine::Task<> VisitorsController::CacheVisitors(std::string restaurant, bool downloadOnly) {
    std::vector<std::string> missing = GetVisitorNames(restaurant);
    // Cached ones leave the list but still count as available, so a repeated call loads just the
    // rest.
    size_t available =
        std::erase_if(missing, [this](const std::string& name) { return _visitors.Get(name); });
    if (downloadOnly) {
        std::vector<std::string> bundles;
        for (const std::string& name : missing) bundles.push_back(Runtime::ToLower(name));
        co_await _bundles.DownloadBundles(bundles);
        co_return;
    }

    std::vector<Engine::Promise<Visitor>> loads;
    // Every load is requested before the first is awaited, so that the waits can overlap. The
    // bundle goes by the lower-case name, the asset by the name as written.
    for (const std::string& name : missing)
        loads.push_back(_bundles.LoadAssetFromBundleAsync(Runtime::ToLower(name), name));
    const size_t wanted = available + missing.size();
    Runtime::OrderedMap<std::string, Visitor> loaded;
    for (size_t i = 0; i < missing.size(); ++i) {
        const Visitor visitor = co_await loads[i];
        if (visitor && visitor->GetComponent<IVisitorTemplate>()) loaded.Set(missing[i], visitor);
    }
    available += loaded.Count();
    // Both limits must be missed to fail: a kitchen of eight kinds passes with five and fails with
    // four, while a kitchen of three needs all three.
    if (available < wanted && available < MinimumLoadedVisitorsCount)
        throw LoadException("VisitorController: Could not load enough visitors");
    // The cache is filled only after the check, so a call that throws there leaves it unchanged.
    for (const auto& [name, visitor] : loaded) _visitors.Set(name, visitor);
}

std::vector<VisitorsController::Visitor> VisitorsController::GetVisitors(
    const std::string& restaurant) const {
    std::vector<Visitor> visitors;
    for (const std::string& name : GetVisitorNames(restaurant)) {
        if (const Visitor visitor = _visitors.Get(name))
            visitors.push_back(visitor);
        else
            QL::Log::TraceError(RerorodLogTag::Visitor,
                                "VisitorsController.GetVisitors: could not find visitor '" + name + "'");
    }
    return visitors;
}

}  // namespace Rerorod
