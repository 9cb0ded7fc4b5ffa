#pragma once

#include <functional>
#include <string>
#include <vector>

#include "ql/packs/CdnResourcesIntervalDownloader.h"

namespace QL {

/// What the packs of one owner consist of, and where they lie.
struct CdnResourcesExternalSettings {
    /// The pictures that every pack must have, and those that it may.
    std::vector<std::string> ResourceNames;
    std::vector<std::string> OptionalResourceNames = {};
    /// While it gives an empty address, nothing is downloaded.
    std::function<std::string()> BaseResourcesDownloadUrlGetter;
    DownloadIntervalSet ResourcesDownloadIntervalSet = {};
    QL::LogCallback LogCallback;
    /// {0} the base address, {1} the pack's id, {2} the picture's name
    std::string RemoteResourcePathFormat = "{0}/{1}_{2}.png";
    /// Among the program's own resources: {0} is "<pack>_<name>"
    std::string EmbeddedResourcePathFormat;
    /// {0} the player's data folder, {1} the file's name
    std::string CachedResourcePathFormat;
    bool RestartDownloadsForReadyResourcePacks = true;
    int MaxActiveWebRequestsCount = 10;
    /// Finished downloads wait for ProcessAllWaitingDownloads; else each is installed as it arrives.
    bool ManuallyTriggerDownloadsProcessing = true;
};

}  // namespace QL
