#pragma once

#include "engine/tasks/Cancellation.h"
#include "ql/packs/CdnResourcesIntervalDownloader.h"

namespace QL {

class FileSystemResourcesSource;

/// Brings the pictures of packs into the folder of downloads. A file gets its final name only when it is a
/// picture; any other is deleted, and asked for again later. Must be held by a std::shared_ptr.
class CdnResourcesDownloadManager : public std::enable_shared_from_this<CdnResourcesDownloadManager> {
public:
    explicit CdnResourcesDownloadManager(std::shared_ptr<FileSystemResourcesSource> files);

    /// A picture that is on the disk is never fetched again.
    void AddResourcesDownload(const std::string& packId);
    Engine::Task<> ProcessAllWaitingResults(Engine::CancellationToken cancellation);

    const std::shared_ptr<CdnResourcesIntervalDownloader> Downloader;

private:
    bool Install(DownloadResult result);
    bool TryApplyRemoteResourceToFile(const std::string& temporaryPath, const std::string& finalPath) const;

    const std::shared_ptr<FileSystemResourcesSource> _files;
};

}  // namespace QL
