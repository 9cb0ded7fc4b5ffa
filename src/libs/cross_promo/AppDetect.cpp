/*
 * Answers whether an app from a fixed table is on the device by asking the installed-apps service
 * about each of its Android package ids. Answers are kept in a part of the engine's world, so a
 * repeated question does not reach the device unless it is forced.
 */
#include "libs/cross_promo/AppDetect.h"

#include <algorithm>

#include "engine/objects/Console.h"
#include "services/Services.h"
#include "services/installed_apps/IInstalledApps.h"

namespace QL {

namespace {

struct LastAppAnswers {
    Runtime::OrderedMap<std::string, bool> IsInstalled;
};

// Catches failures for each package separately, so an error on the first id still lets the next
// one be tried.
bool IsPackageInstalled(const std::string& packageId) {
    try {
        return Services::Get<Services::IInstalledApps>().IsPackageInstalled(packageId);
    } catch (const std::exception& failure) {
        Engine::Console::Error(Runtime::Format("AppDetect: {0}", failure));
        return false;
    }
}

}  // namespace

const Runtime::OrderedMap<std::string, AppConfig>& AppDetect::Apps() {
    static const Runtime::OrderedMap<std::string, AppConfig> apps{
        {"Orvanta", {"orvanta", {"com.rerorod.orvanta", "com.rerorod.orvanta.qa"}}},
        {"Bakery", {"rerorodbakery", {"com.rerorod.bakery", "com.rerorod.bakery.qa"}}},
        {"Garden", {"rerorodgarden", {"com.rerorod.garden"}}},
        {"Market", {"rerorodmarket", {"com.rerorod.market"}}},
        {"Picnic", {"rerorodpicnic", {"com.rerorod.picnic"}}},
        {"Teahouse", {"rerorodteahouse", {"com.rerorod.teahouse"}}},
    };
    return apps;
}

std::vector<std::string> AppDetect::AvailableAppIds() {
    std::vector<std::string> ids;
    for (const auto& app : Apps()) ids.push_back(app.Key);
    return ids;
}

bool AppDetect::IsAppInstalled(const std::string& appId, bool force) {
    const AppConfig* app = Apps().Find(appId);
    // An unknown id is answered before the stored answers are touched, so it never gets an entry
    // there.
    if (!app) return false;
    auto& answers = Engine::World::Get().Part<LastAppAnswers>().IsInstalled;
    if (!force && answers.Contains(appId)) return answers.At(appId);
    // One installed package is enough, so a QA build counts as well. A no is stored too: an app
    // installed later goes unnoticed until a forced call, which also replaces the stored answer.
    return answers.Set(appId, std::ranges::any_of(app->AndroidBundleIds, IsPackageInstalled));
}

}  // namespace QL
