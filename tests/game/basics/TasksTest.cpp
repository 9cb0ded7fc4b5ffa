/*
 * Covers the wrappers that decide what becomes of a failed task, and the manager that shares
 * bundle downloads among its callers. The promises are settled by hand, so a case can look at the
 * state before, between and after the results. The world supplies the frames that suspended tasks
 * need to go on.
 */
#include <doctest/doctest.h>

#include "engine/bundles/Bundle.h"
#include "engine/objects/World.h"
#include "game/basics/TaskUtils.h"
#include "game/core/loading/BundleDownloadManager.h"
#include "support/Archives.h"
#include "support/LogRecorder.h"

using namespace Rerorod;
using Engine::Promise;
using Runtime::ExceptionPtr;

// One shared exception object, so a check can tell that a wrapper passed on this very failure and
// not a copy of its text.
static const ExceptionPtr failure = ExceptionPtr::Make<Runtime::Exception>("broken");
static const Texts oneFailure{"Exception: Exception: broken"};

static Engine::Task<int> Wait(Promise<int> promise) {
    co_return co_await promise;
}

// Throws after a frame, when the wrapper has already returned its task; this covers a failure on
// resuming, which the rejected promises below do not.
static Engine::Task<> Fail() {
    co_await Engine::NextFrame();
    failure.Rethrow();
}

TEST_CASE("failures of tasks are logged, and passed on only when that is wanted") {
    LogRecorder log;
    Engine::World world;
    const auto settled = TaskUtils::ConvertToTask(Promise<int>::Resolved(5));
    const auto rejected = TaskUtils::ConvertToTask(Promise<int>::Rejected(failure));
    const auto empty = TaskUtils::ConvertToTask(Promise<>::Rejected(failure));
    // Even a settled promise is not converted at once: the task completes with the next step. A
    // rejection becomes part of the result and is not logged.
    CHECK_FALSE(settled.IsCompleted());
    world.Step();
    CHECK(settled.Result().Value().ValueOrDefault() == 5);
    CHECK(rejected.Result().Value().Exception == failure);
    CHECK_FALSE(empty.Result().Value().Success());
    CHECK(log.Take().empty());

    // SafeInvoke logs the failure and resolves with a default value, here 0. SafeFail logs it and
    // stays rejected; a false as its second argument drops the log line but not the rejection.
    CHECK(TaskUtils::SafeInvoke(Wait(Promise<int>::Resolved(5))).Result().Value() == 5);
    CHECK(TaskUtils::SafeInvoke(Wait(Promise<int>::Rejected(failure))).Result().Value() == 0);
    CHECK(log.Take() == oneFailure);
    CHECK(TaskUtils::SafeFail(Wait(Promise<int>::Rejected(failure))).Result().Error()->Message() == "broken");
    CHECK(log.Take() == oneFailure);

    CHECK(TaskUtils::SafeFail(Wait(Promise<int>::Rejected(failure)), false).Result().IsRejected());
    CHECK(log.Take().empty());

    const auto safe = TaskUtils::SafeInvoke(Fail());
    world.Step();
    CHECK(safe.Result().IsResolved());
    CHECK(log.Take() == oneFailure);
}

TEST_CASE("a bundle is downloaded once for all who ask") {
    LogRecorder log;
    Engine::World world;
    std::vector<std::pair<std::string, Promise<BundleDownloadManager::Bundle>>> downloads;
    // The loader keeps each promise it hands out, so settling the stored one later settles what
    // the manager is waiting for.
    BundleDownloadManager manager([&](const std::string& name) {
        return downloads.emplace_back(name, Promise<BundleDownloadManager::Bundle>()).second;
    });
    CHECK(manager.GetOrDownloadBundle("").Value() == nullptr);

    const auto first = manager.GetOrDownloadBundle("tutorials");
    const auto all = manager.DownloadBundles({"tutorials", "room", "tutorials"});
    const auto asset = manager.LoadAssetFromBundleAsync("tutorials", "Hand");
    const auto missing = manager.LoadAssetFromBundleAsync("tutorials", "Foot");
    // "tutorials" was asked for five times and "room" once, yet each is downloaded once. The empty
    // name started nothing. The indexes used below rely on this count.
    REQUIRE(downloads.size() == 2);
    CHECK_FALSE(manager.IsBundleDownloaded("tutorials"));

    const TemporaryFolder folder;
    Engine::Files::Write(folder / "tutorials", MakeArchive({{"Hand.xml", "<object name=\"Hand\"/>"}}));
    const auto bundle = Engine::Bundle::Open("tutorials", folder / "tutorials");
    downloads[0].second.Resolve(bundle);
    CHECK(first.Value() == bundle);
    CHECK(manager.GetAllAssetsFromBundles({"tutorials"}).Value().at(0)->Name == "Hand");
    // Asked for while "room" is still pending, so its outcome depends on the rejection that
    // follows.
    const auto incomplete = manager.GetAllAssetsFromBundles({"tutorials", "room"});
    CHECK(asset.Value()->Name == "Hand");
    CHECK_FALSE(missing.Value());
    CHECK_FALSE(all.IsSettled());
    downloads[1].second.Reject(failure);
    // The same failure is treated in two ways: DownloadBundles resolves once everything has
    // settled, while GetAllAssetsFromBundles rejects if a bundle is lacking. It is logged once for
    // both.
    CHECK(all.IsResolved());
    CHECK(incomplete.IsRejected());
    CHECK(log.Take() == oneFailure);

    // A loaded bundle is served from memory, but a failed one is not remembered as failed, so
    // asking for "room" makes the third download.
    CHECK(manager.GetOrDownloadBundle("tutorials").Value() == bundle);
    manager.GetOrDownloadBundle("room");  // the next attempt
    CHECK(downloads.size() == 3);

    CHECK(manager.TryGetDownloadedBundle("tutorials") == bundle);
    manager.ClearDownloadedBundles();
    CHECK_FALSE(manager.IsBundleDownloaded("tutorials"));
}
