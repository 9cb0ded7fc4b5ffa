#pragma once

#include "ql/packs/CdnResourcesExternalSettings.h"
#include "ql/packs/ResourcePack.h"

namespace QL {

/// The packs on this device: those that ship with the program, and those in the folder of downloads. It
/// remembers which files that folder holds, so that asking for a pack does not touch the disk.
class FileSystemResourcesSource {
public:
    explicit FileSystemResourcesSource(CdnResourcesExternalSettings settings);

    /// Follows a download's name until it is found sound.
    static constexpr std::string_view UncheckedExtension = ".tmp";

    const CdnResourcesExternalSettings Settings;

    bool HasResourcePack(const std::string& packId) const {
        return HasResourcesOnDisk(packId) || HasEmbeddedResources(packId);
    }
    bool HasResourceOnDisk(const std::string& packId, const std::string& name) const;
    bool HasResourcesOnDisk(const std::string& packId) const;
    bool HasEmbeddedResources(const std::string& packId) const;
    /// Null when a picture that it must have does not load. A download that is damaged is dropped, so that it
    /// comes again.
    std::shared_ptr<const ResourcePack> GetResourcePack(const std::string& packId);
    /// Null for a file that is no picture, or a suspiciously small one.
    std::shared_ptr<Engine::Sprite> TryLoadResource(const std::string& path) const;

    void ReloadDownloadedResourcesInfo();
    void RegisterResourceAsAvailable(const std::string& path);
    std::string GetDownloadedResourcePath(const std::string& packId, const std::string& name) const;
    static std::string GetResourceId(const std::string& packId, const std::string& name) {
        return packId + "_" + name;
    }

private:
    using PictureLoader = std::function<std::shared_ptr<Engine::Sprite>(const std::string& name)>;

    std::shared_ptr<const ResourcePack> BuildPack(const std::string& packId, std::string_view operation,
                                                  const PictureLoader& load) const;
    std::shared_ptr<Engine::Sprite> LoadOrDropDownloaded(const std::string& packId, const std::string& name);
    std::string EmbeddedPath(const std::string& packId, const std::string& name) const;
    std::string CachedPath(const std::string& fileName) const;

    Runtime::OrderedSet<std::string> _downloaded;  // "<pack>_<name>"
};

}  // namespace QL
