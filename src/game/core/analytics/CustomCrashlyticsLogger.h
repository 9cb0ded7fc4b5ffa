#pragma once

#include "libs/analytics/crashes/CrashlyticsLogger.h"

namespace Rerorod {

struct LevelId;

/// The game's crash reports, which tell who played where: device, scene, level and login.
class CustomCrashlyticsLogger : public QL::CrashlyticsLogger {
public:
    static constexpr const char* UserIdKey = "user_id";

    explicit CustomCrashlyticsLogger(InitCallback onFirebaseAppInitFinished);

    /// An empty key or value is logged and changes nothing.
    void SetKey(const std::string& key, const std::string& value);
    void SetUserId(const std::string& id) { SetKey(UserIdKey, id); }
    void SetLevelId(const LevelId& levelId);
    void SetBrainCloudId(const std::string& id) { SetKey("bc_id", id); }
    void SetCurrentScene(const std::string& scene) { SetKey("scene", scene); }

    QL::ExtendedInfo UpdateInfo() override;
    /// The reports name the device.
    bool MaySend() const override;

private:
    std::mutex _keysLock;
    Runtime::OrderedMap<std::string, std::string> _keys;
};

}  // namespace Rerorod
