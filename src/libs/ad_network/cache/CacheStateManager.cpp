/*
 * Keeps downloaded ad files on disk and finds them again by kind and remote address. A lookup
 * searches the entries in memory and checks that the file still exists; when pictures and videos
 * have to be downloaded, callers that ask for the same one meanwhile share a single download.
 * Saved files get a fresh random name in the cache folder and enter the list through
 * RecordToCache, which then trims that kind to its limit. The shared path pointers double as
 * locks: trimming passes over a file whose path is still held outside the list.
 */
#include "libs/ad_network/cache/CacheStateManager.h"

#include <algorithm>

#include "engine/files/Files.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "runtime/Describe.h"
#include "runtime/Random.h"

namespace Quenlor::Ostrel {

DESCRIBE_ENUM(CachedFileType, "Quenlor.OstrelAdNetwork.Cache.CachedFileType", Icon, Static, Video, EndCard)

namespace Files = Engine::Files;

namespace {

// A soft limit for each kind; Static and EndCard both fall through to 4. TryToCleanUpCache lets a
// kind exceed it while too many of its files are held.
size_t MaxCount(CachedFileType type) {
    return type == CachedFileType::Icon ? 10 : type == CachedFileType::Video ? 2 : 4;
}

/// With its dot. The address comes from outside: only a few letters and digits of it get into a path.
std::string ExtensionOf(std::string_view url) {
    // The query and fragment go first, since a dot in them would be taken for the extension:
    // "clip.mp4?v=1.2" becomes "clip.mp4" and gives ".mp4".
    url = url.substr(0, url.find_first_of("?#"));
    const size_t dot = url.rfind('.');
    if (dot == url.npos) return {};
    const std::string_view extension = url.substr(dot + 1);
    // The parameter is unsigned because isalnum is undefined for negative values, which a plain
    // char may have. The test also rejects a slash, so "host.com/video", whose last dot lies in
    // the host, gives no extension.
    const auto isPlain = [](unsigned char character) { return std::isalnum(character) != 0; };
    return extension.size() <= 8 && std::ranges::all_of(extension, isPlain) ? std::string(url.substr(dot))
                                                                            : "";
}

std::string NewCachePath(const std::string& extension) {
    // Done at each call, because CleanupCacheDirectoryOnStartup removes the folder itself and not
    // just what is in it.
    Files::CreateFolder(CacheStateManager::Folder());
    return CacheStateManager::Folder() + "/" + Runtime::NewGuid() + extension;
}

/// Joins the download of that key, or starts it. It is forgotten as it ends, before those who wait go on.
template <class Key, class Download, class Start>
Download JoinOrStart(std::map<Key, Download>& running, const Key& key, const Start& start) {
    // Whoever joins gets the download as it was first started; its own start, with its own timer,
    // is not used.
    if (const auto found = running.find(key); found != running.end()) return found->second;
    const Download download = start();
    // Entered before the callback is attached, so that a download that has already ended is taken
    // out again too. The callback copies the key, as the caller's may be gone by then, but refers
    // to the map, which must therefore outlive the download.
    running.emplace(key, download);
    download.Result().Always([&running, key](const auto&) { running.erase(key); });
    return download;
}

}  // namespace

std::string CacheStateManager::Folder() {
    return Engine::Device::Shared().DataFolder() + "/OstrelAdNetwork/Cache";
}

// Files from an earlier run have no entry in memory and could never be found or evicted, so the
// whole folder goes. It doesn't touch the entries of this run, so it belongs before the first
// save.
void CacheStateManager::CleanupCacheDirectoryOnStartup() {
    try {
        Files::DeleteFolder(Folder());
    } catch (const Runtime::Exception& failure) {
        _log.Error("CleanupCacheDirectoryOnStartup: failed to cleanup cache directory = {0}, exception = {1}",
                   Folder(), failure);
    }
}

Engine::Task<TexturePtr> CacheStateManager::TryLoadCachedSprite(CacheFileRequest request) {
    if (const CachedPath path = TryGetCacheEntry(request.Type, request.RemoteUrl)) {
        if (const TexturePtr texture = TryLoadTextureFromFile(*path)) co_return texture;
        _context.Log.Error(
            "CachedRequestManager.TryLoadCachedSprite: failed to load texture from file, remoteUrl = {0}, "
            "cachedUrl = {1}",
            request.RemoteUrl, *path);
        // An unreadable file is dropped along with its entry. This call ends without a picture,
        // but the next one for that address finds no entry and downloads it.
        ResetCache(request.Type, request.RemoteUrl);
        co_return nullptr;
    }
    // The kind is part of the key, so one address asked for as an icon and as an end card is
    // downloaded twice. The lambda may capture the request by reference because JoinOrStart runs
    // it at once or not at all.
    const auto download = JoinOrStart(_imageDownloads, std::pair(request.Type, request.RemoteUrl), [&] {
        return _requests.LoadImage({request.RemoteUrl, GetOperationName(request.Type), request.RequestTimer});
    });
    co_return co_await download;
}

CacheResultDto CacheStateManager::TrySaveSpriteToCache(CachedFileType type, const std::string& remoteUrl,
                                                       const std::shared_ptr<Engine::Sprite>& sprite) {
    // What is already cached wins: the picture passed in is then neither encoded nor written.
    if (const CachedPath path = TryGetCacheEntry(type, remoteUrl)) return {path};
    try {
        // Thrown inside the try block, so that a missing picture comes back as an error result
        // like a failed write.
        if (!sprite) throw Runtime::ArgumentNullException("There is no picture of " + remoteUrl);
        const std::string path = NewCachePath(".png");
        Files::Write(path, sprite->Texture->EncodePng());
        return {RecordToCache(type, remoteUrl, path)};
    } catch (...) {
        return GetError();
    }
}

Engine::Task<CacheResultDto> CacheStateManager::TrySaveVideoToCache(FileRequest request) {
    if (const CachedPath path = TryGetCacheEntry(CachedFileType::Video, request.RemoteUrl))
        co_return CacheResultDto{path};
    const auto download =
        JoinOrStart(_videoDownloads, request.RemoteUrl, [&] { return DownloadVideo(request); });
    co_return co_await download;
}

Engine::Task<CacheResultDto> CacheStateManager::DownloadVideo(FileRequest request) {
    try {
        // The file gets this name only when it is whole.
        const std::string path = NewCachePath(ExtensionOf(request.RemoteUrl));
        const auto download = _requests.LoadFile(request.RemoteUrl, path, request.RequestTimer);
        const std::optional<ErrorDto> error = co_await download;
        // A failed download is never recorded, so a later request for the address starts afresh.
        if (error) co_return CacheResultDto{nullptr, *error};
        co_return CacheResultDto{RecordToCache(CachedFileType::Video, request.RemoteUrl, path)};
    } catch (...) {
        co_return GetError();
    }
}

TexturePtr CacheStateManager::TryLoadTextureFromFile(const std::string& filePath) const {
    try {
        return Engine::Texture::Decode(Files::ReadBytes(filePath));
    } catch (...) {
        _context.ReportCaught();
        return nullptr;
    }
}

CachedPath CacheStateManager::TryGetCacheEntry(CachedFileType type, const std::string& remoteUrl) {
    const auto entry = std::ranges::find(_entries[type], remoteUrl, &CachedFileEntry::RemoteUrl);
    if (entry == _entries[type].end()) return nullptr;
    // The returned pointer counts as a holder, which protects the file from trimming for as long
    // as the caller keeps it.
    if (Files::Exists(*entry->CachedUrl)) return entry->CachedUrl;
    ResetCache(type, remoteUrl);
    return nullptr;
}

CachedPath CacheStateManager::RecordToCache(CachedFileType type, const std::string& remoteUrl,
                                            std::string cachedUrl) {
    const auto path = std::make_shared<const std::string>(std::move(cachedUrl));
    std::erase_if(_entries[type], [&](const CachedFileEntry& entry) { return entry.RemoteUrl == remoteUrl; });
    _entries[type].push_back({remoteUrl, path});
    // The local path is a second holder of the new entry, so this trimming can't delete the file
    // just recorded, even if all older ones are held.
    TryToCleanUpCache(type);
    return path;
}

void CacheStateManager::ResetCache(CachedFileType type, const std::string& remoteUrl) {
    const auto entry = std::ranges::find(_entries[type], remoteUrl, &CachedFileEntry::RemoteUrl);
    if (entry == _entries[type].end()) return;
    // Copied because erasing the entry destroys its pointer, perhaps the last one. The entry goes
    // before the file, so it is gone even when the deletion fails. Holders of the path are not
    // considered here; only TryToCleanUpCache does that.
    const CachedPath path = entry->CachedUrl;
    _entries[type].erase(entry);
    try {
        Files::Delete(*path);
    } catch (...) {
        _context.ReportCaught();
    }
}

void CacheStateManager::TryToCleanUpCache(CachedFileType type) {
    const std::vector<CachedFileEntry>& entries = _entries[type];
    if (entries.size() <= MaxCount(type))
        _log.Info("TryToCleanUpCache: type = '{0}', nothing to clean up, current cache size = {1}", type,
                  entries.size());
    while (entries.size() > MaxCount(type)) {
        // A count of 1 means that only the list holds the path. With videos A, B and C, a limit of
        // 2 and A held by a waiting ad, B is removed although A is older. If all are held, the
        // list stays too long until the next file of this kind is recorded.
        const auto oldest = std::ranges::find_if(
            entries, [](const CachedFileEntry& entry) { return entry.CachedUrl.use_count() == 1; });
        if (oldest == entries.end()) return;
        // A copy, since ResetCache destroys the entry that owns the string.
        const std::string key = oldest->RemoteUrl;
        _log.Info("TryToCleanUpCache: type = '{0}', remove oldest video entry, key = {1}", type, key);
        ResetCache(type, key);
    }
}

std::string CacheStateManager::GetOperationName(CachedFileType type) const {
    if (type == CachedFileType::Icon) return "app_icon_request_time";
    if (type == CachedFileType::Static) return "static_request_time";
    if (type == CachedFileType::EndCard) return "end_card_request_time";
    // Videos end up here too; they have no name because LoadFile is called without one.
    _log.Error("GetOperationName: unknown type = {0}", type);
    return {};
}

CacheResultDto CacheStateManager::GetError() const {
    const Runtime::ExceptionPtr failure = _context.ReportCaught();
    return {nullptr, {failure->TypeName(), failure->ToString()}};
}

}  // namespace Quenlor::Ostrel
