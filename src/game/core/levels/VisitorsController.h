#pragma once

#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/tasks/Task.h"
#include "game/core/loading/BundleDownloadManager.h"
#include "game/core/state/StateController.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

class OrvantaContext;
struct VisitorInfo;

/// The looks of a kitchen's visitors. Each kind of visitor has a bundle of its own, "visitor_anna", with the
/// template "Visitor_Anna"; a kitchen's level has them cached here before it begins, and copies them from
/// then on.
class VisitorsController : public StateController<BaseState> {
public:
    /// The template of a kind.
    using Visitor = Engine::Ref<Engine::SceneObject>;

    /// So many kinds are enough for a level, when the kitchen has more.
    static constexpr size_t MinimumLoadedVisitorsCount = 5;

    VisitorsController(GameState& owner, OrvantaContext&);
    VisitorsController(GameState& owner, BundleDownloadManager bundles);
    ~VisitorsController() override;

    /// "Visitor_Anna"
    static std::string VisitorBundleName(const VisitorInfo& visitor);
    /// The bundle names of all kinds that come to the kitchen.
    std::vector<std::string> GetVisitorNames(const std::string& restaurant) const;

    /// Brings the bundles to the device and, unless only that is wanted, keeps their templates. Fails with a
    /// LoadException when too few could be loaded; a template that is no visitor's does not count.
    Engine::Task<> CacheVisitors(std::string restaurant, bool downloadOnly);
    /// The templates that are cached; missing ones are logged.
    std::vector<Visitor> GetVisitors(const std::string& restaurant) const;
    void ClearVisitorCache() { _visitors.Clear(); }

private:
    BundleDownloadManager _bundles;
    Runtime::OrderedMap<std::string, Visitor> _visitors;
};

}  // namespace Rerorod
