#include "engine/assets/Assets.h"

#include <algorithm>

#include "engine/assets/Asset.h"
#include "engine/audio/AudioClip.h"
#include "engine/files/Resources.h"
#include "engine/graphics/Sprite.h"
#include "engine/objects/Console.h"
#include "engine/templates/TemplateException.h"
#include "engine/text/Font.h"
#include "engine/text/GlyphAtlas.h"
#include "runtime/Describe.h"

namespace Engine {

namespace {

class AssetSprites : public InlineSprites {
public:
    std::shared_ptr<Sprite> Find(std::string_view asset, std::string_view name) const override {
        const std::string full = std::string(asset) + "/" + std::string(name);
        return Assets::Get().Sprite(Assets::Get().Contains(full) ? full : asset);
    }
};

}  // namespace

Assets& Assets::Get() {
    static Assets assets;
    return assets;
}

Assets::Assets() : _textSprites(std::make_shared<AssetSprites>()), _atlas(std::make_shared<GlyphAtlas>()) {}

void Assets::AddSource(const void* owner, Reader reader) {
    _sources.emplace_back(owner, std::move(reader));
    ForgetSubstitutes();
}

void Assets::RemoveSource(const void* owner) {
    std::erase_if(_sources, [&](const auto& source) { return source.first == owner; });
}

std::optional<std::string> Assets::Read(const std::string& name) const {
    for (auto source = _sources.rbegin(); source != _sources.rend(); ++source) {
        if (auto file = source->second(name)) return file;
    }
    return Resources::Shared().Bytes(name);
}

bool Assets::Contains(std::string_view name) const {
    for (const auto& [key, entry] : _entries) {
        if (key.second == name && !entry.IsSubstitute) return true;
    }
    const std::string path(name);
    return Resources::Shared().Contains(path) ||
           std::ranges::any_of(_sources, [&](const auto& source) { return source.second(path).has_value(); });
}

std::shared_ptr<void> Assets::Load(const std::type_info& type, std::string name, Maker make) {
    const std::pair key(std::type_index(type), std::move(name));
    const auto known = _entries.find(key);
    if (known != _entries.end()) return known->second.Asset;
    const std::optional<std::string> file = Read(key.second);
    std::shared_ptr<void> asset = make(*this, key.second, file);
    _entries[key] = {asset, !file};
    return asset;
}

template <>
std::shared_ptr<void> Assets::Make<Sprite>(Assets& assets, const std::string& name,
                                           const std::optional<std::string>& file) {
    if (file) return Engine::Sprite::Load(name, *file);
    assets.Report("sprite", name);
    return Engine::Sprite::Substitute(name);
}

template <>
std::shared_ptr<void> Assets::Make<AudioClip>(Assets& assets, const std::string& name,
                                              const std::optional<std::string>& file) {
    if (file) return std::make_shared<AudioClip>(name, *file);
    assets.Report("sound", name);
    return AudioClip::Silent(name);
}

template <>
std::shared_ptr<void> Assets::Make<Font>(Assets& assets, const std::string& name,
                                         const std::optional<std::string>& file) {
    if (file) {
        try {
            // The letters of fonts that are all gone would fill it for nothing.
            if (assets._atlas.use_count() == 1) assets._atlas = std::make_shared<GlyphAtlas>();
            const auto font = std::make_shared<Engine::Font>(*file, assets._atlas);
            constexpr std::string_view regular = "-Regular";
            if (name.ends_with(regular)) {
                const std::string bold = name.substr(0, name.size() - regular.size()) + "-Bold";
                if (assets.Contains(bold)) font->Bold = assets.Font(bold);
            }
            return font;
        } catch (const Runtime::FormatException& error) {
            Console::Warning("The font " + name + " is broken: " + error.Message());
        }
    } else {
        assets.Report("font", name);
    }
    return name == assets.DefaultFont ? nullptr : assets.Font(assets.DefaultFont);
}

template <class T>
std::shared_ptr<T> Assets::Load(std::string_view name) {
    return std::static_pointer_cast<T>(Load(typeid(T), std::string(name), &Make<T>));
}

std::shared_ptr<Sprite> Assets::Sprite(std::string_view name) {
    return Load<Engine::Sprite>(name);
}
std::shared_ptr<Font> Assets::Font(std::string_view name) {
    return Load<Engine::Font>(name);
}
std::shared_ptr<AudioClip> Assets::Sound(std::string_view name) {
    return Load<AudioClip>(name);
}

void Assets::Report(const char* kind, const std::string& name) {
    if (!_reported.insert(name).second) return;
    Console::Warning(TemplatePlace::Prefix() + "There is no " + kind + " " + name);
}

const Material& Assets::Material(std::string_view name) {
    const auto found = _materials.find(name);
    if (found != _materials.end()) return found->second;
    Report("material", std::string(name));
    return Engine::Material::Plain();
}

void Assets::AddMaterial(Engine::Material material) {
    const std::string name = material.Name;
    _materials.insert_or_assign(name, std::move(material));
}

std::string Assets::NameOf(const void* asset) const {
    for (const auto& [key, entry] : _entries) {
        if (asset && entry.Asset.get() == asset) return key.second;
    }
    return {};
}

void Assets::ReleaseUnused() {
    std::erase_if(_entries, [](const auto& entry) { return entry.second.Asset.use_count() <= 1; });
}

/// A new source may have what was missing.
void Assets::ForgetSubstitutes() {
    std::erase_if(_entries, [](const auto& entry) { return entry.second.IsSubstitute; });
}

template <class T>
Asset<T>::Asset(std::string_view name)
    : std::shared_ptr<T>(name.empty() ? nullptr : Assets::Get().Load<T>(name)) {}

template <class T>
std::string Asset<T>::ToString() const {
    return Assets::Get().NameOf(this->get());
}

template class Asset<Sprite>;
template class Asset<Font>;
template class Asset<AudioClip>;

static std::string ToText(const Material& material) {
    return material.Name;
}

}  // namespace Engine

namespace Runtime {

using namespace Engine;

/// Templates name the material that an object's own one starts from.
template <>
std::optional<Material> ParseValue(std::string_view name) {
    return Assets::Get().Material(name);
}

static const ValueRegistration<Asset<Sprite>> sprite("Engine.Sprite");
static const ValueRegistration<Asset<Font>> font("Engine.Font");
static const ValueRegistration<Asset<AudioClip>> sound("Engine.AudioClip");
static const ValueRegistration<Material> material("Engine.Material");

}  // namespace Runtime
