#include "game/core/account/ProfanityChecker.h"

#include "engine/tasks/Waits.h"
#include "game/core/context/OrvantaContext.h"
#include "libs/auth/BrainCloudAuthService.h"
#include "libs/auth/PendingAnswer.h"
#include "ql/json/IJsonSerializer.h"
#include "ql/log/Log.h"

namespace Rerorod {

struct ProfanityCheckData {
    int32_t foundCount = 0;
    std::vector<std::string> foundList;
};

struct ProfanitySuccessResult {
    int32_t status = 0;
    std::shared_ptr<ProfanityCheckData> data;
};

DESCRIBE(ProfanityCheckData, "Rerorod.Common.Profanity.ProfanityCheckData") {
    type.member("foundCount", &ProfanityCheckData::foundCount);
    type.member("foundList", &ProfanityCheckData::foundList);
}

DESCRIBE(ProfanitySuccessResult, "Rerorod.Common.Profanity.ProfanitySuccessResult") {
    type.member("status", &ProfanitySuccessResult::status);
    type.member("data", &ProfanitySuccessResult::data);
}

static bool CallsItClean(const Services::CloudReply& reply) {
    if (!reply.Success) return false;
    ProfanitySuccessResult result;
    if (!OrvantaContext::Instance().JsonSerializer->TryParse(reply.Text, result)) {
        QL::Log::TraceErrorFormat(QL::LogTag::BrainCloud,
                                  "BraincloudProfanityChecker: Success callback, but failed to parse JSON "
                                  "object, response: '{0}', cbObject: ''",
                                  reply.Text);
    }
    return result.data && result.data->foundCount == 0;
}

void BraincloudProfanityChecker::Setup(const std::string& userLanguage) {
    _languages = DefaultLanguage;
    if (!userLanguage.empty() && userLanguage != DefaultLanguage) _languages += "," + userLanguage;
}

Engine::Task<ProfanityCheckResult> BraincloudProfanityChecker::CheckString(
    std::string str, Engine::CancellationToken cancellationToken) {
    using enum ProfanityCheckResult;
    if (_isProfanityCheckInProgress) {
        QL::Log::TraceError(QL::LogTag::BrainCloud,
                            "BraincloudProfanityChecker.CheckString: Profanity check is already in progress");
        co_return Error;
    }
    Services::ICloudProfanity* service = QL::BrainCloudAuthService::ProfanityService();
    if (!service) co_return Error;

    ProfanityCheckResult result = Error;
    _isProfanityCheckInProgress = true;
    try {
        const QL::PendingAnswer<Services::CloudReply> pending;
        service->ProfanityCheck(str, _languages, true, true, true, pending.Callback());
        const std::optional<Services::CloudReply> reply = co_await pending.Wait(cancellationToken);
        result = !reply ? Cancelled : CallsItClean(*reply) ? Success : ProfanityFound;
    } catch (...) {
        QL::Log::TraceException(Runtime::ExceptionPtr::Current(), true);
    }
    _isProfanityCheckInProgress = false;
    co_return result;
}

Engine::Task<ProfanityCheckResult> FakeProfanityChecker::CheckString(
    std::string str, Engine::CancellationToken cancellationToken) {
    const bool hasWaited = co_await Engine::Seconds(1, cancellationToken);
    if (!hasWaited) co_return ProfanityCheckResult::Cancelled;
    const bool isRude = str.find("хуй") != std::string::npos || str.find("fuck") != std::string::npos;
    co_return isRude ? ProfanityCheckResult::ProfanityFound : ProfanityCheckResult::Success;
}

}  // namespace Rerorod
