#pragma once

#include <memory>
#include <string>

#include "ql/core/IntervalAsyncUpdater.h"
#include "ql/core/SingleInstance.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

class CompositeExtendedLogger;
struct SettingsLanguageChanged;

/// Connects the game to the service that takes its crash reports and brings push messages. Messages are set
/// up once the service has found that it can run on this device, and follow the player's switch for
/// notifications. Whatever the service says on its own threads is carried out on the main one, once a second.
class FirebaseController : public QL::SingleInstance<FirebaseController> {
public:
    FirebaseController();
    ~FirebaseController();

    static bool IsFirebaseSupported();
    static bool IsMessagingSupported();

    /// On phones; this starts the check.
    void AddCrashlyticsToLogger(CompositeExtendedLogger& compositeLogger);
    /// The player has switched notifications on or off.
    void SetNotificationState(bool isEnabled);
    void InitializeFirebaseMessaging();
    void TryDeleteToken();

private:
    class ActionQueue;

    void OnFirebaseCheckFinishedSuccessfully();
    void OnTokenReceived(const std::string& token);
    void OnMessageReceived(const Runtime::OrderedMap<std::string, std::string>& data);
    void OnLanguageChanged(const SettingsLanguageChanged& change);

    /// Shared with the service's threads, which may outlive the controller.
    const std::shared_ptr<ActionQueue> _mainThreadActions;
    QL::IntervalAsyncUpdater _intervalAsyncUpdater;
    bool _isFirebaseInited = false;
    bool _firebaseMessagingInited = false;
    bool _fcmTokenReceived = false;
    bool _isSwitchedOff = false;
};

}  // namespace Rerorod
