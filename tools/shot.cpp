/*
 * Builds a template in a world of its own, lets it run for a second and saves the screen as a PNG.
 * One template is drawn at one size, or all shipped ones at each of the four shapes, after a trial
 * run has sorted out those that complain. Resources, templates, texts and the screen's size are
 * shared by the whole process, so the shipped content must be loaded before anything is shown, and
 * the size set before the world is made.
 */
#include "shot.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>

#include "engine/assets/Look.h"
#include "engine/device/Device.h"
#include "engine/objects/Console.h"
#include "engine/objects/World.h"
#include "engine/templates/TemplateLibrary.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Stage.h"
#include "engine/xml/XmlDocument.h"
#include "game/config/ConfigParser.h"
#include "game/config/localization/LocaleConfig.h"
#include "game/core/localization/LocalizationSystem.h"
#include "ql/configs/serializer/CustomXmlParser.h"

namespace {

using namespace Engine;

constexpr const char* Help = R"(Usage: tools/shot TEMPLATE OUT.png [WIDTHxHEIGHT]
       tools/shot --all FOLDER
Draws what a player sees one second after a template has appeared. TEMPLATE is a name, "Widgets/Panel", or an
XML file of your own. Without a size the screen is that of a phone; --all takes every template that ships and
needs no running game, on four screens. tools/tour draws the rest, with real contents.
)";

void LoadTexts() {
    const std::string xml = Resources::Shared().Text("Configs/Locales/LocaleConfig_English.xml").value();
    Rerorod::LocaleConfig config;
    Rerorod::ConfigParser().ParseConfig(config, XmlDocument::Parse(xml).Root());
    Rerorod::LocalizationSystem::Instance().UpdateLocaleTranslations(config.Translations);
}

void Show(const std::string& name, World& world) {
    if (name.starts_with("Scenes/"))
        throw Runtime::InvalidOperationException("A scene starts the whole game: see tools/tour");
    LoadLook();
    LoadTexts();
    Ref<SceneObject> parent;
    // A template with a canvas of its own, even on an inactive object, is built without a parent.
    // Any other gets a canvas to be drawn on and a paper-coloured background.
    if (!Templates().Model(name)->GetComponentInChildren<Canvas>(Inactive::Include)) {
        parent = SceneObject::Create("Screen");
        parent->AddComponent<Canvas>();
        parent->AddComponent<Image>()->Color = Templates().Styles.Get<Color>("paper");
    }
    Templates().Build(name, parent);
    world.Run(1);
}

void Draw(const std::string& name, const std::string& path, ScreenShape size) {
    // Comes before the world, so that the template is laid out for this size from the start. Each
    // picture has a new world, and nothing is left over from the last.
    Device::Shared().Profile.Screen.Resize(size.Width, size.Height);
    World world;
    Show(name, world);
    RenderToPng(world, path, size.Width, size.Height);
}

/// Many windows ask the running game for their contents, and complain when there is none.
bool StandsAlone(const std::string& name) {
    // The recorder must be there before the world and outlast it, so that lines written while the
    // world is taken down count too.
    const ConsoleRecorder console;
    Guard([&] {
        World world;
        Show(name, world);
    });
    return console.Lines.empty();
}

void DrawAll(const std::vector<std::string>& templates, const std::string& folder) {
    Files::CreateFolder(folder);
    for (const std::string& name : templates) {
        if (!StandsAlone(name)) {
            std::printf("%s lives only in the whole game: see tools/tour\n", name.c_str());
            continue;
        }
        // The slash would ask for a subfolder: "Widgets/Panel" becomes
        // "Widgets-Panel-750x1334.png".
        std::string file = name;
        std::replace(file.begin(), file.end(), '/', '-');
        for (const ScreenShape size : ScreenShapes)
            Draw(name, Runtime::Format("{0}/{1}-{2}x{3}.png", folder, file, size.Width, size.Height), size);
    }
}

}  // namespace

int main(int argc, char** argv) {
    const std::vector<std::string> arguments(argv + 1, argv + argc);
    // The first shape is the default; sscanf writes over it only when a third argument is given.
    ScreenShape size = ScreenShapes[0];
    if (arguments.size() < 2 || arguments.size() > 3 ||
        (arguments.size() == 3 && std::sscanf(argv[3], "%dx%d", &size.Width, &size.Height) != 2)) {
        std::fputs(Help, stderr);
        return 2;
    }
    try {
        const ShippedContent content;
        if (arguments[0] == "--all") {
            DrawAll(content.Templates, arguments[1]);
            return 0;
        }
        std::string name = arguments[0];
        // A file of one's own joins the resources under its bare name, so "my/Panel.xml" is then
        // built as "Panel".
        if (name.ends_with(".xml")) {
            name = std::filesystem::path(name).stem();
            Resources::Shared().Add(name + ".xml", Files::ReadText(arguments[0]));
        }
        Draw(name, arguments[1], size);
        return 0;
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s\n", e.what());
        return 1;
    }
}
