#pragma once

#include <map>

#include "libs/ad_network/remote/StaticRequestManager.h"

namespace Quenlor::Ostrel {

enum class CachedFileType : int32_t { Icon, Static, Video, EndCard };

struct CacheFileRequest {
    CachedFileType Type;
    std::string RemoteUrl;
    Ostrel::RequestTimer RequestTimer;
};

/// The path of a file in the cache. While anybody holds it, the file is not evicted.
using CachedPath = std::shared_ptr<const std::string>;

struct CacheResultDto {
    bool Success() const { return CachedUrl != nullptr; }

    CachedPath CachedUrl = {};
    ErrorDto Error = {};
};

/// The files of ads on the device, by their kind and the address they came from. Requests for a file that is
/// on its way share the download. Of each kind it keeps a few, and deletes the oldest that nobody needs. It
/// remembers nothing from one run to the next, and no fault of the disk leaves it as an exception.
class CacheStateManager {
public:
    CacheStateManager(NetworkContext& context, StaticRequestManager& staticRequestManager)
        : _context(context),
          _log(context.Common.LogCallback, "Quenlor.CacheStateManager"),
          _requests(staticRequestManager) {}

    static std::string Folder();
    void CleanupCacheDirectoryOnStartup();

    /// From its file, or else from its server; that saves nothing.
    Engine::Task<TexturePtr> TryLoadCachedSprite(CacheFileRequest request);
    CacheResultDto TrySaveSpriteToCache(CachedFileType type, const std::string& remoteUrl,
                                        const std::shared_ptr<Engine::Sprite>& sprite);
    Engine::Task<CacheResultDto> TrySaveVideoToCache(FileRequest request);
    /// Takes a file over as the newest of its kind, in place of what it had from that address.
    CachedPath RecordToCache(CachedFileType type, const std::string& remoteUrl, std::string cachedUrl);
    /// Forgets what it has from that address, and deletes the file.
    void ResetCache(CachedFileType type, const std::string& remoteUrl);

    TexturePtr TryLoadTextureFromFile(const std::string& filePath) const;
    std::shared_ptr<Engine::Sprite> TryLoadSpriteFromFile(const std::string& filePath) const {
        return SpriteUtils::CreateSpriteFromTexture(TryLoadTextureFromFile(filePath));
    }

private:
    struct CachedFileEntry {
        std::string RemoteUrl;
        CachedPath CachedUrl;
    };

    /// Null when there is none, or its file is gone.
    CachedPath TryGetCacheEntry(CachedFileType type, const std::string& remoteUrl);
    void TryToCleanUpCache(CachedFileType type);
    std::string GetOperationName(CachedFileType type) const;
    Engine::Task<CacheResultDto> DownloadVideo(FileRequest request);
    /// In a catch block.
    CacheResultDto GetError() const;

    NetworkContext& _context;
    const QL::PrefixedLog _log;
    StaticRequestManager& _requests;
    /// The oldest first.
    std::map<CachedFileType, std::vector<CachedFileEntry>> _entries;
    std::map<std::pair<CachedFileType, std::string>, Engine::Task<TexturePtr>> _imageDownloads;
    std::map<std::string, Engine::Task<CacheResultDto>> _videoDownloads;
};

/// How the clients of the exchanges get the pictures of an ad.
class CachedRequestManager {
public:
    explicit CachedRequestManager(CacheStateManager& cache) : _cache(cache) {}

    Engine::Task<TexturePtr> LoadIconWithCache(const FileRequest& request) {
        return Load(CachedFileType::Icon, request);
    }
    Engine::Task<TexturePtr> LoadStaticAdWithCache(const FileRequest& request) {
        return Load(CachedFileType::Static, request);
    }
    Engine::Task<TexturePtr> LoadEndCardWithCache(const FileRequest& request) {
        return Load(CachedFileType::EndCard, request);
    }

private:
    Engine::Task<TexturePtr> Load(CachedFileType type, const FileRequest& request) {
        return _cache.TryLoadCachedSprite({type, request.RemoteUrl, request.RequestTimer});
    }

    CacheStateManager& _cache;
};

}  // namespace Quenlor::Ostrel
