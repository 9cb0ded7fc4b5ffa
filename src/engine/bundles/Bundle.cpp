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

}  // namespace

std::shared_ptr<Bundle> Bundle::Open(const std::string& name, const std::string& file) {
    if (std::shared_ptr<Bundle> open = Find(name)) return open;
    const auto bundle = std::make_shared<Bundle>(name, Archive::FromFile(file));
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

std::vector<std::string> TemplatesAmong(const Resources& files) {
    std::vector<std::string> templates;
    for (const std::string& name : files.Names()) {
        if (!name.ends_with(".xml")) continue;
        const XmlDocument document = XmlDocument::Parse(*files.Text(name));
        const XmlNode root = document.Root();
        if (root.HasName("object") || root.HasName("use"))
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
    return Files::Combine(ContentFolder() + "/bundles", name);
}

}  // namespace Engine
