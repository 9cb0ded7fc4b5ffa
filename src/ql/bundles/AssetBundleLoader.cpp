#include "ql/bundles/AssetBundleLoader.h"

#include <algorithm>
#include <cmath>

#include "engine/bundles/Bundle.h"
#include "engine/files/Files.h"
#include "engine/tasks/Waits.h"
#include "ql/bundles/BundleExceptions.h"
#include "ql/bundles/LoadingEvents.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"

namespace QL {

using Engine::Promise;
using Engine::Task;

namespace {

template <class Exception>
[[noreturn]] void LogAndThrow(const std::string& subject) {
    Log::TraceException(Runtime::ExceptionPtr::Make<Exception>(subject), true).Rethrow();
}

void RequireSpace(const CheckDiskSpaceResult& space) {
    if (!space.IsEnough()) throw CheckDiskSpaceException(space);
}

std::shared_ptr<Engine::Bundle> OpenShipped(const std::string& name, const std::string& path) {
    try {
        return Engine::Bundle::Open(name, path);
    } catch (const Runtime::IOException&) {
        LogAndThrow<BundleUnknownStreamingAssetsException>(name);
    }
}

}  // namespace

AssetBundleLoader::AssetBundleLoader(AssetBundleLoaderSettings settings,
                                     std::shared_ptr<const IBundleInfoProvider> infoProvider,
                                     CdnRequest cdnRequest, DiskSpaceResolver diskSpaceResolver,
                                     bool autoClearBundleHolders)
    : InfoProvider(std::move(infoProvider)),
      Holder(autoClearBundleHolders),
      _settings(std::move(settings)),
      _diskSpaceResolver(std::move(diskSpaceResolver)),
      _cdn(std::make_shared<CdnBundles>(_settings, std::move(cdnRequest))) {}

Promise<BundleHandle> AssetBundleLoader::Download::Join(DownloadingOpts opts) {
    IsBackground = IsBackground && opts.BackgroundOpt;
    return Promise;
}

template <class FinishEvent>
Promise<BundleHandle> AssetBundleLoader::Track(Downloads& downloads, const std::string& key,
                                               DownloadingOpts opts, const Task<BundleHandle>& work) {
    downloads.Add(key, {work.Result(), opts.BackgroundOpt});
    work.Result().Always([self = weak_from_this(), &downloads, key](const Promise<BundleHandle>& outcome) {
        if (self.expired()) return;
        downloads.Remove(key);
        EventManager::Fire(FinishEvent{key, outcome.IsRejected() ? outcome.Error()->Message() : ""});
    });
    return work.Result();
}

Promise<BundleHandle> AssetBundleLoader::DownloadBundle(const std::string& name, DownloadingOpts opts) {
    if (Download* running = _downloadingBundles.Find(name)) return running->Join(opts);
    const BundleHandle loaded = Holder.Find(name);
    if (!loaded) return Track<Loading_BundleFinish>(_downloadingBundles, name, opts, LoadBundle(name));
    if (!opts.BackgroundOpt) {
        EventManager::Fire(Loading_BundleProgressChange{name, 1});
        EventManager::Fire(Loading_BundleFinish{name});
    }
    return Promise<BundleHandle>::Resolved(loaded);
}

Task<BundleHandle> AssetBundleLoader::LoadBundle(std::string name) {
    co_await Engine::NextFrame();
    std::shared_ptr<Engine::Bundle> bundle;
    if (GetBundleSource(name) == BundlesSource::CDN) {
        try {
            const auto fetch = FetchBundle(name);
            bundle = co_await fetch;
        } catch (const Runtime::Exception& fault) {
            if (!IsInProgram(name)) throw;
            _takenFromProgram.Add(name);
            Log::TraceErrorFormat(LogTag::Bundles, "The program's own copy of '{0}' is used: {1}", name,
                                  fault.Message());
        }
    }
    if (!bundle) bundle = OpenShipped(name, ShippedPath(name));
    ChangeBundleProgress(name, 1);
    co_return Holder.Hold(name, bundle);
}

Task<std::shared_ptr<Engine::Bundle>> AssetBundleLoader::FetchBundle(std::string name) {
    const CheckDiskSpaceResult space = co_await CheckDiskSpaceForBundle(name);
    if (!_cdn->IsCached(name)) RequireSpace(space);
    const auto fetch = _cdn->Fetch(name, InfoProvider->GetBundleUrl(BundlesType(), BundlesSource::CDN, name),
                                   [&](float progress) { ChangeBundleProgress(name, progress); });
    co_return co_await fetch;
}

std::string AssetBundleLoader::ShippedPath(const std::string& name) const {
    return InfoProvider->GetBundleUrl(BundlesType(), BundlesSource::Client, name);
}

bool AssetBundleLoader::IsInProgram(const std::string& name) const {
    return Engine::Files::Exists(ShippedPath(name));
}

bool AssetBundleLoader::TakeFromProgram(const std::string& name) {
    return !Holder.Contains(name) && IsInProgram(name) && _takenFromProgram.Add(name);
}

Promise<> AssetBundleLoader::DownloadTag(const std::string& tag, DownloadingOpts opts) {
    if (IsTagDownloaded(tag)) {
        if (!opts.BackgroundOpt) {
            EventManager::Fire(Loading_TagProgressChange{tag, 1});
            EventManager::Fire(Loading_TagFinish{tag});
        }
        return Promise<>::Resolved();
    }
    if (!opts.BackgroundOpt) EventManager::Fire(Loading_Started{{tag}});
    Download* running = _downloadingTags.Find(tag);
    return Engine::Outcome(running
                               ? running->Join(opts)
                               : Track<Loading_TagFinish>(_downloadingTags, tag, opts, LoadTag(tag, opts)));
}

Task<BundleHandle> AssetBundleLoader::LoadTag(std::string tag, DownloadingOpts opts) {
    co_await Engine::NextFrame();
    RequireSpace(co_await CheckDiskSpaceForTag(tag));
    std::vector<Promise<>> downloads;
    for (const std::string& name : InfoProvider->GetBundlesForTag(tag)) {
        if (_settings.EnableParallelTagDownload)
            downloads.push_back(Engine::Outcome(DownloadBundle(name)));
        else
            co_await DownloadBundle(name, opts);
    }
    co_await Engine::WhenAll(downloads);
    co_return nullptr;
}

Promise<> AssetBundleLoader::DownloadTags(const Names& tags, DownloadingOpts opts) {
    const auto isDownloaded = [this](const std::string& tag) { return IsTagDownloaded(tag); };
    if (!opts.BackgroundOpt && !std::ranges::all_of(tags, isDownloaded))
        EventManager::Fire(Loading_Started{tags});
    return LoadTags(tags, opts).Result();
}

Task<> AssetBundleLoader::LoadTags(Names tags, DownloadingOpts opts) {
    co_await Engine::NextFrame();
    co_await WaitBundlesInfo();
    uint64_t size = 0;
    for (const std::string& tag : tags) size += IsTagDownloaded(tag) ? 0 : GetTagSize(tag, false);
    RequireSpace(_diskSpaceResolver.GetResult(size));
    for (const std::string& tag : tags) co_await DownloadTag(tag, opts);
}

bool AssetBundleLoader::IsBundleDownloaded(const std::string& name) const {
    return Holder.Contains(name) || GetBundleSource(name) == BundlesSource::Client || _cdn->IsCached(name);
}

bool AssetBundleLoader::IsTagDownloaded(const std::string& tag) const {
    return !IsTagCurrentDownloading(tag) &&
           std::ranges::all_of(InfoProvider->GetBundlesForTag(tag),
                               [this](const std::string& name) { return IsBundleDownloaded(name); });
}

int32_t AssetBundleLoader::Count(const Downloads& downloads, bool onlyForeground) {
    int32_t count = 0;
    for (const auto& [key, download] : downloads) count += !(onlyForeground && download.IsBackground);
    return count;
}

uint64_t AssetBundleLoader::GetBundleSize(const std::string& name, bool onlyNonDownloaded) const {
    const AssetBundleInfo* info = _cdn->FindBundleInfo(name);
    return !info || (onlyNonDownloaded && IsBundleDownloaded(name)) ? 0 : info->Size;
}

uint64_t AssetBundleLoader::GetTagSize(const std::string& tag, bool onlyNonDownloaded) const {
    return GetBundlesSize(InfoProvider->GetBundlesForTag(tag), onlyNonDownloaded);
}

Promise<> AssetBundleLoader::WaitBundlesInfo() {
    return _cdn->WaitBundlesInfo(InfoProvider->GetBundlesInfoUrl(BundlesType()));
}

Task<CheckDiskSpaceResult> AssetBundleLoader::CheckDiskSpaceForBundle(std::string name) {
    if (GetBundleSource(name) == BundlesSource::Client) co_return DiskSpaceResolver::GetAlwaysEnough();
    co_await WaitBundlesInfo();
    const uint64_t size = GetBundleSize(name, false);
    if (size == 0) LogAndThrow<BundleSizeNotFoundException>(name);
    co_return _diskSpaceResolver.GetResult(size);
}

Task<CheckDiskSpaceResult> AssetBundleLoader::CheckDiskSpaceForTag(std::string tag) {
    co_await WaitBundlesInfo();
    const uint64_t size = GetTagSize(tag, false);
    if (size == 0) LogAndThrow<BundleTagSizeNotFoundException>(tag);
    co_return _diskSpaceResolver.GetResult(size);
}

BundlesType AssetBundleLoader::BundlesType() const {
    if (_bundlesType == QL::BundlesType::None) _bundlesType = _settings.GetBundlesType();
    return _bundlesType;
}

BundlesSource AssetBundleLoader::GetBundleSource(const std::string& name) const {
    return _settings.EnableRemoteBundles && !IsTakenFromProgram(name) ? InfoProvider->GetBundleSource(name)
                                                                      : BundlesSource::Client;
}

void AssetBundleLoader::ChangeBundleProgress(const std::string& name, float progress) {
    Download* download = _downloadingBundles.Find(name);
    const bool isNewAttempt = progress == 0;
    if (!download || (!isNewAttempt && std::abs(progress - download->Progress) < 0.01f)) return;
    download->Progress = progress;
    if (!download->IsBackground) EventManager::Fire(Loading_BundleProgressChange{name, progress});
    ChangeBundleTagProgress(InfoProvider->GetTagForBundle(name));
}

void AssetBundleLoader::ChangeBundleTagProgress(const std::string& tag) {
    const Download* download = _downloadingTags.Find(tag);
    if (!download || download->IsBackground) return;
    const Names names = InfoProvider->GetBundlesForTag(tag);
    float sum = 0;
    for (const std::string& name : names)
        sum += IsBundleDownloaded(name) ? 1 : _downloadingBundles.Get(name).Progress;
    if (!names.empty())
        EventManager::Fire(Loading_TagProgressChange{tag, sum / static_cast<float>(names.size())});
}

}  // namespace QL
