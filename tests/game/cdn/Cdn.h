#pragma once

#include <filesystem>
#include <map>
#include <mutex>

#include "engine/bundles/Bundle.h"
#include "engine/bundles/BundleCache.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/loading/LoadingService.h"
#include "runtime/Text.h"
#include "support/Additions.h"
#include "support/Archives.h"
#include "support/LoopbackServer.h"
#include "support/Player.h"

/// The folder that the build writes, on a server, with releases on top.
class Cdn {
public:
    using Fault = std::function<std::string(const std::string& file)>;
    using Change = std::function<std::string(const std::string& text)>;

    Cdn() { ChangeConfigs(&WithoutAdditions); }

    /// Of the main pack.
    void ChangeConfigs(const Change& change) { Put(MainPack, Repack(Current(MainPack), change)); }
    /// A new version of a bundle, with a template "News/start" that only such a version has, for the programs
    /// that are out. Under another name it is a bundle that they lack.
    void Publish(const std::string& bundle, const Change& change = {}, std::string name = {});
    /// In that template is an object "Release 1", say.
    int Release = 0;
    /// Whether the open bundle is such a version.
    static bool IsNews(const std::string& bundle) {
        const auto open = Engine::Bundle::Find(bundle);
        return open && open->Contains("News/" + bundle + ".xml");
    }

    /// What it answers in place of the files whose addresses have that in them.
    void Break(std::string part, Fault fault) {
        const std::lock_guard lock(_mutex);
        _brokenPart = std::move(part);
        _fault = std::move(fault);
    }
    void Mend() { Break({}, {}); }

    Launch Client() const { return {.Arguments = {"--cdn", _server->Url("")}}; }
    /// Gets nothing from here before Mend.
    Launch ClientInOutage(std::function<void()> prepare) {
        Break("", Faults[0].second);
        Launch launch = Client();
        launch.ExpectedErrors = {""};
        launch.Prepare = std::move(prepare);
        return launch;
    }
    void Stop() { _server.reset(); }

    static std::string Ok(const std::string& body) { return LoopbackServer::Answer("200 OK", "", body); }
    static std::string Stall(const std::string&) { return LoopbackServer::Stall; }
    /// Those that do not take long.
    static inline const std::pair<const char*, Fault> Faults[] = {
        {"is down", [](const std::string&) { return LoopbackServer::Answer("503 Unavailable", "", ""); }},
        {"cuts files short", [](const std::string& file) { return Ok(file).substr(0, file.size() / 2); }},
        {"calls an error a success", [](const std::string&) { return Ok("<html>Please log in</html>"); }},
        // One alone could be among those that nobody reads, as the date of an archive's entry.
        {"changes some bytes",
         [](std::string file) { return Ok(file.replace(file.size() / 2, 100, 100, 'x')); }}};

private:
    /// The program's, as the build wrote it: "1.0.0.0".
    static std::string FindVersion() {
        for (const auto& version :
             std::filesystem::directory_iterator(Engine::ContentFolder() + "/cdn/bundles"))
            if (std::filesystem::exists(version.path() / "ANDROID")) return version.path().filename();
        throw Runtime::IOException("The build wrote nothing to serve");
    }
    static inline const std::string Version = FindVersion();
    static inline const std::string MainPack =
        "/configs/" + Version.substr(0, Version.rfind('.')) + "/ANDROID/main.zip";
    static inline const std::string Bundles = "/bundles/" + Version + "/ANDROID/HD/";

    using Files = std::vector<std::pair<std::string, std::string>>;

    static std::string Repack(const std::string& bytes, const Change& change, Files files = {}) {
        const Engine::Archive archive = Engine::Archive::FromMemory(bytes);
        for (const Engine::Archive::Entry& entry : archive.Entries()) {
            if (entry.Name.starts_with("News/")) continue;
            const std::string text = archive.Read(entry);
            files.emplace_back(entry.Name, change ? change(text) : text);
        }
        return MakeArchive(files);
    }

    void Put(const std::string& address, std::string file) {
        const std::lock_guard lock(_mutex);
        _files[address] = std::move(file);
    }
    std::string Current(const std::string& address) {
        const std::lock_guard lock(_mutex);
        std::string& file = _files[address];
        const std::string built = Engine::ContentFolder() + "/cdn" + address;
        if (file.empty() && Engine::Files::Exists(built)) file = Engine::Files::ReadBytes(built);
        return file;
    }

    std::string Serve(const std::string& request) {
        const std::string address = Runtime::Split(Runtime::Split(request, " ").at(1), "?").at(0);
        const std::string file = Current(address);
        if (file.empty()) return LoopbackServer::Answer("404 Not Found", "", "");
        const std::lock_guard lock(_mutex);
        return _fault && address.find(_brokenPart) != std::string::npos ? _fault(file) : Ok(file);
    }

    std::mutex _mutex;
    std::map<std::string, std::string> _files;
    int _versions = 0;
    std::string _brokenPart;
    Fault _fault;
    std::optional<LoopbackServer> _server{[this](const std::string& request) { return Serve(request); }};
};

inline void Cdn::Publish(const std::string& bundle, const Change& change, std::string name) {
    if (name.empty()) name = bundle;
    const std::string news =
        Runtime::Format(R"(<object name="{0}"><object name="Release {1}"/></object>)", ++_versions, Release);
    const std::string bytes = Repack(Current(Bundles + bundle), change, {{"News/" + name + ".xml", news}});
    Put(Bundles + name, bytes);

    // The first entry of a name counts.
    const std::string list = Current(Bundles + "bundles.xml");
    const size_t begin = list.find("  <bundle");
    Put(Bundles + "bundles.xml", list.substr(0, begin) +
                                     Runtime::Format("  <bundle name=\"{0}\" size=\"{1}\" hash=\"{2}\"/>\n",
                                                     name, bytes.size(), Engine::BundleHash(bytes)) +
                                     list.substr(begin));

    ChangeConfigs([&](const std::string& text) {
        const std::string start = "<bundle name=\"" + bundle + '"';
        const size_t from = text.find(start);
        if (from == text.npos) return text;
        const size_t end = text.find('>', from);
        const std::string entry =
            Runtime::ReplaceAll(text.substr(from, end - from), R"( in_build="true")", "");
        return text.substr(0, from) + Runtime::ReplaceAll(entry, start, "<bundle name=\"" + name + '"') +
               text.substr(end);
    });
}

/// Until the configs may be asked for again.
inline void WaitForCalm(Player& player) {
    player.LetPass(Runtime::TimeSpan::FromMinutes(3));
    const auto isCalm = [] {
        return Rerorod::OrvantaContext::Instance().ConfigsLoader->CanStartDownloadNewConfigs();
    };
    player.WaitUntil(isCalm, "the update's end", 600);
}

/// They are asked for on the way to the main screen, and count from the next load on.
inline void TakeNewestConfigs(Player& player) {
    for (int visit = 0; visit < 2; ++visit) {
        WaitForCalm(player);
        Rerorod::OrvantaContext::Instance().LoadingService->GoToStart();
        player.WaitForScene("Start");
    }
}
