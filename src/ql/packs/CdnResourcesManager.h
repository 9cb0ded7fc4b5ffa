#pragma once

#include "engine/tasks/Cancellation.h"
#include "ql/packs/CdnResourcesExternalSettings.h"
#include "ql/packs/ResourcePack.h"

namespace QL {

class CdnResourcesDownloadManager;
class FileSystemResourcesSource;

/// Keeps the pictures of one owner's sales or events at hand: it downloads them in the background, says
/// whether a pack is complete, and loads it. Pictures that ship with the program win over downloaded ones.
/// Failures go to the owner's log and end as a pack that is not ready; nothing is thrown.
class CdnResourcesManager {
public:
    /// Names the packs that the owner needs.
    using PackIds = std::function<std::vector<std::string>()>;

    /// Knows at once what earlier runs have downloaded.
    CdnResourcesManager(PackIds getResourcePackIds, CdnResourcesExternalSettings settings);
    ~CdnResourcesManager() { Deinit(); }
    CdnResourcesManager(const CdnResourcesManager&) = delete;

    bool IsResourcePackReady(const std::string& packId) const;
    /// Null when it is not ready.
    std::shared_ptr<const ResourcePack> GetResourcePack(const std::string& packId);

    /// Asks the owner again which packs to download.
    void RefreshResourcesDownloads();
    /// Installs what has arrived, one file a frame.
    Engine::Task<> ProcessAllWaitingDownloads(Engine::CancellationToken cancellation = {});
    /// After files were deleted from the cache's folder.
    void ReloadCachedResourcesInfo();
    /// Nothing is downloaded afterwards.
    void Deinit();

private:
    const PackIds _getResourcePackIds;
    const std::shared_ptr<FileSystemResourcesSource> _files;
    const std::shared_ptr<CdnResourcesDownloadManager> _downloads;
    Runtime::OrderedMap<std::string, std::shared_ptr<const ResourcePack>> _loaded;
};

}  // namespace QL
