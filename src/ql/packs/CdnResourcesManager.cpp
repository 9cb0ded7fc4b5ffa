#include "ql/packs/CdnResourcesManager.h"

#include "ql/log/PrefixedLog.h"
#include "ql/packs/CdnResourcesDownloadManager.h"
#include "ql/packs/FileSystemResourcesSource.h"

namespace QL {

static constexpr std::string_view ManagerPrefix = "Quenlor.CdnResourcesManager";

CdnResourcesManager::CdnResourcesManager(PackIds getResourcePackIds, CdnResourcesExternalSettings settings)
    : _getResourcePackIds(std::move(getResourcePackIds)),
      _files(std::make_shared<FileSystemResourcesSource>(std::move(settings))),
      _downloads(std::make_shared<CdnResourcesDownloadManager>(_files)) {}

bool CdnResourcesManager::IsResourcePackReady(const std::string& packId) const {
    if (packId.empty()) return false;
    if (_loaded.Contains(packId)) return true;
    const PrefixedLog log(_files->Settings.LogCallback, ManagerPrefix);
    const bool isReady = _files->HasResourcePack(packId);
    log.Info(isReady ? "IsResourcePackReady: found resource pack for id '{0}' in 'FileSystemResourcesSource'"
                     : "IsResourcePackReady: resource pack for id '{0}' is not ready",
             packId);
    return isReady;
}

std::shared_ptr<const ResourcePack> CdnResourcesManager::GetResourcePack(const std::string& packId) {
    if (const auto loaded = _loaded.Get(packId)) return loaded;
    const PrefixedLog log(_files->Settings.LogCallback, ManagerPrefix);
    if (!IsResourcePackReady(packId)) {
        log.Info("GetResourcePack: Can't find resources for id '{0}' in local storages", packId);
        return nullptr;
    }
    const std::shared_ptr<const ResourcePack> pack = _files->GetResourcePack(packId);
    if (!pack) {
        log.Error(
            "GetResourcePack: Something strange happened. One of the sources reports having needed "
            "resources, but then every source returns null");
        return nullptr;
    }
    log.Info("GetResourcePack: loaded resources for id '{0}' from 'FileSystemResourcesSource'", packId);
    return _loaded.Add(packId, pack);
}

void CdnResourcesManager::RefreshResourcesDownloads() {
    _downloads->Downloader->DropAllCurrentDownloads();
    if (!_getResourcePackIds) return;
    for (const std::string& packId : _getResourcePackIds()) {
        if (_files->Settings.RestartDownloadsForReadyResourcePacks || !IsResourcePackReady(packId))
            _downloads->AddResourcesDownload(packId);
    }
}

Engine::Task<> CdnResourcesManager::ProcessAllWaitingDownloads(Engine::CancellationToken cancellation) {
    return _downloads->ProcessAllWaitingResults(std::move(cancellation));
}

void CdnResourcesManager::ReloadCachedResourcesInfo() {
    _loaded.Clear();
    _files->ReloadDownloadedResourcesInfo();
}

void CdnResourcesManager::Deinit() {
    _downloads->Downloader->Deinit();
}

}  // namespace QL
