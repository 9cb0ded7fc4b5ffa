#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/graphics/Material.h"
#include "engine/text/TextStyle.h"

namespace Engine {

class AudioClip;
class Font;
class GlyphAtlas;
class Sprite;

/// Pictures, fonts, sounds and materials by name. Files are read when they are first asked for, and kept
/// while somebody uses them. What is missing is replaced by something that can be seen, or by silence; the
/// console names it once.
class Assets {
public:
    static Assets& Get();

    /// Gives the content of the file with that name, which has no extension; nothing when there is none.
    using Reader = std::function<std::optional<std::string>(const std::string& name)>;
    /// Open bundles add themselves; the last one is asked first, the program's own resources at the end.
    void AddSource(const void* owner, Reader reader);
    void RemoveSource(const void* owner);

    std::shared_ptr<Engine::Sprite> Sprite(std::string_view name);
    /// "Round-Regular" brings "Round-Bold" along, as its bold face, when there is one. Null when there is no
    /// font at all.
    std::shared_ptr<Engine::Font> Font(std::string_view name);
    std::shared_ptr<AudioClip> Sound(std::string_view name);
    /// To copy; plain when there is none.
    const Engine::Material& Material(std::string_view name);
    /// Known by its Name from here on.
    void AddMaterial(Engine::Material material);

    /// Whether there is a file of that name.
    bool Contains(std::string_view name) const;

    /// Any of those three, by its class.
    template <class T>
    std::shared_ptr<T> Load(std::string_view name);
    /// The name under which it was loaded; empty when it was not.
    std::string NameOf(const void* asset) const;

    /// Forgets what nobody uses any more.
    void ReleaseUnused();

    /// The pictures inside texts: <sprite="icons" name="coin"> is "icons/coin", or else "icons".
    std::shared_ptr<const InlineSprites> TextSprites() const { return _textSprites; }

    /// The font of texts that name none.
    std::string DefaultFont = "fonts/OrvantaRound-Regular";

private:
    struct Entry {
        std::shared_ptr<void> Asset;
        bool IsSubstitute = false;
    };
    using Maker = std::shared_ptr<void> (*)(Assets& assets, const std::string& name,
                                            const std::optional<std::string>& file);

    Assets();

    template <class T>
    static std::shared_ptr<void> Make(Assets& assets, const std::string& name,
                                      const std::optional<std::string>& file);
    std::shared_ptr<void> Load(const std::type_info& type, std::string name, Maker make);
    std::optional<std::string> Read(const std::string& name) const;
    void ForgetSubstitutes();
    void Report(const char* kind, const std::string& name);

    std::vector<std::pair<const void*, Reader>> _sources;
    std::map<std::pair<std::type_index, std::string>, Entry> _entries;
    std::map<std::string, Engine::Material, std::less<>> _materials;
    std::shared_ptr<const InlineSprites> _textSprites;
    std::shared_ptr<GlyphAtlas> _atlas;
    std::set<std::string> _reported;
};

}  // namespace Engine
