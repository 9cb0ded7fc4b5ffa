#pragma once

#include <memory>
#include <string>
#include <vector>

#include "libs/ad_common/AdUnit.h"
#include "libs/ad_system/state/AdSystemRuntimeState.h"

namespace Quenlor {

class AdCommonSettings;

/// The pictures and videos of the creatives: those in the device's cache, and behind them those that came
/// with the app. The names are a server's, so one that would lead out of the cache finds nothing. Failures
/// are logged, never thrown.
class CreativeFiles {
public:
    explicit CreativeFiles(const AdCommonSettings& commonSettings) : _commonSettings(commonSettings) {}

    // For a show; empty when there is none
    std::shared_ptr<Engine::Sprite> LoadSprite(const std::string& spriteName) const;
    std::string LoadVideoUrl(const std::string& resource) const;
    std::shared_ptr<const Engine::VideoClip> LoadVideoClip(const std::string& resource) const;

    static bool IsResourceEmbedded(const std::string& fileName);
    static std::string EmbeddedPath(const std::string& fileName);
    static std::string CachePath(const std::string& fileName);
    /// Where a download goes until it is found sound.
    static std::string TemporaryPath(const std::string& fileName) { return CachePath(fileName) + ".tmp"; }

    /// Whether a sound copy lies in the cache; another is deleted.
    bool IsCached(const RemoteResourceState& file) const;
    /// Takes a finished download into the cache, when it is whole and sound.
    bool TryApplyRemoteResourceToFile(const RemoteResourceState& file,
                                      const Engine::HttpCall& download) const;
    void TryCleanupUnusedRemoteResources(const std::vector<std::string>& usedNames) const;

private:
    bool ValidateOrDelete(const std::string& path, FileKind kind, std::string_view operation) const;
    bool ValidateBasicFileContent(const std::string& path) const;
    bool ValidateFullFileContent(const std::string& path, FileKind kind) const;
    std::shared_ptr<Engine::Sprite> TryLoadSpriteFromFile(const std::string& path) const;

    const AdCommonSettings& _commonSettings;
};

}  // namespace Quenlor
