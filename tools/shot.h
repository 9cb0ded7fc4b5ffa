#pragma once

#include <string>
#include <vector>

#include "engine/bundles/Bundle.h"
#include "engine/files/Archive.h"
#include "engine/files/Files.h"
#include "engine/xml/XmlDocument.h"

/// All that players get, open at once, and the names of the templates in it.
struct ShippedContent {
    ShippedContent() {
        using namespace Engine;
        const std::string app = ContentFolder() + "/app.zip";
        Resources::Shared().AddArchive(Archive::FromFile(app));
        AddTemplates(app);
        for (const std::string& file : Files::List(ContentFolder() + "/bundles")) {
            if (file.ends_with(".xml")) continue;
            _bundles.push_back(Bundle::Open(file.substr(file.rfind('/') + 1), file));
            AddTemplates(file);
        }
    }

    std::vector<std::string> Templates;

private:
    void AddTemplates(const std::string& file) {
        const auto archive = Engine::Archive::FromFile(file);
        for (const auto& entry : archive.Entries()) {
            if (!entry.Name.ends_with(".xml")) continue;
            const auto document = Engine::XmlDocument::Parse(archive.Read(entry));
            if (document.Root().HasName("object") || document.Root().HasName("use"))
                Templates.push_back(entry.Name.substr(0, entry.Name.size() - 4));
        }
    }

    std::vector<std::shared_ptr<Engine::Bundle>> _bundles;
};
