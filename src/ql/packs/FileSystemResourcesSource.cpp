#include "ql/packs/FileSystemResourcesSource.h"

#include <algorithm>
#include <filesystem>

#include "engine/assets/Assets.h"
#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "engine/files/Resources.h"
#include "engine/graphics/PictureFiles.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "ql/log/PrefixedLog.h"

namespace QL {

namespace {

constexpr std::string_view SourcePrefix = "Quenlor.FileSystemResourcesSource";

std::shared_ptr<Engine::Sprite> LoadSpriteFile(const std::string& path, const LogCallback& callback) {
    constexpr int leastSize = 50;
    const PrefixedLog log(callback, "Quenlor.SpriteFileSystemResourceLoader");
    try {
        const auto texture =
            Engine::Texture::Decode(Engine::PictureFiles::RequireBitmap(Engine::Files::ReadBytes(path)));
        if (texture->Width() >= leastSize && texture->Height() >= leastSize) {
            const auto sprite = std::make_shared<Engine::Sprite>(path, texture);
            sprite->Pivot = {0, 0};
            return sprite;
        }
        log.Error("IsSpriteValid: texture size is suspicious at '{0}': {1}x{2}", path, texture->Width(),
                  texture->Height());
    } catch (const Runtime::Exception& error) {
        log.Error("LoadResource: Failed to load sprite from '{0}': {1}", path, error.Message());
    }
    return nullptr;
}

}  // namespace

FileSystemResourcesSource::FileSystemResourcesSource(CdnResourcesExternalSettings settings)
    : Settings(std::move(settings)) {
    ReloadDownloadedResourcesInfo();
}

bool FileSystemResourcesSource::HasResourceOnDisk(const std::string& packId, const std::string& name) const {
    return _downloaded.Contains(GetResourceId(packId, name));
}

bool FileSystemResourcesSource::HasResourcesOnDisk(const std::string& packId) const {
    return std::ranges::all_of(Settings.ResourceNames,
                               [&](const std::string& name) { return HasResourceOnDisk(packId, name); });
}

bool FileSystemResourcesSource::HasEmbeddedResources(const std::string& packId) const {
    return std::ranges::all_of(Settings.ResourceNames, [&](const std::string& name) {
        return Engine::Resources::Shared().Contains(EmbeddedPath(packId, name));
    });
}

std::shared_ptr<const ResourcePack> FileSystemResourcesSource::GetResourcePack(const std::string& packId) {
    const PrefixedLog log(Settings.LogCallback, SourcePrefix);
    log.Info("GetResourcePack: Trying to load resource pack '{0}' from disk or resources", packId);
    if (HasEmbeddedResources(packId)) {
        return BuildPack(packId, "TryLoadFromEmbeddedResources", [&](const std::string& name) {
            const std::string path = EmbeddedPath(packId, name);
            return Engine::Resources::Shared().Contains(path) ? Engine::Assets::Get().Sprite(path) : nullptr;
        });
    }
    if (!HasResourcesOnDisk(packId)) return nullptr;
    const auto pack = BuildPack(packId, "TryLoadFromDisk",
                                [&](const std::string& name) { return LoadOrDropDownloaded(packId, name); });
    if (!pack)
        log.Warning("GetResourcePack: Failed to load resources from resources for id {0} from disk", packId);
    return pack;
}

std::shared_ptr<Engine::Sprite> FileSystemResourcesSource::LoadOrDropDownloaded(const std::string& packId,
                                                                                const std::string& name) {
    if (!HasResourceOnDisk(packId, name)) return nullptr;
    const std::string path = GetDownloadedResourcePath(packId, name);
    if (const auto sprite = TryLoadResource(path)) return sprite;
    _downloaded.Remove(GetResourceId(packId, name));
    try {
        Engine::Files::Delete(path);
    } catch (const Runtime::IOException& error) {
        PrefixedLog(Settings.LogCallback, SourcePrefix)
            .Error("GetResourcePack: failed to delete invalid file at '{0}': {1}", path, error.Message());
    }
    return nullptr;
}

std::shared_ptr<const ResourcePack> FileSystemResourcesSource::BuildPack(const std::string& packId,
                                                                         std::string_view operation,
                                                                         const PictureLoader& load) const {
    const auto pack = std::make_shared<ResourcePack>(ResourcePack{packId});
    for (const std::string& name : Settings.ResourceNames) {
        if (!pack->Resources.Set(name, load(name))) return nullptr;
    }
    for (const std::string& name : Settings.OptionalResourceNames) {
        if (pack->Resources.Contains(name)) {
            PrefixedLog(Settings.LogCallback, SourcePrefix)
                .Error("{0}: duplicate resource name '{1}' in resource pack '{2}'", operation, name, packId);
        } else if (const auto sprite = load(name)) {
            pack->Resources.Add(name, sprite);
        }
    }
    return pack;
}

std::shared_ptr<Engine::Sprite> FileSystemResourcesSource::TryLoadResource(const std::string& path) const {
    const PrefixedLog log(Settings.LogCallback, SourcePrefix);
    std::string_view name = path;
    if (name.ends_with(UncheckedExtension)) name.remove_suffix(UncheckedExtension.size());
    if (!Engine::Files::Exists(path) || !(name.ends_with(".png") || name.ends_with(".jpg"))) {
        log.Info("TryLoadResource: resource loader does not support the resource at path '{0}'", path);
        return nullptr;
    }
    const auto sprite = LoadSpriteFile(path, Settings.LogCallback);
    if (!sprite) log.Info("TryLoadResource: failed to load resource from path '{0}'", path);
    return sprite;
}

void FileSystemResourcesSource::ReloadDownloadedResourcesInfo() {
    _downloaded.Clear();
    for (const std::string& path : Engine::Files::List(CachedPath(""), "*.png")) {
        const std::string id = std::filesystem::path(path).stem();
        _downloaded.Add(id);
        PrefixedLog(Settings.LogCallback, SourcePrefix)
            .Info("CacheInfoAboutDownloadedResources: found resource '{0}'", id);
    }
}

void FileSystemResourcesSource::RegisterResourceAsAvailable(const std::string& path) {
    const std::string id = std::filesystem::path(path).stem();
    _downloaded.Add(id);
    PrefixedLog(Settings.LogCallback, SourcePrefix)
        .Info("RegisterResourceAsAvailable: resource '{0}' is now available", id);
}

std::string FileSystemResourcesSource::GetDownloadedResourcePath(const std::string& packId,
                                                                 const std::string& name) const {
    return CachedPath(GetResourceId(packId, name) + ".png");
}

std::string FileSystemResourcesSource::EmbeddedPath(const std::string& packId,
                                                    const std::string& name) const {
    return Runtime::Format(Settings.EmbeddedResourcePathFormat, GetResourceId(packId, name));
}

std::string FileSystemResourcesSource::CachedPath(const std::string& fileName) const {
    return Runtime::Format(Settings.CachedResourcePathFormat, Engine::Device::Shared().DataFolder(),
                           fileName);
}

}  // namespace QL
