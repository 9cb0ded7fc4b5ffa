#include "engine/bundles/Bundle.h"

#include <algorithm>
#include <filesystem>

#include "engine/assets/Assets.h"
#include "engine/files/Files.h"
#include "engine/objects/World.h"
#include "engine/templates/TemplateLibrary.h"
#include "engine/xml/XmlDocument.h"

namespace Engine {

namespace {

std::vector<std::weak_ptr<Bundle>>& OpenBundles() {
    static std::vector<std::weak_ptr<Bundle>> bundles;
    return bundles;
}

bool IsTemplate(const std::string& text) {
    const XmlDocument document = XmlDocument::Parse(text);
    return document.Root().HasName("object") || document.Root().HasName("use");
}

}  // namespace

std::shared_ptr<Bundle> Bundle::Open(const std::string& name, const std::string& file) {
    if (std::shared_ptr<Bundle> open = Find(name)) return open;
    const auto bundle = std::make_shared<Bundle>(name, Archive::FromFile(file, {.UnpackedSize = 128 << 20}));
    std::erase_if(OpenBundles(), [](const auto& weak) { return weak.expired(); });
    OpenBundles().push_back(bundle);
    return bundle;
}

std::shared_ptr<Bundle> Bundle::Find(std::string_view name) {
    for (const auto& weak : OpenBundles()) {
        const std::shared_ptr<Bundle> bundle = weak.lock();
        if (bundle && bundle->Name == name) return bundle;
    }
    return nullptr;
}

std::optional<std::string> Bundle::Text(const std::string& path) {
    if (const size_t slash = path.find('/'); path.starts_with('@') && slash != path.npos) {
        const std::shared_ptr<Bundle> bundle = Find(path.substr(1, slash - 1));
        return bundle ? bundle->Files().Text(path.substr(slash + 1)) : std::nullopt;
    }
    for (auto weak = OpenBundles().rbegin(); weak != OpenBundles().rend(); ++weak) {
        const std::shared_ptr<Bundle> bundle = weak->lock();
        if (!bundle) continue;
        if (std::optional<std::string> text = bundle->Files().Text(path)) return text;
    }
    return Resources::Shared().Text(path);
}

Bundle::Bundle(std::string name, Archive archive) : Name(std::move(name)) {
    _files.AddArchive(std::move(archive));
    Assets::Get().AddSource(this, [this](const std::string& path) { return _files.Bytes(path); });
}

Bundle::~Bundle() {
    Assets::Get().RemoveSource(this);
}

bool Bundle::HasPicture(const std::string& name) const {
    return Contains(name + ".svg") || Contains(name + ".png") || Contains(name + ".jpg");
}

bool Bundle::HasSound(const std::string& name) const {
    return Contains(name + ".ogg") || Contains(name + ".wav");
}

Ref<SceneObject> Bundle::Template(const std::string& name) const {
    const std::optional<std::string> text = _files.Text(name + ".xml");
    return text && IsTemplate(*text) ? Templates().Model("@" + Name + "/" + name) : nullptr;
}

std::vector<std::string> TemplatesAmong(const Resources& files) {
    std::vector<std::string> templates;
    for (const std::string& name : files.Names()) {
        if (name.ends_with(".xml") && IsTemplate(*files.Text(name)))
            templates.push_back(name.substr(0, name.size() - 4));
    }
    return templates;
}

TemplateLibrary& Templates() {
    struct GameTemplates : TemplateLibrary {
        GameTemplates() : TemplateLibrary(&Bundle::Text) {}
    };
    return World::Get().Part<GameTemplates>();
}

const std::string& ContentFolder() {
    static const std::string folder = [] {
        for (std::filesystem::path above = std::filesystem::read_symlink("/proc/self/exe").parent_path();;
             above = above.parent_path()) {
            const std::string content = (above / "content").string();
            if (Files::Exists(content + "/app.zip")) return content;
            if (above == above.root_path())
                throw Runtime::IOException("The game's content is missing: build it with tools/build");
        }
    }();
    return folder;
}

std::string ShippedBundle(std::string_view name) {
    if (!Files::IsPlainName(name))
        throw Runtime::IOException("No bundle is called '" + std::string(name) + "'");
    return Files::Combine(ContentFolder() + "/bundles", name);
}

}  // namespace Engine
