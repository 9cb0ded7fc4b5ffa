#include "ql/bundles/IBundlesLoader.h"

#include <algorithm>

#include "engine/tasks/Waits.h"
#include "ql/bundles/BundleExceptions.h"
#include "ql/docs/FileUtils.h"
#include "runtime/Describe.h"

namespace QL {

DESCRIBE_ENUM(BundlesType, "QL.Core.Bundles.BundlesType", None, LD, SD, HD)

static void RunCallback(const Engine::Promise<>& download, IBundlesLoader::Callback callback) {
    if (!callback) return;
    download.Then([=] { callback("", 0); }).Catch([=](const Runtime::ExceptionPtr& error) {
        const auto* fullDisk = error.As<CheckDiskSpaceException>();
        callback(
            error->Message(),
            fullDisk ? std::max<uint64_t>(FileUtils::ConvertToMbStrict(fullDisk->Result.NeededBytes), 1) : 0);
    });
}

void IBundlesLoader::DownloadBundleWithCallback(const std::string& name, BundleCallback callback,
                                                DownloadingOpts opts) {
    const Engine::Promise<BundleHandle> download = DownloadBundle(name, opts);
    if (!callback) return;
    RunCallback(Engine::Outcome(download), [=](const std::string& message, uint64_t neededMegabytes) {
        callback(message.empty() ? download.Value() : nullptr, message, neededMegabytes);
    });
}

void IBundlesLoader::DownloadTagWithCallback(const std::string& tag, Callback callback,
                                             DownloadingOpts opts) {
    RunCallback(DownloadTag(tag, opts), std::move(callback));
}

void IBundlesLoader::DownloadTagsWithCallback(const Names& tags, Callback callback, DownloadingOpts opts) {
    RunCallback(DownloadTags(tags, opts), std::move(callback));
}

uint64_t IBundlesLoader::GetBundlesSize(const Names& names, bool onlyNonDownloaded) const {
    uint64_t size = 0;
    for (const std::string& name : names) size += GetBundleSize(name, onlyNonDownloaded);
    return size;
}

}  // namespace QL
