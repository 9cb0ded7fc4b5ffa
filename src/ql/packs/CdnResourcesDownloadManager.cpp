/*
 * Downloads the resource files of packs under temporary names and gives them their final names
 * once they have passed a check. AddResourcesDownload queues a repeating request for each file. A
 * result is installed either at once, in the downloader's callback, or later by
 * ProcessAllWaitingResults, as the settings say. Both ways go through Install, which takes the
 * result off the list, checks and moves the file, and registers it.
 */
#include "ql/packs/CdnResourcesDownloadManager.h"

#include "engine/files/Files.h"
#include "engine/tasks/Waits.h"
#include "ql/log/PrefixedLog.h"
#include "ql/packs/FileSystemResourcesSource.h"

namespace QL {

namespace {

constexpr std::string_view DownloadManagerPrefix = "Quenlor.CdnResourcesDownloadManager";
constexpr int MaxWaitingResults = 50;

}  // namespace

// Downloader has to be declared before _files in the class: its initializer reads files, which the
// second one moves away.
CdnResourcesDownloadManager::CdnResourcesDownloadManager(std::shared_ptr<FileSystemResourcesSource> files)
    : Downloader(std::make_shared<CdnResourcesIntervalDownloader>(
          files->Settings.LogCallback, files->Settings.MaxActiveWebRequestsCount, MaxWaitingResults,
          [this](const DownloadResult& result) {
              // With manual processing the answer is true and the file stays untouched.
              // ProcessAllWaitingResults installs it later and reports a failure itself, through
              // CountDownloadAsFailed.
              return _files->Settings.ManuallyTriggerDownloadsProcessing || Install(result);
          })),
      _files(std::move(files)) {}

void CdnResourcesDownloadManager::AddResourcesDownload(const std::string& packId) {
    const CdnResourcesExternalSettings& settings = _files->Settings;
    const std::string baseUrl = settings.BaseResourcesDownloadUrlGetter();
    if (baseUrl.empty()) return;
    // Ids come from downloaded configs, and become file names.
    if (!Engine::Files::IsPlainName(packId)) {
        PrefixedLog(settings.LogCallback, DownloadManagerPrefix)
            .Error("AddResourcesDownload: invalid pack id '{0}'", packId);
        return;
    }
    for (const auto* names : {&settings.ResourceNames, &settings.OptionalResourceNames}) {
        for (const std::string& name : *names) {
            // The target is the final path with the extension for unchecked files added, which
            // Install cuts off again. The condition holds copies and a share of the files, since
            // it is asked after this call has returned.
            Downloader->AddRepeatingDownloadRequest(
                Runtime::Format(settings.RemoteResourcePathFormat, baseUrl, packId, name),
                settings.ResourcesDownloadIntervalSet,
                _files->GetDownloadedResourcePath(packId, name)
                    .append(FileSystemResourcesSource::UncheckedExtension),
                [files = _files, packId, name] { return !files->HasResourceOnDisk(packId, name); });
        }
    }
}

Engine::Task<> CdnResourcesDownloadManager::ProcessAllWaitingResults(Engine::CancellationToken cancellation) {
    const PrefixedLog log(_files->Settings.LogCallback, DownloadManagerPrefix);
    int processed = 0;
    while (!cancellation.IsCancelled() && !Downloader->WaitingForProcessingResults.empty()) {
        // A copy, because Install takes the entry off the list while its Url is still needed
        // below.
        const DownloadResult result = Downloader->WaitingForProcessingResults.front();
        const bool isInstalled = Install(result);
        log.Info("ProcessAllWaitingResults: processing download result for '{0}'. Is success: {1}",
                 result.Url, isInstalled);
        if (!isInstalled) Downloader->CountDownloadAsFailed(result.Url);
        ++processed;
        // One result a frame, since each is loaded on trial. Cancelling takes effect between two
        // results, and results that arrive during the wait are handled too.
        co_await Engine::NextFrame();
    }
    log.Info(cancellation.IsCancelled()
                 ? "ProcessAllWaitingResults: processing was cancelled. Processed: {0} items"
                 : "ProcessAllWaitingResults: Finished processing. Processed: {0} items",
             processed);
}

// Takes the result by value, as the caller's may be the very entry that is removed. The removal
// comes first, whatever the outcome, so a bad file is not met again by the loop over waiting
// results.
bool CdnResourcesDownloadManager::Install(DownloadResult result) {
    Downloader->RemoveProcessedResult(result);
    const std::string& path = result.ResultFilePath;
    // Cuts by length alone, so the path must end with the extension that AddResourcesDownload
    // added.
    const std::string finalPath =
        path.substr(0, path.size() - FileSystemResourcesSource::UncheckedExtension.size());
    if (!TryApplyRemoteResourceToFile(path, finalPath)) return false;
    // Registered after the move, so that the path made known has a checked file behind it.
    _files->RegisterResourceAsAvailable(finalPath);
    return true;
}

bool CdnResourcesDownloadManager::TryApplyRemoteResourceToFile(const std::string& temporaryPath,
                                                               const std::string& finalPath) const {
    const LogCallback& callback = _files->Settings.LogCallback;
    const PrefixedLog log(callback, DownloadManagerPrefix);
    // Before it gets its name: should a picture ever end the game, the next start does not find it.
    if (!ValidateFile(callback, DownloadManagerPrefix, temporaryPath) ||
        !_files->TryLoadResource(temporaryPath)) {
        // The file is refused either way; a failed deletion is merely logged.
        try {
            Engine::Files::Delete(temporaryPath);
        } catch (const Runtime::IOException& error) {
            log.Error("TryApplyRemoteResourceToFile: failed to delete invalid file at '{0}': {1}",
                      temporaryPath, error.Message());
        }
        return false;
    }
    try {
        Engine::Files::Move(temporaryPath, finalPath);
    } catch (const Runtime::IOException& error) {
        return log.Error("TryApplyRemoteResourceToFile: failed to move resource from '{0}' to '{1}': {2}",
                         temporaryPath, finalPath, error.Message());
    }
    log.Info("TryApplyRemoteResourceToFile: remote resource successfully moved from '{0}' to '{1}'",
             temporaryPath, finalPath);
    return true;
}

}  // namespace QL
