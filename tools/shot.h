#pragma once

#include <string>
#include <vector>

#include "engine/bundles/Bundle.h"
#include "engine/files/Files.h"

struct ScreenShape {
    int Width, Height;
};
/// A tall phone, a small one, a tablet and a desktop.
inline constexpr ScreenShape ScreenShapes[] = {{1080, 2340}, {750, 1334}, {1536, 2048}, {1920, 1080}};

/// All that players get, open at once, and the names of the templates in it.
struct ShippedContent {
    ShippedContent() {
        using namespace Engine;
        Resources::Shared().AddArchive(Archive::FromFile(ContentFolder() + "/app.zip"));
        Templates = TemplatesAmong(Resources::Shared());
        for (const std::string& file : Files::List(ContentFolder() + "/bundles")) {
            if (file.ends_with(".xml")) continue;
            _bundles.push_back(Bundle::Open(file.substr(file.rfind('/') + 1), file));
            for (const std::string& name : TemplatesAmong(_bundles.back()->Files()))
                Templates.push_back(name);
        }
    }

    std::vector<std::string> Templates;

private:
    std::vector<std::shared_ptr<Engine::Bundle>> _bundles;
};
