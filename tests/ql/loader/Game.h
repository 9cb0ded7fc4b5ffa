/*
 * A small game around the configs loader, for tests that need downloads, saved files and embedded
 * resources together. Cdn answers HTTP requests on this machine, while Game points the shared
 * device, HTTP client and resources at its own temporary ones. A test offers archives, calls
 * Update to let frames pass until the download settles, and calls Start to begin a new run on the
 * same files. Because those objects are shared by the whole program, two games must not exist at
 * once.
 */
#pragma once

#include <chrono>
#include <map>
#include <mutex>
#include <thread>

#include "engine/device/Device.h"
#include "engine/files/Resources.h"
#include "engine/files/TemporaryFolder.h"
#include "engine/net/HttpClient.h"
#include "ql/configs/loader/CdnConfigPackLoader.h"
#include "ql/configs/loader/ConfigsLoader.h"
#include "ql/configs/serializer/ValueFormats.h"
#include "ql/core/EngineContext.h"
#include "ql/docs/XmlExtensions.h"
#include "support/Archives.h"
#include "support/LogRecorder.h"
#include "support/LoopbackServer.h"

/// `<root value="5" share="0.5"/>`
struct NumberConfig : QL::IConfig {
    bool Load(const Engine::XmlNode& root) override {
        // The mere presence of the attribute counts, so throws='' is enough.
        if (root.Attribute("throws")) throw Runtime::InvalidOperationException("This config throws");
        Value = QL::GetAttrValue(root, "value", 0);
        Share = QL::FloatFormat::ParseValue(QL::GetAttrValue(root, "share", "1"), "");
        // A root without a value reads as 0 and is thereby refused, just as an explicit 0 is.
        return Value > 0;
    }
    int Value = 0;
    float Share = 1;
};
// Two types with the same content, because configs are registered and looked up by type.
struct SoundConfig : NumberConfig {};
struct MusicConfig : NumberConfig {};

inline std::string ConfigText(int value) {
    return Runtime::Format("<root value=\"{0}\"/>", value);
}

/// A CDN on this machine. Its answers are given by path; what it does not know is missing there.
class Cdn {
public:
    Cdn() : _server([this](const std::string& request) { return Answer(request); }) {}

    void Offer(const std::string& path, std::string answer) {
        const std::lock_guard lock(_mutex);
        // A later offer for the same path replaces the earlier one.
        _answers[path] = std::move(answer);
    }
    void OfferFile(const std::string& path, const std::string& body, const std::string& headers = {}) {
        Offer(path, LoopbackServer::Answer("200 OK", headers, body));
    }
    std::string Url() const { return _server.Url("/cdn"); }
    /// What was asked since the last time.
    std::vector<std::string> TakeRequests() {
        const std::lock_guard lock(_mutex);
        return std::exchange(_requests, {});
    }

private:
    std::string Answer(const std::string& request) {
        const std::lock_guard lock(_mutex);
        // Requests for unknown paths are noted as well, before the answer is looked up.
        _requests.push_back(request);
        // Takes the path out of the request line and cuts off the five characters of "/cdn/": "GET
        // /cdn/main.zip HTTP/1.1" gives "main.zip", the form in which Offer is given its paths.
        const auto found = _answers.find(Runtime::Split(request, " ").at(1).substr(5));
        return found == _answers.end() ? LoopbackServer::Answer("404 Not Found", "", "") : found->second;
    }

    std::mutex _mutex;
    std::map<std::string, std::string> _answers;
    std::vector<std::string> _requests;
    // Declared last, so it starts after the mutex, the answers and the list that its handler uses,
    // and is gone before they are.
    LoopbackServer _server;
};

