/*
 * Finds the pictures and videos of the creatives by name and takes new downloads into the device's
 * cache. A sprite is looked for in the cache first and then among the app's resources, while a
 * video comes from two separate calls: a path into the cache, or a clip from the resources. A
 * download waits under a temporary name until its sizes agree and its content passes, and only
 * then moves to the name that the lookups use. Nothing is remembered between calls, so the files
 * on disk are the only record.
 */
#include "libs/ad_system/CreativeFiles.h"

#include <algorithm>

#include "engine/files/Files.h"
#include "engine/files/Resources.h"
#include "engine/graphics/PictureFiles.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "engine/net/HttpCall.h"
#include "engine/video/VideoClip.h"
#include "libs/ad_common/AdCommonSettings.h"
#include "runtime/Numbers.h"

namespace Quenlor {

namespace Files = Engine::Files;

namespace {

// The shorter side decides, and exactly 100 still passes: 320x99 is refused, 100x100 is accepted.
constexpr float SmallestPicture = 100;

std::optional<std::string> ReadEmbedded(const std::string& fileName) {
    if (!Files::IsPlainName(fileName)) return std::nullopt;
    return Engine::Resources::Shared().Bytes(CreativeFiles::EmbeddedPath(fileName));
}

// Tells only that a file of that name exists, not that its content is good; IsCached adds that
// test. The name has to be checked first, as CachePath joins it to the folder unaltered.
bool LiesInCache(const std::string& fileName) {
    return Files::IsPlainName(fileName) && Files::Exists(CreativeFiles::CachePath(fileName));
}

}  // namespace

bool CreativeFiles::IsResourceEmbedded(const std::string& fileName) {
    return Files::IsPlainName(fileName) && Engine::Resources::Shared().Contains(EmbeddedPath(fileName));
}

// Drops the last extension, since resources are looked up without one: "banner.final.png" becomes
// "AdSystem/banner.final". A name without a dot stays whole, because rfind then gives npos. Two
// names that differ only in the extension lead to the same resource.
std::string CreativeFiles::EmbeddedPath(const std::string& fileName) {
    return "AdSystem/" + fileName.substr(0, fileName.rfind('.'));
}

std::string CreativeFiles::CachePath(const std::string& fileName) {
    return Engine::Device::Shared().DataFolder() + "/AdSystem/Cache/" + fileName;
}

std::shared_ptr<Engine::Sprite> CreativeFiles::LoadSprite(const std::string& spriteName) const {
    if (spriteName.empty()) return nullptr;
    if (LiesInCache(spriteName)) {
        // A cached file that cannot be decoded does not end the search; the embedded copy is tried
        // next.
        if (auto sprite = TryLoadSpriteFromFile(CachePath(spriteName))) return sprite;
    }
    if (const auto file = ReadEmbedded(spriteName)) return Engine::Sprite::Load(spriteName, *file);
    _commonSettings.LogError(
        "Quenlor.AdSystemResourceManager.LoadSprite: failed to load sprite from cache at '{0}' and resources "
        "at '{1}'",
        CachePath(spriteName), EmbeddedPath(spriteName));
    return nullptr;
}

// Catches std::exception and not just file errors, because the bytes also go through a bitmap
// check and a decoder. Validation uses this too, so a null result also gets a picture refused
// there.
std::shared_ptr<Engine::Sprite> CreativeFiles::TryLoadSpriteFromFile(const std::string& path) const {
    try {
        const auto texture =
            Engine::Texture::Decode(Engine::PictureFiles::RequireBitmap(Files::ReadBytes(path)));
        _commonSettings.Log(
            "Quenlor.AdSystemResourceManager.TryLoadSpriteFromFile: sprite {0}x{1} successfully loaded from "
            "'{2}'",
            texture->Width(), texture->Height(), path);
        return std::make_shared<Engine::Sprite>(path, texture);
    } catch (const std::exception& error) {
        _commonSettings.LogError(
            "Quenlor.AdSystemResourceManager.TryLoadSpriteFromFile: failed to load sprite from '{0}' = {1}",
            path, error);
        return nullptr;
    }
}

// Does not open or validate the file. An empty answer means that the cache has none; LoadVideoClip
// is the call that looks in the resources.
std::string CreativeFiles::LoadVideoUrl(const std::string& resource) const {
    return LiesInCache(resource) ? CachePath(resource) : "";
}

std::shared_ptr<const Engine::VideoClip> CreativeFiles::LoadVideoClip(const std::string& resource) const {
    if (resource.empty()) return nullptr;
    if (auto file = ReadEmbedded(resource))
        return std::make_shared<Engine::VideoClip>(Engine::VideoClip{resource, *std::move(file)});
    _commonSettings.LogError(
        "Quenlor.AdSystemResourceManager.LoadVideoClip: failed to load video clip from resources at '{0}'",
        EmbeddedPath(resource));
    return nullptr;
}

// The order matters: an absent file is simply not cached, without an error in the log, and only
// one that exists goes on to be validated and perhaps deleted. A picture is decoded on each call,
// so this is not a cheap question.
bool CreativeFiles::IsCached(const RemoteResourceState& file) const {
    return LiesInCache(file.FileName) &&
           ValidateOrDelete(CachePath(file.FileName), file.FileKind, "TryLoadRemoteResource");
}

bool CreativeFiles::TryApplyRemoteResourceToFile(const RemoteResourceState& file,
                                                 const Engine::HttpCall& download) const {
    const std::string& url = download.Request().Url;
    const std::string temporary = TemporaryPath(file.FileName), path = CachePath(file.FileName);
    const int64_t received = download.DownloadedBytes();
    if (received == 0) {
        return _commonSettings.LogError(
            "Quenlor.AdSystemResourceManager.TryApplyRemoteResourceToFile: invalid download size, "
            "downloadedBytes = {0}, url = '{1}', responseCode = {2}",
            received, url, download.Status());
    }
    const std::string& header = download.Headers().Get("Content-Length");
    const std::optional<int64_t> announced = Runtime::ParseStrictInteger(header);
    // Text that is no integer refuses the download, while a missing header goes on with the
    // received count alone.
    if (!announced && !header.empty()) {  // a body that is sent in chunks has none
        return _commonSettings.LogError(
            "Quenlor.AdSystemResourceManager.TryApplyRemoteResourceToFile: 'Content-Length' is not present, "
            "value is '{0}', url = '{1}', responseCode = {2}",
            header, url, download.Status());
    }
    _commonSettings.Log(
        "Quenlor.AdSystemResourceManager.TryApplyRemoteResourceToFile: remote resource downloaded from '{0}' "
        "to '{1}'",
        url, temporary);
    if (!ValidateBasicFileContent(temporary)) return false;
    try {
        // Three numbers have to agree. With 5000 bytes received and 5000 announced, a file of 4096
        // is refused. Without a header, value_or(size) compares the size with itself, so only the
        // received count is tested.
        if (const int64_t size = Files::Size(temporary);
            size != received || size != announced.value_or(size)) {
            return _commonSettings.LogError(
                "Quenlor.AdSystemResourceManager.TryApplyRemoteResourceToFile: invalid file size, "
                "downloadedBytes = {0}, contentLength = {1}, tmpFileSize = {2}, url = '{3}', tmpCachePath = "
                "'{4}'",
                received, announced, size, url, temporary);
        }
        // Before it gets its name: should a picture ever end the game, the next start does not find it.
        if (!ValidateOrDelete(temporary, file.FileKind, "TryApplyRemoteResourceToFile")) return false;
        // The target comes first, the source second. From here on the lookups can find the file.
        Files::Replace(path, temporary);
    } catch (const Engine::FileException& error) {
        return _commonSettings.LogError(
            "Quenlor.AdSystemResourceManager.TryApplyRemoteResourceToFile: failed to move resource from "
            "'{0}' to '{1}' = {2}",
            temporary, path, error.Message());
    }
    _commonSettings.Log(
        "Quenlor.AdSystemResourceManager.TryApplyRemoteResourceToFile: remote resource successfully moved "
        "from '{0}' to '{1}'",
        temporary, path);
    return true;
}

// A file that fails either test is removed, so that later lookups do not find it. When the
// deletion itself fails, that is logged under the caller's operation name and the answer is still
// false.
bool CreativeFiles::ValidateOrDelete(const std::string& path, FileKind kind,
                                     std::string_view operation) const {
    if (ValidateBasicFileContent(path) && ValidateFullFileContent(path, kind)) return true;
    try {
        Files::Delete(path);
    } catch (const Engine::FileException& error) {
        _commonSettings.LogError(
            "Quenlor.AdSystemResourceManager.{0}: failed to delete invalid file at '{1}' = {2}", operation,
            path, error.Message());
    }
    return false;
}

bool CreativeFiles::ValidateBasicFileContent(const std::string& path) const {
    try {
        if (!Files::Exists(path))
            return _commonSettings.LogError(
                "Quenlor.AdSystemResourceManager.ValidateBasicFileContent: no file found at '{0}'", path);
        if (Files::Size(path) == 0)
            return _commonSettings.LogError(
                "Quenlor.AdSystemResourceManager.ValidateBasicFileContent: no data found at '{0}'", path);
    } catch (const Engine::FileException& error) {
        return _commonSettings.LogError(
            "Quenlor.AdSystemResourceManager.ValidateBasicFileContent: failed to validate file at '{0}' = "
            "{1}",
            path, error.Message());
    }
    _commonSettings.Log(
        "Quenlor.AdSystemResourceManager.ValidateBasicFileContent: file potentially valid at '{0}'", path);
    return true;
}

// Whether a video is one shows only when it plays.
bool CreativeFiles::ValidateFullFileContent(const std::string& path, FileKind kind) const {
    if (kind == FileKind::Video) return true;
    const auto sprite = TryLoadSpriteFromFile(path);
    if (!sprite)
        return _commonSettings.LogError(
            "Quenlor.AdSystemResourceManager.ValidateFullFileContent: no texture found at '{0}'", path);
    if (const Engine::Vector2 size = sprite->Size(); std::min(size.X, size.Y) < SmallestPicture) {
        return _commonSettings.LogError(
            "Quenlor.AdSystemResourceManager.ValidateFullFileContent: texture size is suspicious at '{0}' = "
            "{1}x{2}",
            path, size.X, size.Y);
    }
    _commonSettings.Log(
        "Quenlor.AdSystemResourceManager.ValidateFullFileContent: texture is potentially valid at '{0}'",
        path);
    return true;
}

// Deletes each listed file whose name is not in usedNames, so an empty list clears them all. A
// leftover download such as "a.png.tmp" goes too, even when "a.png" is in use, as whole names are
// compared.
void CreativeFiles::TryCleanupUnusedRemoteResources(const std::vector<std::string>& usedNames) const {
    const std::string folder = CachePath("");
    if (!Files::FolderExists(folder)) return;
    _commonSettings.Log(
        "Quenlor.AdSystemResourceManager.TryCleanupUnusedRemoteResources: remove unused files from '{0}'",
        folder);
    for (const std::string& path : Files::List(folder)) {
        const std::string name = path.substr(path.rfind('/') + 1);
        if (std::ranges::any_of(
                usedNames, [&](const std::string& used) { return Runtime::EqualsIgnoreCase(used, name); }))
            continue;
        // Each file has its own try, so one that cannot be deleted does not keep the rest.
        try {
            Files::Delete(path);
            _commonSettings.Log(
                "Quenlor.AdSystemResourceManager.TryCleanupUnusedRemoteResources: file at '{0}' successfully "
                "removed",
                path);
        } catch (const Engine::FileException& error) {
            _commonSettings.LogError(
                "Quenlor.AdSystemResourceManager.TryCleanupUnusedRemoteResources: failed to remove file at "
                "'{0}' = {1}",
                path, error.Message());
        }
    }
}

}  // namespace Quenlor
