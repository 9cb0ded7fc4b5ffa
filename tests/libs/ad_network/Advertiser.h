#pragma once

#include <doctest/doctest.h>

#include <utility>

#include "engine/files/Files.h"
#include "libs/ad_network/AdNetworkFactory.h"
#include "libs/ad_network/AdNetworkManager.h"
#include "support/AdAnswers.h"
#include "support/AdScreen.h"

using namespace Quenlor;
using namespace Quenlor::Ostrel;
using Lines = std::vector<std::string>;

/// Keeps the events, and says at once how their sending went.
struct KeptAnalytics : IAnalyticsWrapper {
    void SetUserProperty(const std::string& name, const std::string& value) override {
        Properties.Set(name, value);
    }
    void LogEvent(const std::string& name, Parameters parameters, Callback callback) override {
        Events.emplace_back(name, std::move(parameters));
        if (callback) callback(Arrives);
    }
    /// As JSON.
    Lines Named(const std::string& wanted) const {
        Lines found;
        for (const auto& [name, parameters] : Events) {
            if (name == wanted) found.push_back(parameters.ToString());
        }
        return found;
    }

    bool Arrives = true;
    Runtime::OrderedMap<std::string, std::string> Properties;
    std::vector<std::pair<std::string, QL::JsonValue>> Events;
};

inline bool Has(const std::string& text, std::string_view part) {
    return text.find(part) != text.npos;
}

/// An app with nothing but the network. All its services work, unless the test has scripted them otherwise
/// before the start; only ads must be ordered.
struct Advertiser : AdScreen {
    static constexpr const char* InterstitialRequest = "*key=*-interstitial&*";
    static constexpr const char* RewardedRequest = "*key=*-rewarded&*";

    static std::string Ad(const std::string& name, const std::string& media = "images") {
        return AdAnswers::Native("https://ads.test", name, media);
    }
    static std::string Video() { return Engine::Resources::Shared().Bytes("AdSystem/skyhop.mp4").value(); }

    /// Also anew.
    void Build(AdNetworkFactory::Implementation (*createExchange)(NetworkParts&) =
                   AdNetworkFactory::CreateImplementation) {
        Network = nullptr;
        auto parts = std::make_unique<NetworkParts>(AdCommonSettings(), Settings, Analytics);
        Parts = parts.get();
        auto exchange = createExchange(*parts);
        Network =
            std::make_unique<AdNetworkManager>(std::move(parts), std::move(exchange), AdWindowSettings());
    }
    void Start() {
        Servers->Answer("https://epom.test", {.Status = 404});
        Servers->Answer("https://epom.test/*", {.Status = 204});
        Servers->Answer("https://cdn.test/*", {.Body = R"({"is_enabled":true})"});
        Servers->Answer("https://ip.test/*", {.Body = "203.0.113.77\n"});
        Servers->Answer("https://geo.test/*", {.Body = "1;DE;DEU;Germany"});
        Servers->Answer("https://ads.test/*.png", {.Body = AdAnswers::Picture()});
        Servers->Answer("https://ads.test/*.mp4*", {.Body = Video()});
        Servers->Answer("https://ads.test/*", {});
        Build();
        Wait(2);
    }

    void ShowInterstitial() { Network->ShowInterstitialAd("pause", Listener()); }
    void ShowRewarded() { Network->ShowRewardedAd("coins", Listener()); }
    AdFinishCallback Listener() {
        return [this](CloseReason reason, const AdData& data) {
            CHECK_FALSE(Window());
            _ends.push_back(Runtime::ToText(reason));
            LastData = data;
        };
    }
    /// Gives the title of the app.
    std::string WatchToTheEnd() {
        for (int i = 0; i < 40 && Window() && !CanClose(); ++i) Wait(0.5);
        REQUIRE(CanClose());
        const std::string title = TextAt("Controls/Safe/Portrait/Title");
        Tap("Safe/Close");
        return title;
    }
    std::string TakeEnds() { return Runtime::Join(" ", std::exchange(_ends, {})); }

    /// The addresses that were asked for, as far as they have this part.
    Lines Asked(std::string_view part) const {
        Lines urls;
        for (const Engine::HttpRequest& request : Servers->Requests) {
            if (Has(request.Url, part)) urls.push_back(request.Url);
        }
        return urls;
    }
    static Lines CachedFiles(const std::string& pattern) {
        return Engine::Files::List(CacheStateManager::Folder(), pattern);
    }

    AdNetworkSettings Settings{
        .Platform = "GooglePlay",
        .Addresses = {"https://epom.test", "https://cdn.test", "https://ip.test", "https://geo.test"}};
    const std::shared_ptr<KeptAnalytics> Analytics = std::make_shared<KeptAnalytics>();
    std::unique_ptr<IAdNetwork> Network;
    NetworkParts* Parts = nullptr;
    AdData LastData;

private:
    Lines _ends;
};
