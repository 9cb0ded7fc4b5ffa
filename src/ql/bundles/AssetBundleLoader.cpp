#include "ql/bundles/AssetBundleLoader.h"

#include <algorithm>
#include <cmath>

#include "engine/bundles/Bundle.h"
#include "engine/bundles/BundleCache.h"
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

Promise<> AssetBundleLoader::Download::Join(DownloadingOpts opts) {
    IsBackground = IsBackground && opts.BackgroundOpt;
    return Promise;
}

template <class FinishEvent>
Promise<> AssetBundleLoader::Track(Downloads& downloads, const std::string& key, DownloadingOpts opts,
                                   const Task<>& work) {
    downloads.Add(key, {work.Result(), opts.BackgroundOpt});
    work.Result().Always([self = weak_from_this(), &downloads, key](const Promise<>& outcome) {
        if (self.expired()) return;
        downloads.Remove(key);
        EventManager::Fire(FinishEvent{key, outcome.IsRejected() ? outcome.Error()->Message() : ""});
    });
    return work.Result();
}

Promise<BundleHandle> AssetBundleLoader::DownloadBundle(const std::string& name, DownloadingOpts opts) {
    return LoadBundle(name, opts).Result();
}

Task<BundleHandle> AssetBundleLoader::LoadBundle(std::string name, DownloadingOpts opts) {
    const bool isInBuild = GetBundleSource(name) == BundlesSource::Client;
    const Promise<> fetch = FetchBundle(name, isInBuild ? ShippedPath(name) : "", opts);
    try {
        co_await fetch;
    } catch (const Runtime::Exception&) {
        if (!IsInProgram(name)) throw;
    }
    co_return OpenBundle(name, GetBundleFile(name, GetBundleSource(name)));
}

Promise<> AssetBundleLoader::FetchBundle(const std::string& name, const std::string& file,
                                         DownloadingOpts opts) {
    if (Download* running = _downloadingBundles.Find(name)) {
        const Promise<> arrival = running->Join(opts);
        // The program's copy is here, whatever becomes of a download.
        return file == ShippedPath(name) ? BringFile(name, file).Result() : arrival;
    }
    if (!Holder.Contains(name))
        return Track<Loading_BundleFinish>(_downloadingBundles, name, opts, BringFile(name, file));
    if (!opts.BackgroundOpt) {
        EventManager::Fire(Loading_BundleProgressChange{name, 1});
        EventManager::Fire(Loading_BundleFinish{name});
    }
    return Promise<>::Resolved();
}

Task<> AssetBundleLoader::BringFile(std::string name, std::string file) {
    co_await Engine::NextFrame();
    if (file != ShippedPath(name)) {
        try {
            if (file.empty()) co_await WaitBundlesInfo();
            const auto fetch = FetchFromCdn(name);
            co_await fetch;
        } catch (const Runtime::Exception& fault) {
            if (TakeFromProgram(name))
                Log::TraceErrorFormat(LogTag::Bundles, "The program's own copy of '{0}' is used: {1}", name,
                                      fault.Message());
            throw;
        }
    } else if (!IsInProgram(name)) {
        LogAndThrow<BundleUnknownStreamingAssetsException>(name);
    }
    ChangeBundleProgress(name, 1);
}

Task<> AssetBundleLoader::FetchFromCdn(std::string name) {
    const CheckDiskSpaceResult space = GetSpaceForDownload(name);
    if (!_cdn->IsCached(name)) RequireSpace(space);
    const auto fetch = _cdn->Fetch(name, InfoProvider->GetBundleUrl(BundlesType(), BundlesSource::CDN, name),
                                   [&](float progress) { ChangeBundleProgress(name, progress); });
    co_await fetch;
}

std::string AssetBundleLoader::ShippedPath(const std::string& name) const {
    return InfoProvider->GetBundleUrl(BundlesType(), BundlesSource::Client, name);
}

const std::string& AssetBundleLoader::ShippedHash(const std::string& name) const {
    if (const std::string* known = _shippedHashes.Find(name)) return *known;
    return _shippedHashes.Add(
        name, IsInProgram(name) ? Engine::BundleHash(Engine::Files::ReadBytes(ShippedPath(name))) : "");
}

bool AssetBundleLoader::IsInProgram(const std::string& name) const {
    return Engine::Files::Exists(ShippedPath(name));
}

