#include "ql/bundles/DependentAssetBundleLoader.h"

#include <algorithm>

#include "engine/files/Archive.h"
#include "engine/files/Files.h"
#include "engine/files/Resources.h"
#include "engine/tasks/Waits.h"
#include "ql/bundles/BundleExceptions.h"
#include "ql/core/EnumFactory.h"
#include "ql/docs/XmlExtensions.h"
#include "ql/log/Log.h"

namespace QL {

using Engine::Promise;
using Engine::Task;

Task<BundleHandle> DependentAssetBundleLoader::LoadBundle(std::string name, DownloadingOpts opts) {
    while (true) {
        Choice choice = Choose(name);
        try {
            if (MayBeOutdated(choice)) {
                const auto lists = LoadLists();
                co_await lists;
                choice = Choose(name);
            }
            const auto fetch = FetchBundles(choice.Files, opts);
            co_await fetch;
            // Meanwhile others may have opened, and a new list may have come.
            if (Choose(name) == choice && IsOnDevice(choice)) co_return Open(choice);
        } catch (const Runtime::Exception&) {
            if (!_loader->TakeFromProgram(name) && Choose(name) == choice) throw;
        }
    }
}

BundleHandle DependentAssetBundleLoader::Open(const Choice& choice) {
    std::vector<BundleHandle> bundles;
    for (const auto& [name, file] : choice.Files) {
        if (!_loader->Holder.Contains(name)) _needsOfOpen.Set(name, GetNeeds(name, choice.Source));
        bundles.push_back(_loader->OpenBundle(name, file));
    }
    const BundleHandle bundle = bundles.back();
    bundles.pop_back();
    _loader->Holder.SetDependencies(bundle->Name, std::move(bundles));
    return bundle;
}

/// Those that are needed first: without them nobody wants the last one.
Task<> DependentAssetBundleLoader::FetchBundles(Files files, DownloadingOpts opts) {
    std::vector<Promise<>> arrivals;
    for (const auto& [name, file] : files) {
        const bool isLast = arrivals.size() + 1 == files.Count();
        if (isLast) co_await Engine::WhenAll(arrivals);
        arrivals.push_back(_loader->FetchBundle(name, file, opts));
    }
    co_await arrivals.back();
}

Task<> DependentAssetBundleLoader::LoadLists() {
    co_await _loader->WaitBundlesInfo();
    const std::string name = ManifestName(), file = _loader->GetBundleFile(name, BundlesSource::CDN);
    if (_manifests.Contains(file)) co_return;
    const Promise<> fetch = _loader->FetchBundle(name, file, {.BackgroundOpt = true});
    try {
        co_await fetch;
        const std::string newest = _loader->GetBundleFile(name, BundlesSource::CDN);
        ReadManifest(newest);
        if (!_loader->IsOnDevice(name, newest)) co_await LoadLists();  // a newer list has come meanwhile
    } catch (const Runtime::Exception&) {
        if (!_loader->IsInProgram(name)) throw;
        _loader->TakeFromProgram(name);
    }
}

void DependentAssetBundleLoader::ReadManifest(const std::string& file) const {
    constexpr const char* asset = "AssetBundleManifest";
    if (_manifests.Contains(file) || !Engine::Files::Exists(file)) return;
    Engine::Resources files;
    files.AddArchive(Engine::Archive::FromFile(file));
    const std::optional<std::string> text = files.Text(asset);
    if (!text)
        Log::TraceException(Runtime::ExceptionPtr::Make<AssetNotFoundException>(ManifestName(), asset), true)
            .Rethrow();

    const Engine::XmlDocument document = Engine::XmlDocument::Parse(*text);
    Needs needs;
    for (const Engine::XmlNode& node : document.Root().Children("bundle"))
        needs.Set(GetNotEmptyStringAttr(node, "name"), LoadNodeList(node, "needs", "name"));
    _manifests.Set(file, std::move(needs));
}

DependentAssetBundleLoader::Choice DependentAssetBundleLoader::Choose(const std::string& name) const {
    if (IsPublished(name)) {
        Choice published = GetChoice(name, BundlesSource::CDN);
        const auto fits = [this](const auto& bundle) {
            return !_loader->IsTakenFromProgram(bundle.Key) && _loader->CanOpenFrom(bundle.Key, bundle.Value);
        };
        const bool isWhole =
            !_loader->IsTakenFromProgram(ManifestName()) && std::ranges::all_of(published.Files, fits);
        if (isWhole) return published;
        if (!_loader->IsInProgram(name)) {
            // What only the CDN has comes all the same. The rest must go on to fit together without it.
            for (auto& [needed, file] : published.Files) {
                if (_loader->IsInProgram(needed))
                    file = _loader->GetBundleFile(needed, BundlesSource::Client);
            }
            return published;
        }
    }
    return GetChoice(name, BundlesSource::Client);
}

bool DependentAssetBundleLoader::IsPublished(const std::string& name) const {
    return !_loader->IsTakenFromProgram(name) &&
           std::ranges::any_of(GetChoice(name, BundlesSource::Client).Files, [this](const auto& bundle) {
               return IsToComeFromCdn(bundle.Key) || !_loader->CanOpenFrom(bundle.Key, bundle.Value);
           });
}

bool DependentAssetBundleLoader::IsToComeFromCdn(const std::string& name) const {
    return !_loader->Holder.Contains(name) &&
           (_loader->GetBundleSource(name) == BundlesSource::CDN || IsNeededFromCdn(name));
}

/// The program's copy, opened first, would keep out for good what is published and needs another one.
bool DependentAssetBundleLoader::IsNeededFromCdn(const std::string& name) const {
    const std::string file = _loader->GetBundleFile(ManifestName(), BundlesSource::CDN);
    try {
        ReadManifest(file);
    } catch (const Runtime::Exception&) {
        return false;  // damaged on the disk: it comes again with the lists
    }
    const auto isUser = [&](const auto& bundle) {
        return _loader->InfoProvider->HasBundle(bundle.Key) &&
               _loader->GetBundleSource(bundle.Key) == BundlesSource::CDN &&
               std::ranges::count(bundle.Value, name) > 0;
    };
    const Needs* manifest = _manifests.Find(file);
    return manifest && std::ranges::any_of(*manifest, isUser) &&
           _loader->GetBundleFile(name, BundlesSource::CDN) !=
               _loader->GetBundleFile(name, BundlesSource::Client);
}

bool DependentAssetBundleLoader::MayBeOutdated(const Choice& choice) const {
    const auto isAwaited = [this](const auto& bundle) {
        return IsToComeFromCdn(bundle.Key) || !_loader->IsOnDevice(bundle.Key, bundle.Value);
    };
    return choice.Source == BundlesSource::CDN &&
           (!_manifests.Contains(_loader->GetBundleFile(ManifestName(), BundlesSource::CDN)) ||
            std::ranges::any_of(choice.Files, isAwaited));
}

DependentAssetBundleLoader::Choice DependentAssetBundleLoader::GetChoice(const std::string& name,
                                                                         BundlesSource source) const {
    Choice choice{source};
    for (const std::string& needed : GetNeeds(name, source))
        choice.Files.Set(needed, _loader->GetBundleFile(needed, source));
    choice.Files.Set(name, _loader->GetBundleFile(name, source));
    return choice;
}

IBundlesLoader::Names DependentAssetBundleLoader::GetNeeds(const std::string& name,
                                                           BundlesSource source) const {
    if (_loader->Holder.Contains(name)) return _needsOfOpen.Get(name);
    const std::string file = _loader->GetBundleFile(ManifestName(), source);
    if (source == BundlesSource::Client) ReadManifest(file);
    const Needs* manifest = _manifests.Find(file);
    return manifest ? manifest->Get(name) : Names();
}

std::string DependentAssetBundleLoader::ManifestName() const {
    return ConvertToString(BundlesType());
}

bool DependentAssetBundleLoader::IsOnDevice(const Choice& choice) const {
    return std::ranges::all_of(
        choice.Files, [this](const auto& bundle) { return _loader->IsOnDevice(bundle.Key, bundle.Value); });
}

bool DependentAssetBundleLoader::IsBundleDownloaded(const std::string& name) const {
    return IsOnDevice(Choose(name));
}

bool DependentAssetBundleLoader::IsTagDownloaded(const std::string& tag) const {
    return !_loader->IsTagCurrentDownloading(tag) &&
           std::ranges::all_of(_loader->InfoProvider->GetBundlesForTag(tag),
                               [this](const std::string& name) { return IsBundleDownloaded(name); });
}

bool DependentAssetBundleLoader::IsBundleCurrentDownloading(const std::string& name) const {
    return std::ranges::any_of(Choose(name).Files, [this](const auto& bundle) {
        // A download whose place the program's copy has taken may still run.
        return !_loader->Holder.Contains(bundle.Key) && _loader->IsBundleCurrentDownloading(bundle.Key);
    });
}

bool DependentAssetBundleLoader::IsTagCurrentDownloading(const std::string& tag) const {
    return _loader->IsTagCurrentDownloading(tag) ||
           std::ranges::any_of(_loader->InfoProvider->GetBundlesForTag(tag),
                               [this](const std::string& name) { return IsBundleCurrentDownloading(name); });
}

uint64_t DependentAssetBundleLoader::GetBundleSize(const std::string& name, bool onlyNonDownloaded) const {
    uint64_t size = 0;
    for (const auto& [each, file] : Choose(name).Files) {
        if (!onlyNonDownloaded || !_loader->IsOnDevice(each, file))
            size += _loader->GetBundleSize(each, false);
    }
    return size;
}

uint64_t DependentAssetBundleLoader::GetTagSize(const std::string& tag, bool onlyNonDownloaded) const {
    return GetBundlesSize(_loader->InfoProvider->GetBundlesForTag(tag), onlyNonDownloaded);
}

}  // namespace QL
