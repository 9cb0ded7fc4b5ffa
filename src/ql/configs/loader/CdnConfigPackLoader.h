#pragma once

#include "ql/cdn/CdnRequest.h"
#include "ql/configs/loader/ConfigsSettings.h"
#include "ql/configs/loader/IConfigPackLoader.h"

namespace Engine {
template <class T>
class Task;
}

namespace QL {

/// Downloads config packs as zip archives from the CDN. A pack that the CDN does not have (403, 404) keeps
/// its present configs; any other failure is one of the whole update. Must be held by a std::shared_ptr.
class CdnConfigPackLoader : public IConfigPackLoader,
                            public std::enable_shared_from_this<CdnConfigPackLoader> {
public:
    /// The override names servers to ask in place of the usual ones. A loader that is not active asks none,
    /// as if the CDN had no packs.
    CdnConfigPackLoader(std::shared_ptr<const ConfigsSettings> settings, CdnRequest cdnRequest,
                        std::vector<std::string> cdnOverride = {}, bool cdnConfigsIsActive = true)
        : _settings(std::move(settings)),
          _cdnRequest(std::move(cdnRequest)),
          _cdnOverride(std::move(cdnOverride)),
          _cdnConfigsIsActive(cdnConfigsIsActive) {}

    /// Where a pack is looked for that is not at its usual link. Set before the first update.
    std::function<std::string(const std::string& pack)> SecondPackLink;

    Engine::Promise<> DownloadConfigPack(std::shared_ptr<ConfigsPackProcessTask> task,
                                         bool isLastUpdateGood) override;

private:
    Engine::Task<void> Download(std::shared_ptr<ConfigsPackProcessTask> task, bool isLastUpdateGood);
    Engine::Promise<WebResponse> Ask(const std::string& link, bool isLastUpdateGood) const;

    const std::shared_ptr<const ConfigsSettings> _settings;
    const CdnRequest _cdnRequest;
    const std::vector<std::string> _cdnOverride;
    const bool _cdnConfigsIsActive;
    Runtime::OrderedMap<std::string, std::string> _availableETags;  // by link, for this run
};

}  // namespace QL
