#pragma once

#include <cmath>
#include <memory>

#include "engine/net/HttpCall.h"
#include "engine/tasks/Task.h"
#include "libs/ad_common/AdTicker.h"

namespace Quenlor::Ostrel {

/// A request that has ended.
using HttpAnswer = std::shared_ptr<const Engine::HttpCall>;

inline bool IsSuccess(const HttpAnswer& answer) {
    return answer->Result() == Engine::HttpResult::Success;
}
inline bool IsConnectionError(const HttpAnswer& answer) {
    return answer->Result() == Engine::HttpResult::ConnectionError;
}
inline bool IsProtocolError(const HttpAnswer& answer) {
    return answer->Result() == Engine::HttpResult::ProtocolError;
}

/// The network's link to time: its start, its frames, and all that its flows wait for. They wait nowhere
/// else, so once the helper is gone none of them goes on, and they may use the network's parts without care.
/// While the host does not want the network, it has no start and no frames, and its requests fail unsent.
class AdNetworkHelper {
public:
    /// Seconds, for requests that have no time-out of their own.
    static constexpr int RequestTimeLimit = 60;

    AdNetworkHelper(QL::LogExceptionCallback logException, std::function<bool()> isWanted);
    AdNetworkHelper(const AdNetworkHelper&) = delete;
    ~AdNetworkHelper();

    void ExecuteOnStart(AdTicker::Callback callback);
    void SubscribeForUpdate(AdTicker::Callback callback);

    /// True as soon as the condition holds, which may be at once; false when the seconds are over first.
    Engine::Promise<bool> Until(std::function<bool()> condition, double seconds = INFINITY);
    /// Always ends, and never fails: the answer tells how it went.
    Engine::Task<HttpAnswer> Send(Engine::HttpRequest request);
    /// The same for files, which may take as long as they like: it ends when nothing comes for some seconds.
    Engine::Task<HttpAnswer> Load(Engine::HttpRequest request, double stallLimit);

private:
    struct Waiting {
        std::function<bool()> Condition;
        double End;
        Engine::Promise<bool> Outcome;
    };

    void EndWaits();

    const Engine::Ref<AdTicker> _ticker;
    const std::function<bool()> _isWanted;
    std::vector<Waiting> _waiting;
};

}  // namespace Quenlor::Ostrel
