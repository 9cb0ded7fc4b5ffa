#include <benchmark/benchmark.h>

#include "Limits.h"
#include "engine/assets/Look.h"
#include "engine/bundles/Bundle.h"
#include "engine/device/Device.h"
#include "engine/templates/TemplateLibrary.h"
#include "engine/xml/XmlDocument.h"
#include "game/core/context/ConfigsSettingsUtils.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/state/GameState.h"
#include "ql/configs/loader/ConfigsSettings.h"
#include "ql/configs/loader/ConfigsUtils.h"

namespace {

/// What happens before a player sees something, and the reading of every config that ships.
void StartToFirstFrame(benchmark::State& state) {
    Engine::Device::Shared().Profile.DataFolder = "/tmp/orvanta-bench";
    const Engine::Archive files = Engine::Archive::FromFile(Engine::ContentFolder() + "/app.zip");
    for (auto _ : state) {
        Engine::Resources::Shared() = {};
        Engine::Resources::Shared().AddArchive(files);
        QL::ProjectContextResolver::Use(Rerorod::OrvantaContext::CreateProjectContext());
        Engine::World world;
        Rerorod::GameState::TryCreate();

        QL::ConfigsSettings settings;
        Rerorod::ConfigsSettingsUtils::RegisterConfigs(settings);
        int configs = 0;
        for (const Engine::Archive::Entry& entry : files.Entries()) {
            if (entry.IsFolder || !entry.Name.starts_with("Configs/")) continue;
            const auto name =
                QL::ConfigsUtils::TryParseConfigFileName(entry.Name.substr(entry.Name.rfind('/') + 1));
            const auto config = settings.RegisteredConfigs.At(name->Config).Create();
            configs += config->Load(Engine::XmlDocument::Parse(files.Read(entry)).Root());
        }
        if (configs == 0) state.SkipWithError("no configs");

        Engine::LoadLook();
        Engine::Templates().Build("Scenes/EntryPoint");
        world.Step();
    }
}
BENCHMARK(StartToFirstFrame)->Unit(benchmark::kMillisecond)->Iterations(1);
const Limit start("StartToFirstFrame", 1000.0);

}  // namespace
