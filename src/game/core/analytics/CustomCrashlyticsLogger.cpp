/*
 * Collects the key-value pairs that go along with crash reports. The named setters end in SetKey,
 * which stores under a lock, and UpdateInfo reads under the same lock, so the two may be called
 * from different threads. MaySend stays false until the privacy flow is settled.
 */
#include "game/core/analytics/CustomCrashlyticsLogger.h"

#include <mutex>

#include "game/basics/ids/LevelId.h"
#include "game/core/ads/PrivacyFlow.h"
#include "ql/log/Log.h"

namespace Rerorod {

CustomCrashlyticsLogger::CustomCrashlyticsLogger(InitCallback onFirebaseAppInitFinished)
    : CrashlyticsLogger(std::nullopt, /*recordOnlyImportantExceptions=*/true, /*maxCallsPerFrame=*/5,
                        UserIdKey,
                        /*enableLogging=*/false, std::move(onFirebaseAppInitFinished)) {}

void CustomCrashlyticsLogger::SetKey(const std::string& key, const std::string& value) {
    constexpr int32_t tag = QL::LogTag::Crashlytics;
    if (key.empty()) return QL::Log::TraceError(tag, "CustomCrashlyticsLogger.SetKey: Key cannot be null");
    if (value.empty())
        return QL::Log::TraceErrorFormat(
            tag, "CustomCrashlyticsLogger.SetKey: Value cannot be null [Key: {0}]", key);
    const std::lock_guard lock(_keysLock);
    _keys.Set(key, value);
}

void CustomCrashlyticsLogger::SetLevelId(const LevelId& levelId) {
    SetKey("level_id", levelId.ToString());
}

bool CustomCrashlyticsLogger::MaySend() const {
    return PrivacyFlow::IsSettled();
}

QL::ExtendedInfo CustomCrashlyticsLogger::UpdateInfo() {
    const std::lock_guard lock(_keysLock);
    // The result is built before the lock is released, so no writer can change the pairs halfway
    // through.
    return {_keys, {}};
}

}  // namespace Rerorod
