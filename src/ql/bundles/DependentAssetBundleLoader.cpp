#include "ql/bundles/DependentAssetBundleLoader.h"

#include <algorithm>

#include "engine/files/Archive.h"
#include "engine/files/Files.h"
#include "engine/files/Resources.h"
#include "engine/tasks/Waits.h"
#include "ql/bundles/AssetBundleLoader.h"
#include "ql/bundles/BundleExceptions.h"
#include "ql/core/EnumFactory.h"
#include "ql/docs/XmlExtensions.h"
#include "ql/log/Log.h"

namespace QL {

using Engine::Promise;
using Engine::Task;

Promise<BundleHandle> DependentAssetBundleLoader::DownloadBundle(const std::string& name,
                                                                 DownloadingOpts opts) {
    return LoadBundle(name, opts).Result();
}

Task<BundleHandle> DependentAssetBundleLoader::LoadBundle(std::string name, DownloadingOpts opts) {
    ReadManifest(BundlesSource::Client);
    Choice choice;
    do {
        choice = Choose(name);
        try {
            if (!_loader->Holder.Contains(name) && IsPublished(name)) {
                const auto lists = LoadLists();
                co_await lists;
                choice = Choose(name);
            }
            const auto fetch = FetchBundles(choice.Files, opts);
            co_await fetch;
        } catch (const Runtime::Exception&) {
            // When it was somebody else's download that failed, the copy that is here serves all the same.
            if (!_loader->TakeFromProgram(name) && Choose(name) == choice && !IsOnDevice(choice)) throw;
        }
        // Meanwhile others may have opened, and a new list may have come.
    } while (Choose(name) != choice || !IsOnDevice(choice));

    std::vector<BundleHandle> bundles;
    for (const auto& [each, file] : choice.Files) {
        if (!_loader->Holder.Contains(each)) _needsOfOpen.Set(each, GetNeeds(each, choice.Source));
        bundles.push_back(_loader->OpenBundle(each, file));
    }
    const BundleHandle bundle = bundles.back();
    bundles.pop_back();
    _loader->Holder.SetDependencies(name, std::move(bundles));
    co_return bundle;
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
        ReadManifest(BundlesSource::CDN);
    } catch (const Runtime::Exception&) {
        if (!_loader->IsInProgram(name)) throw;
        _loader->TakeFromProgram(name);
    }
}

void DependentAssetBundleLoader::ReadManifest(BundlesSource source) {
    constexpr const char* asset = "AssetBundleManifest";
    const std::string name = ManifestName(), file = _loader->GetBundleFile(name, source);
    if (_manifests.Contains(file) || !Engine::Files::Exists(file)) return;
    Engine::Resources files;
    files.AddArchive(Engine::Archive::FromFile(file));
    const std::optional<std::string> text = files.Text(asset);
    if (!text)
        Log::TraceException(Runtime::ExceptionPtr::Make<AssetNotFoundException>(name, asset), true).Rethrow();

    const Engine::XmlDocument document = Engine::XmlDocument::Parse(*text);
    Needs needs;
    for (const Engine::XmlNode& node : document.Root().Children("bundle"))
        needs.Set(GetNotEmptyStringAttr(node, "name"), LoadNodeList(node, "needs", "name"));
    _manifests.Set(file, std::move(needs));
}

DependentAssetBundleLoader::Choice DependentAssetBundleLoader::Choose(const std::string& name) const {
    if (IsPublished(name)) {
        const Choice published = GetChoice(name, BundlesSource::CDN);
        const auto fits = [this](const auto& bundle) {
            return !_loader->IsTakenFromProgram(bundle.Key) && _loader->CanOpenFrom(bundle.Key, bundle.Value);
        };
        const bool isWhole =
            !_loader->IsTakenFromProgram(ManifestName()) && std::ranges::all_of(published.Files, fits);
        // What only the CDN has comes all the same, with what is at hand.
        if (isWhole || !_loader->IsInProgram(name)) return published;
    }
    return GetChoice(name, BundlesSource::Client);
}

bool DependentAssetBundleLoader::IsPublished(const std::string& name) const {
    return !_loader->IsTakenFromProgram(name) &&
           std::ranges::any_of(GetChoice(name, BundlesSource::Client).Files, [this](const auto& bundle) {
               return _loader->GetBundleSource(bundle.Key) == BundlesSource::CDN ||
                      !_loader->CanOpenFrom(bundle.Key, bundle.Value);
           });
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
    const Needs* manifest = _manifests.Find(_loader->GetBundleFile(ManifestName(), source));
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
        return _loader->IsBundleCurrentDownloading(bundle.Key);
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

void DependentAssetBundleLoader::UnloadBundle(const std::string& name) {
    _loader->UnloadBundle(name);
}

void DependentAssetBundleLoader::UnloadBundles() {
    _loader->UnloadBundles();
}

void DependentAssetBundleLoader::CancelDownloads() {
    _loader->CancelDownloads();
}

int32_t DependentAssetBundleLoader::GetDownloadingBundleCount(bool onlyForeground) const {
    return _loader->GetDownloadingBundleCount(onlyForeground);
}

int32_t DependentAssetBundleLoader::GetDownloadingTagCount(bool onlyForeground) const {
    return _loader->GetDownloadingTagCount(onlyForeground);
}

Promise<> DependentAssetBundleLoader::WaitBundlesInfo() {
    return LoadLists().Result();
}

void DependentAssetBundleLoader::MarkBundlesInfoExpired() {
    _loader->MarkBundlesInfoExpired();
}

BundlesType DependentAssetBundleLoader::BundlesType() const {
    return _loader->BundlesType();
}

void DependentAssetBundleLoader::SetBundlesType(QL::BundlesType type) {
    _loader->SetBundlesType(type);
}

}  // namespace QL
