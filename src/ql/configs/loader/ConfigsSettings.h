#pragma once

#include <functional>
#include <string>
#include <vector>

#include "ql/configs/loader/IConfig.h"
#include "runtime/DateTime.h"
#include "runtime/Format.h"
#include "runtime/OrderedMap.h"

namespace QL {

class ReflectionCache;

/// A config class together with the pack that brings its documents.
struct ConfigSetup : ConfigClass {
    std::string Pack;
};

/// How the loader works and which configs there are. A pack is known by its name: the one that its folder
/// among the app's resources bears ("Configs/Main/SoundConfig"). The application fills the settings at its
/// start and hands them over; they never change afterwards.
///
///     ConfigsSettings settings{.Packs = ConfigPackFactory::GetNames(), .PackLink = ...};
///     settings.RegisterConfig<SoundConfig>(ConfigPack::Main);
struct ConfigsSettings {
    /// Whether packs are downloaded, and saved copies used. Otherwise all configs are those of the build, as
    /// they must be when there is no CDN.
    bool EnableConfigs = true;
    /// Stores saved copies as Base64 text.
    bool EnableEncryptConfigs = false;
    /// A pack with a config that breaks its schema, does not load, or holds values that nobody can read is
    /// refused. What the program does not know yet is passed over.
    bool EnableRuntimeValidate = true;
    /// The descriptions of the config classes. Each class's schema is then made from its own, and so can
    /// never fall behind it; a schema among the app's resources counts in addition.
    std::shared_ptr<const ReflectionCache> Classes = {};
    /// Asks the server for packs only when they have changed since the last update.
    bool EnableETagChangedCheck = false;
    /// Each update leaves a ConfigsLoadingSummary.
    bool EnableDetailedSummary = false;
    /// Remembers between runs what has been downloaded.
    std::string ConfigsFilename = "configs.xml";
    /// What an update downloads, in this order.
    std::vector<std::string> Packs = {};
    /// The least time between two updates; zero for none.
    Runtime::TimeSpan RequestPeriod = Runtime::TimeSpan::FromSeconds(180);
    /// How long a download may take, so that a connection gone silent does not hold up updates for ever.
    Runtime::TimeSpan DownloadTimeout = Runtime::TimeSpan::FromSeconds(120);
    /// Where a pack's archive lies on the CDN: "configs/1.0.0/android/main.zip".
    std::function<std::string(const std::string& pack)> PackLink = {};
    Runtime::OrderedMap<std::string, ConfigSetup> RegisteredConfigs = {};

    /// The pack is an enumeration's member or its name. Two classes of the same short name throw.
    template <class T>
    void RegisterConfig(const auto& pack) {
        const ConfigClass& type = ConfigClass::Of<T>();
        RegisteredConfigs.Add(type.Name, {type, Runtime::ToText(pack)});
    }
};

}  // namespace QL
