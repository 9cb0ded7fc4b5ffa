/*
 * Ties crash reports and push messages to the game's main thread. Callbacks from the services put
 * actions into a queue, and the interval updater runs them. AddCrashlyticsToLogger comes first:
 * when its check succeeds, a queued action either sets up messaging or drops the token, depending
 * on the local notification setting. Tokens and messages then arrive by way of the same queue.
 */
#include "game/core/analytics/FirebaseController.h"

#include <mutex>

#include "game/basics/Configs.h"
#include "game/core/ads/PrivacyFlow.h"
#include "game/core/analytics/CustomCrashlyticsLogger.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/context/CompositeExtendedLogger.h"
#include "game/core/environment/HelpshiftController.h"
#include "game/core/localization/LocalizationSystem.h"
#include "game/core/notifications/NotificationsController.h"
#include "game/core/state/GameState.h"
#include "ql/core/EventManager.h"
#include "ql/core/SafeCallWrapper.h"
#include "ql/log/Log.h"
#include "services/Services.h"
#include "services/crash_reports/ICrashReports.h"
#include "services/push/IPushMessages.h"

namespace Rerorod {

using Services::IPushMessages;

// A locked list of actions: filled from other threads, run on the thread that calls RunAll.
class FirebaseController::ActionQueue {
public:
    void Enqueue(std::function<void()> action) {
        const std::lock_guard lock(_lock);
        _actions.push_back(std::move(action));
    }
    void RunAll() {
        std::unique_lock lock(_lock);
        // The batch is moved out and the lock released before anything runs. An action may
        // therefore enqueue another without a deadlock; the new one waits for the next RunAll.
        const std::vector<std::function<void()>> actions = std::exchange(_actions, {});
        lock.unlock();
        for (const auto& action : actions) QL::SafeCallWrapper::Call(action, "FirebaseController.Update");
    }

private:
    std::mutex _lock;
    std::vector<std::function<void()>> _actions;
};

// While the privacy flow is not settled, actions stay in the queue and none are lost; they run in
// their order at the first update after it.
FirebaseController::FirebaseController()
    : _mainThreadActions(std::make_shared<ActionQueue>()), _intervalAsyncUpdater([this] {
          // Push messages give the device a token, which tells it apart.
          if (PrivacyFlow::IsSettled()) _mainThreadActions->RunAll();
      }) {
    // The queue is declared before the updater in the class, so it exists by the time the callback
    // can use it.
    _intervalAsyncUpdater.Start();
}

FirebaseController::~FirebaseController() = default;

bool FirebaseController::IsFirebaseSupported() {
    return Configs::IsIos() || Configs::IsAndroid();
}

bool FirebaseController::IsMessagingSupported() {
    // Narrower than the check above: an Android build must also be the Google one to have
    // messaging.
    return Configs::IsIos() || (Configs::IsAndroid() && Configs::IsGoogle());
}

void FirebaseController::AddCrashlyticsToLogger(CompositeExtendedLogger& compositeLogger) {
    if (!IsFirebaseSupported()) return;
    compositeLogger.AddLogger(std::make_shared<CustomCrashlyticsLogger>(
        [this, actions = _mainThreadActions](Services::DependencyStatus status) {
            // With another status nothing is queued, so _isFirebaseInited stays false and
            // InitializeFirebaseMessaging returns at once.
            if (status == Services::DependencyStatus::Available)
                actions->Enqueue([this] { OnFirebaseCheckFinishedSuccessfully(); });
        }));
}

void FirebaseController::OnFirebaseCheckFinishedSuccessfully() {
    _isFirebaseInited = true;
    const GameState* state = GameState::Find();
    // The flag above is set even without a game state, so a later SetNotificationState(true) can
    // still set up messaging.
    if (!state) return;
    if (state->NotificationsController->IsNotificationsLocallyEnabled())
        InitializeFirebaseMessaging();
    else
        TryDeleteToken();
}

void FirebaseController::InitializeFirebaseMessaging() {
    if (!_isFirebaseInited) return;
    Engine::Guard([this] {
        IPushMessages& messaging = Services::Get<IPushMessages>();
        const auto actions = _mainThreadActions;
        messaging.Listen({[this, actions](const std::string& token) {
                              actions->Enqueue([this, token] { OnTokenReceived(token); });
                          },
                          [this, actions](const IPushMessages::Data& data) {
                              actions->Enqueue([this, data] { OnMessageReceived(data); });
                          }});
        messaging.RequestToken();
        messaging.RequestPermission();
        // Set after the calls above: if one of them throws, the flag stays false and the next
        // SetNotificationState(true) tries the setup again.
        _firebaseMessagingInited = true;
        QL::EventManager::Subscribe<SettingsLanguageChanged>(this,
                                                             {this, &FirebaseController::OnLanguageChanged});
    });
}

void FirebaseController::SetNotificationState(bool isEnabled) {
    if (!IsMessagingSupported()) return;
    // Remembered before the token is deleted, because OnTokenReceived needs it for a token that
    // arrives later.
    _isSwitchedOff = !isEnabled;
    if (!isEnabled) return TryDeleteToken();
    if (!_firebaseMessagingInited) InitializeFirebaseMessaging();
    // Needed when the player switches off and on again: messaging is still set up then, so the
    // setup is skipped, but the old token is gone.
    Services::Get<IPushMessages>().RequestToken();
}

void FirebaseController::TryDeleteToken() {
    // Clearing the flag makes a second call harmless: one received token is deleted once. Before
    // messaging is set up the flag is not touched.
    if (_firebaseMessagingInited && std::exchange(_fcmTokenReceived, false))
        Services::Get<IPushMessages>().DeleteToken();
}

void FirebaseController::OnTokenReceived(const std::string& token) {
    // Must come before the check below, since TryDeleteToken deletes nothing unless a token is
    // marked as received.
    _fcmTokenReceived = true;
    if (_isSwitchedOff) return TryDeleteToken();  // it was on its way when the player said no
    GameState::Instance().HelpshiftController->RegisterPushToken(token);
    GameAnalytics::Facade().SetUserProperty("fcm_token", token);
    QL::Log::Trace(QL::LogTag::Analytics, "FirebaseController: a push token was received");
}

void FirebaseController::OnMessageReceived(const IPushMessages::Data& data) {
    // Messages of another origin, or of none, are ignored here.
    if (data.Get("origin") == "helpshift")
        GameState::Instance().HelpshiftController->HandlePushNotification(data);
}

void FirebaseController::OnLanguageChanged(const SettingsLanguageChanged& change) {
    const auto topic = [](Engine::SystemLanguage language) {
        // Lower-casing covers the whole name, and both calls below share it: a language that
        // formats as "English" gives "lang_english". Built in two different ways, the names might
        // not match and the old topic would stay subscribed.
        return Runtime::ToLower(Runtime::Format("lang_{0}", language));
    };
    Services::Get<IPushMessages>().Unsubscribe(topic(change.PreviousLanguage));
    Services::Get<IPushMessages>().Subscribe(topic(change.Language));
}

}  // namespace Rerorod
