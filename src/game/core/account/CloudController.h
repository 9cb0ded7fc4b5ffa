#pragma once

#include <optional>
#include <string>

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/core/state/StateController.h"
#include "libs/auth/RemoteState.h"
#include "runtime/DateTime.h"

namespace Rerorod {

struct CloudControllerState;
struct LevelFinished;
struct PurchaseStateUpdated;

/// Says which logins are on offer, uploads the save, and remembers when the player was last asked to log in.
/// All of it hangs on one line of the settings file, and is off as shipped.
///
/// A save goes up only over one that it has been compared with, and only while the cloud's version is still
/// the same: better progress from another device is never overwritten.
class CloudController : public StateController<CloudControllerState> {
public:
    /// Seconds of real time, for uploads that are not important.
    static constexpr float MinIntervalBetweenStateUploads = 600;

    explicit CloudController(GameState& owner);
    ~CloudController() override;

    static bool IsLoginSupportingPlatform();
    bool IsFacebookLoginEnabled() const;
    bool IsGoogleLoginEnabled() const;
    /// True on iPhones only.
    bool IsAppleLoginEnabled() const;
    /// True for testers only.
    bool IsUniversalLoginEnabled() const;
    bool IsAnyAuthenticatedLoginEnabled() const;
    bool IsGpgsAutologinEnabled() const;
    /// The player is online, has no login though one is on offer, and has won so many levels.
    bool MayInviteToLogin(int32_t startLevel) const;

    /// There is a profile to keep the save in, and the save is not about to be reset or replaced.
    bool IsStateUploadEnabled() const;
    /// Uploads are enabled, none is running, and the last one was long enough ago.
    bool IsStateUploadAllowed() const;
    bool IsStateUploadAllowedByTime() const {
        return TimeSinceLastUpload() >= MinIntervalBetweenStateUploads;
    }
    bool IsStateUploadInProgress() const { return _uploadStateCancellationTokenSource.has_value(); }
    /// In seconds; the largest float when this run has uploaded nothing yet.
    float TimeSinceLastUpload() const;

    void UploadState() { UploadStateAsync({}).Forget(); }
    /// True when the cloud has the save now. Failures are logged.
    Engine::Task<bool> UploadStateAsync(Engine::CancellationToken externalCancellationToken);
    /// Leaves the profile as soon as the cloud has this save, or a better one; false when it does not get it.
    /// The device's save is then to be reset. Should the program end meanwhile, the next start goes on with
    /// it.
    static Engine::Task<bool> SignOut();
    /// Compares the two saves; when the device's is preferred, uploads may follow.
    static Engine::Task<QL::CheckRemoteStateResult> CheckRemoteState(Engine::CancellationToken token);
    /// Lets uploads replace that version of the cloud's save, which is no better than the device's.
    void AllowUploadOver(int32_t entityVersion);

    int32_t NextEntityVersion() const;
    void SetNextEntityVersion(int32_t version);
    bool LoginRewardReceived() const;
    void SetLoginRewardReceived(bool isReceived);
    Runtime::DateTime LaunchReminderTimeoutEnd() const;
    void SetLaunchReminderTimeoutEnd(Runtime::DateTime end);
    Runtime::DateTime RegularReminderTimeoutEnd() const;
    void SetRegularReminderTimeoutEnd(Runtime::DateTime end);
    Runtime::DateTime YouSureWarningTimeoutEnd() const;
    void SetYouSureWarningTimeoutEnd(Runtime::DateTime end);

    /// The save is uploaded even without an identity: that of a payer, of a player who has won so many
    /// levels, or of one who has written to the support desk.
    bool IsAnonymousStateUploadOverrideEnabled() const;
    void SetAnonymousStateUploadOverrideEnabled(bool isEnabled);
    int32_t LevelProgressToSendSaveAt() const;

    void Init() override;
    void PostLoad() override;
    void Reset() override;

private:
    Engine::Task<bool> Upload(Engine::CancellationToken token);
    static Engine::Task<bool> SecureProgress();
    template <class T>
    void Store(T& field, T value);

    bool HasProgressWorthKeeping() const;
    void OnPurchaseStateUpdated(const PurchaseStateUpdated& event);
    void OnLevelFinished(const LevelFinished& event);
    void StartAnonymousUploads();

    std::optional<Engine::CancellationSource> _uploadStateCancellationTokenSource;
    std::optional<double> _lastFinishedStateUploadTime;
    std::string _comparedProfileId;
};

}  // namespace Rerorod
