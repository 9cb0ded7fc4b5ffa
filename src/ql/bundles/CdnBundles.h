#pragma once

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "ql/bundles/AssetBundleLoaderSettings.h"
#include "ql/bundles/BundlesInfoHolder.h"
#include "ql/cdn/CdnRequest.h"

namespace QL {

/// The bundles that lie on the CDN: it keeps their list fresh, with a copy on the disk for times without a
/// network, and fetches them into the cache. Nothing is used, or replaces a good file, before it was checked.
/// Must be held by a std::shared_ptr.
class CdnBundles : public std::enable_shared_from_this<CdnBundles> {
public:
    /// Takes over the list that an earlier run of this client saved.
    CdnBundles(AssetBundleLoaderSettings settings, CdnRequest cdnRequest);

    /// Fails only when there is neither a new list nor an old one.
    Engine::Promise<> WaitBundlesInfo(const std::string& url);
    void MarkBundlesInfoExpired() { _freshUntil = _restsUntil = 0; }
    /// Null without a list, and for a bundle that it lacks.
    const AssetBundleInfo* FindBundleInfo(const std::string& name) const {
        return _info ? _info->Find(name) : nullptr;
    }
    bool IsCached(const std::string& name) const;

    /// Brings a bundle into the cache, if it is not there already, from the servers in turn. Each attempt
    /// begins with a progress of 0.
    Engine::Task<> Fetch(std::string name, std::string relativeUrl, std::function<void(float)> onProgress);
    /// Those that run fail.
    void CancelDownloads();

private:
    /// Seconds that a player waits for a new list.
    static constexpr double InfoTimeLimit = 10;
    /// Seconds without a new list after which the next server is asked, too.
    static constexpr double SilenceLimit = 4;
    /// Seconds for which servers that kept the player waiting in vain are left alone. Otherwise every bundle
    /// would wait for them anew.
    static constexpr double RestAfterStall = 60;

    bool IsResting() const;
    void Rest();
    CdnSettings::Servers Servers() const;
    std::string InfoPath() const;
    std::optional<BundlesInfoHolder> ParseOwnInfo(const std::string& text) const;
    void LoadSavedInfo();
    Engine::Task<> AskBeside(std::string url, double delay, Engine::Promise<WebResponse> answer);
    Engine::Task<> DownloadInfo(std::string url);
    void SaveInfo(const std::string& text) const;

    const AssetBundleLoaderSettings _settings;
    const CdnRequest _cdnRequest;
    std::optional<BundlesInfoHolder> _info;
    std::string _infoServer;
    double _freshUntil = 0;  // real time
    double _restsUntil = 0;
    Engine::CancellationSource _downloads;
    Engine::Promise<> _infoWait = Engine::Promise<>::Resolved();
};

}  // namespace QL