/// A game with two packs of a config each, which ship with the value 1.
class Game {
public:
    Game() {
        Engine::Device::Shared().Profile.DataFolder = Folder.Path;
        Engine::Http::SetShared(std::make_shared<Engine::HttpClient>());
        // The client is polled once in each frame, so downloads move on only while the world
        // steps.
        World.OnPhase(Engine::FramePhase::Input, {&Engine::Http::Shared(), &Engine::Http::Poll});
        // Empties the shared resources first, so nothing offered by an earlier test is left.
        Engine::Resources& resources = Engine::Resources::Shared() = {};
        resources.Add("Configs/Main/SoundConfig.xml", ConfigText(1));
        resources.Add("Configs/Main/SoundConfig_loud.xml", ConfigText(11));
        resources.Add("Configs/Events/MusicConfig.xml", ConfigText(1));
        // Defines the type "volume", at most 100, which the schema of SoundConfig below uses
        // without defining it. MusicConfig gets no schema.
        resources.Add("ConfigSchemas/BaseSchema.xml", R"(
            <xs:schema xmlns:xs="http://www.w3.org/2001/XMLSchema">
                <xs:simpleType name="volume"><xs:restriction base="xs:int"><xs:maxInclusive value="100"/>
                </xs:restriction></xs:simpleType>
            </xs:schema>)");
        resources.Add("ConfigSchemas/SoundConfig.xml", R"(
            <xs:schema xmlns:xs="http://www.w3.org/2001/XMLSchema">
                <xs:element name="root"><xs:complexType>
                    <xs:attribute name="value" type="volume"/><xs:attribute name="throws"/>
                    <xs:attribute name="share"/>
                </xs:complexType></xs:element>
            </xs:schema>)");

        Settings.Packs = {"Main", "Events"};
        // Makes "main.zip" of "Main"; OfferBoth has to use the same names.
        Settings.PackLink = [](const std::string& pack) { return Runtime::ToLower(pack) + ".zip"; };
        Settings.DownloadTimeout = Runtime::TimeSpan::FromSeconds(1);
        Settings.RegisterConfig<SoundConfig>("Main");
        Settings.RegisterConfig<MusicConfig>("Events");
        Start();
    }
    ~Game() { Engine::Http::SetShared(nullptr); }

    /// Begins the next run of the program, with the files of the last one.
    void Start(QL::VersionInfo version = {1, 0, 0, 0}) {
        // The old loader goes before the new one is made, so two of them never work on the same
        // files.
        Loader.reset();
        // The loader gets a copy, so a change to Settings takes effect only with the next Start.
        const auto settings = std::make_shared<const QL::ConfigsSettings>(Settings);
        Loader =
            std::make_unique<QL::ConfigsLoader>(version, QL::EngineContext::Instance(), settings,
                                                std::make_shared<QL::CdnConfigPackLoader>(
                                                    settings, QL::CdnRequest(QL::CdnSettings({Cdn.Url()}))));
    }

    void OfferBoth(int value) {
        Cdn.OfferFile("main.zip", MakeArchive({{"SoundConfig.xml", ConfigText(value)}}));
        Cdn.OfferFile("events.zip", MakeArchive({{"MusicConfig.xml", ConfigText(value)}}));
    }
    /// Lets frames pass until a whole update is over.
    void Update() {
        Loader->ResetLastLoadTime();
        Finish(Loader->DownloadNewestConfigs());
    }
    void Finish(const Engine::Promise<>& promise) {
        // Measured in real time, so that a promise that never settles fails the test instead of
        // hanging it.
        const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        while (!promise.IsSettled() && std::chrono::steady_clock::now() < deadline) {
            World.Step(0.4);
            // Gives the server real time to answer, as game time runs far ahead of it here.
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        // Ends the test both when the promise was rejected and when the deadline passed.
        REQUIRE(promise.IsResolved());
    }

    // Only for configs that are sure to load, since the result is used without a check for null.
    int Sound() { return Loader->GetLatest<SoundConfig>()->Value; }
    int Music() { return Loader->GetLatest<MusicConfig>()->Value; }

    // Declared first, so it is there before the constructor's body sets anything up.
    LogRecorder Log;
    const TemporaryFolder Folder;
    ::Cdn Cdn;
    Engine::World World;
    QL::ConfigsSettings Settings;
    // Declared last and so destroyed first, while the settings, the world and the folder still
    // exist.
    std::unique_ptr<QL::ConfigsLoader> Loader;
};