std::string AssetBundleLoader::GetBundleFile(const std::string& name, BundlesSource source) const {
    if (source == BundlesSource::Client || !_settings.EnableRemoteBundles || IsTakenFromProgram(name))
        return ShippedPath(name);
    const AssetBundleInfo* info = _cdn->FindBundleInfo(name);
    if (!info || !Engine::IsValidBundleHash(info->Hash)) return {};
    return info->Hash == ShippedHash(name) ? ShippedPath(name)
                                           : Engine::BundleCache::PathOf(name, info->Hash);
}

bool AssetBundleLoader::IsOnDevice(const std::string& name, const std::string& file) const {
    return Holder.Contains(name) || (!file.empty() && Engine::Files::Exists(file));
}

bool AssetBundleLoader::CanOpenFrom(const std::string& name, const std::string& file) const {
    return !Holder.Contains(name) || _openFiles.Get(name) == file;
}

BundleHandle AssetBundleLoader::OpenBundle(const std::string& name, const std::string& file) {
    if (BundleHandle open = Holder.Find(name)) return open;
    std::shared_ptr<Engine::Bundle> bundle;
    try {
        bundle = Engine::Bundle::Open(name, file);
    } catch (const Runtime::IOException&) {
        LogAndThrow<BundleUnknownStreamingAssetsException>(name);
    }
    _openFiles.Set(name, file);
    return Holder.Hold(name, bundle);
}

Promise<> AssetBundleLoader::DownloadTag(const std::string& tag, DownloadingOpts opts,
                                         std::shared_ptr<IBundlesLoader> loader) {
    if (loader->IsTagDownloaded(tag)) {
        if (!opts.BackgroundOpt) {
            EventManager::Fire(Loading_TagProgressChange{tag, 1});
            EventManager::Fire(Loading_TagFinish{tag});
        }
        return Promise<>::Resolved();
    }
    if (!opts.BackgroundOpt) EventManager::Fire(Loading_Started{{tag}});
    Download* running = _downloadingTags.Find(tag);
    return running ? running->Join(opts)
                   : Track<Loading_TagFinish>(_downloadingTags, tag, opts, LoadTag(tag, opts, loader));
}

Task<> AssetBundleLoader::LoadTag(std::string tag, DownloadingOpts opts,
                                  std::shared_ptr<IBundlesLoader> loader) {
    co_await Engine::NextFrame();
    RequireSpace(co_await CheckDiskSpaceForTag(tag));
    std::vector<Promise<>> downloads;
    for (const std::string& name : InfoProvider->GetBundlesForTag(tag)) {
        if (_settings.EnableParallelTagDownload)
            downloads.push_back(Engine::Outcome(loader->DownloadBundle(name)));
        else
            co_await loader->DownloadBundle(name, opts);
    }
    co_await Engine::WhenAll(downloads);
}

Promise<> AssetBundleLoader::DownloadTags(const Names& tags, DownloadingOpts opts,
                                          std::shared_ptr<IBundlesLoader> loader) {
    const auto isDownloaded = [&](const std::string& tag) { return loader->IsTagDownloaded(tag); };
    if (!opts.BackgroundOpt && !std::ranges::all_of(tags, isDownloaded))
        EventManager::Fire(Loading_Started{tags});
    return LoadTags(tags, opts, std::move(loader)).Result();
}

Task<> AssetBundleLoader::LoadTags(Names tags, DownloadingOpts opts, std::shared_ptr<IBundlesLoader> loader) {
    co_await Engine::NextFrame();
    co_await WaitBundlesInfo();
    uint64_t size = 0;
    for (const std::string& tag : tags) size += loader->IsTagDownloaded(tag) ? 0 : GetTagSize(tag, false);
    RequireSpace(_diskSpaceResolver.GetResult(size));
    for (const std::string& tag : tags) co_await DownloadTag(tag, opts, loader);
}

bool AssetBundleLoader::IsBundleDownloaded(const std::string& name) const {
    return GetBundleSource(name) == BundlesSource::Client ||
           IsOnDevice(name, GetBundleFile(name, BundlesSource::CDN));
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
    co_return GetSpaceForDownload(name);
}

CheckDiskSpaceResult AssetBundleLoader::GetSpaceForDownload(const std::string& name) const {
    const uint64_t size = GetBundleSize(name, false);
    if (size == 0) LogAndThrow<BundleSizeNotFoundException>(name);
    return _diskSpaceResolver.GetResult(size);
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
