#include "game/core/account/CloudController.h"

#include <algorithm>
#include <limits>

#include "engine/tasks/Clock.h"
#include "game/basics/Configs.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/TaskUtils.h"
#include "game/basics/enums/LevelFinishReason.h"
#include "game/config/account/LoginInfos.h"
#include "game/core/account/CloudControllerState.h"
#include "game/core/account/login/CloudSave.h"
#include "game/core/environment/InternetWatcher.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/StateData.h"
#include "game/events/LevelEvents.h"
#include "game/events/ServiceEvents.h"
#include "libs/auth/BrainCloudAuthService.h"
#include "ql/core/EventManager.h"
#include "runtime/Text.h"

namespace Rerorod {

using QL::BrainCloudAuthService;

/// The player may have overtaken one that was better.
static bool IsBetterSaveWaiting() {
    const auto waiting =
        BrainCloudAuthService::StateDataToReplace().Get(BrainCloudAuthService::MainEntityType);
    const auto* save = dynamic_cast<const CloudSave*>(waiting.RemoteState.get());
    return save && save->IsBetterThanLocal();
}

static auto SendSave(const std::string& save, int32_t entityVersion, Engine::CancellationToken token) {
    // The cloud takes no key that begins with "$".
    return BrainCloudAuthService::UploadState(BrainCloudAuthService::MainEntityType,
                                              Runtime::ReplaceAll(save, R"("$type")", R"("__type")"),
                                              entityVersion, std::move(token));
}

CloudController::CloudController(GameState& owner) : StateController(owner) {}
CloudController::~CloudController() = default;

void CloudController::Init() {
    QL::EventManager::Subscribe<PurchaseStateUpdated>(this, {this, &CloudController::OnPurchaseStateUpdated});
    QL::EventManager::Subscribe<LevelFinished>(this, {this, &CloudController::OnLevelFinished});
}

void CloudController::PostLoad() {
    StateController::PostLoad();
    if (Owner.PurchasesController->IsPayer() || HasProgressWorthKeeping())
        SetAnonymousStateUploadOverrideEnabled(true);
}

void CloudController::Reset() {
    StateController::Reset();
    QL::EventManager::Unsubscribe<PurchaseStateUpdated>({this, &CloudController::OnPurchaseStateUpdated});
    QL::EventManager::Unsubscribe<LevelFinished>({this, &CloudController::OnLevelFinished});
    if (_uploadStateCancellationTokenSource) _uploadStateCancellationTokenSource->Cancel();
    _uploadStateCancellationTokenSource.reset();
    _lastFinishedStateUploadTime.reset();
    _comparedProfileId.clear();
}

// The switches

bool CloudController::IsLoginSupportingPlatform() {
    return Configs::Current().IsLoginSupportingPlatform;
}

bool CloudController::IsFacebookLoginEnabled() const {
    return IsLoginSupportingPlatform() && Owner.DefsController->FeaturesInfo()->FacebookLogin;
}

bool CloudController::IsGoogleLoginEnabled() const {
    return IsLoginSupportingPlatform() && Owner.DefsController->FeaturesInfo()->GoogleLogin;
}

bool CloudController::IsAppleLoginEnabled() const {
    return IsLoginSupportingPlatform() && Configs::IsIos() &&
           Owner.DefsController->FeaturesInfo()->AppleLogin;
}

bool CloudController::IsUniversalLoginEnabled() const {
    return IsLoginSupportingPlatform() && Configs::IsQa() &&
           Owner.DefsController->FeaturesInfo()->UniversalLoginQaOnly;
}

bool CloudController::IsAnyAuthenticatedLoginEnabled() const {
    return IsFacebookLoginEnabled() || IsGoogleLoginEnabled() || IsAppleLoginEnabled() ||
           IsUniversalLoginEnabled();
}

bool CloudController::IsGpgsAutologinEnabled() const {
    return Owner.DefsController->FeaturesInfo()->GpgsAutologinEnabled;
}

bool CloudController::MayInviteToLogin(int32_t startLevel) const {
    const ProgressController& progress = *Owner.ProgressController;
    return IsAnyAuthenticatedLoginEnabled() && BrainCloudAuthService::IsInitialized() &&
           InternetWatcher::IsInternetAvailable() && !BrainCloudAuthService::HasIdentity() &&
           !BrainCloudAuthService::AreIdentitiesUnknown() &&
           progress.FinishedRegularLevelsCount() + progress.FinishedPrestigeLevelsCount() >= startLevel;
}

// Uploads

bool CloudController::IsStateUploadEnabled() const {
    return IsLoginSupportingPlatform() && BrainCloudAuthService::IsAuthenticated() &&
           (BrainCloudAuthService::HasIdentity() || IsAnonymousStateUploadOverrideEnabled()) &&
           !IsBetterSaveWaiting() && !BrainCloudAuthService::NeedResetState() && !Owner.IsFromFuture;
}

bool CloudController::IsStateUploadAllowed() const {
    return IsStateUploadEnabled() && IsStateUploadAllowedByTime() && !IsStateUploadInProgress();
}

float CloudController::TimeSinceLastUpload() const {
    if (!_lastFinishedStateUploadTime) return std::numeric_limits<float>::max();
    return static_cast<float>(Engine::Clock::Get().RealTime - *_lastFinishedStateUploadTime);
}

Engine::Task<bool> CloudController::UploadStateAsync(Engine::CancellationToken externalCancellationToken) {
    if (!IsStateUploadEnabled()) co_return false;
    if (IsStateUploadInProgress()) {
        QL::Log::Trace(RerorodLogTag::State,
                       "CloudController.UploadStateAsync: state upload is already in progress");
        co_return false;
    }
    _uploadStateCancellationTokenSource.emplace(std::vector{externalCancellationToken});
    const Engine::Task<bool> upload =
        TaskUtils::SafeInvoke(Upload(_uploadStateCancellationTokenSource->Token()));
    const bool isUploaded = co_await upload;
    _uploadStateCancellationTokenSource.reset();
    co_return isUploaded;
}

/// A conflict is worth one more comparison and one more try.
Engine::Task<bool> CloudController::Upload(Engine::CancellationToken token) {
    using enum QL::BrainCloudAuthServiceErrorType;
    QL::BrainCloudAuthServiceErrorType error = EntityVersionMismatch;
    for (int attempt = 0; attempt < 2 && error == EntityVersionMismatch; ++attempt) {
        if (_comparedProfileId != BrainCloudAuthService::ProfileId()) co_await CheckRemoteState(token);
        if (_comparedProfileId != BrainCloudAuthService::ProfileId() || token.IsCancelled()) co_return false;

        const auto request = SendSave(Owner.GetStateString(), NextEntityVersion(), token);
        const auto answer = co_await request;
        error = answer.first.ErrorType;
        if (error == None) {
            SetNextEntityVersion(std::max(answer.second, 1));
            _lastFinishedStateUploadTime = Engine::Clock::Get().RealTime;
            co_return true;
        }
        if (error == EntityVersionMismatch) _comparedProfileId.clear();
    }
    QL::Log::TraceErrorFormat(RerorodLogTag::State,
                              "CloudController.UploadStateAsync: Upload state failed: {0}", error);
    co_return false;
}

Engine::Task<bool> CloudController::SignOut() {
    BrainCloudAuthService::SetSigningOut(true);
    const bool isSecured = co_await SecureProgress();
    if (isSecured)
        co_await BrainCloudAuthService::Logout();
    else
        BrainCloudAuthService::SetSigningOut(false);
    co_return isSecured;
}

Engine::Task<bool> CloudController::SecureProgress() {
    const Engine::CancellationToken never;
    if (IsBetterSaveWaiting()) co_await CheckRemoteState(never);  // its device may have played on
    bool isUploaded = true;
    // What was saved during an upload is not in it: it may have been paid for.
    do {
        while (GameState::Instance().CloudController->IsStateUploadInProgress()) co_await Engine::NextFrame();
        isUploaded = co_await GameState::Instance().SaveAndUploadAsync(true, never);
    } while (isUploaded && GameState::Instance().SavedWithoutUpload);
    if (isUploaded || !IsBetterSaveWaiting()) co_return isUploaded;

    // The better one stays there, but not without what was paid for here, be it during the upload.
    const auto waiting =
        BrainCloudAuthService::StateDataToReplace().At(BrainCloudAuthService::MainEntityType);
    const auto& better = dynamic_cast<const CloudSave&>(*waiting.RemoteState);
    const auto compose = [&better] {
        return GameState::Instance().PurchasesController->WithPayments(*better.Data).CreateJson();
    };
    int32_t version = waiting.EntityVersion;
    for (std::string save = compose(), sent; save != sent; save = compose()) {
        const auto request = SendSave(save, version, never);
        const auto answer = co_await request;
        if (!answer.first.IsSuccess()) co_return false;
        version = std::max(answer.second, 1);
        sent = save;
    }
    co_return true;
}

Engine::Task<QL::CheckRemoteStateResult> CloudController::CheckRemoteState(Engine::CancellationToken token) {
    const std::string profileId = BrainCloudAuthService::ProfileId();
    const auto check = BrainCloudAuthService::CheckRemoteState(BrainCloudAuthService::MainEntityType, token);
    const QL::CheckRemoteStateResult result = co_await check;
    CloudController& cloud = *GameState::Instance().CloudController;
    cloud._comparedProfileId.clear();
    if (result.IsLocalPreferred() && profileId == BrainCloudAuthService::ProfileId()) {
        if (const auto* worse = dynamic_cast<const CloudSave*>(result.RemoteState.get()))
            GameState::Instance().PurchasesController->AddPaymentsOf(*worse->Data);
        cloud.AllowUploadOver(result.RemoteStateEntityVersion);
    }
    co_return result;
}

void CloudController::AllowUploadOver(int32_t entityVersion) {
    _comparedProfileId = BrainCloudAuthService::ProfileId();
    SetNextEntityVersion(entityVersion);
}

// What is saved

template <class T>
void CloudController::Store(T& field, T value) {
    if (std::exchange(field, value) != value) Owner.Save(false);
}

int32_t CloudController::NextEntityVersion() const {
    return _state->NextEntityVersion;
}

void CloudController::SetNextEntityVersion(int32_t version) {
    Store(_state->NextEntityVersion, version);
}

bool CloudController::LoginRewardReceived() const {
    return _state->LoginRewardReceived;
}

void CloudController::SetLoginRewardReceived(bool isReceived) {
    Store(_state->LoginRewardReceived, isReceived);
}

Runtime::DateTime CloudController::LaunchReminderTimeoutEnd() const {
    return _state->LaunchReminderTimeoutEnd;
}

void CloudController::SetLaunchReminderTimeoutEnd(Runtime::DateTime end) {
    Store(_state->LaunchReminderTimeoutEnd, end);
}

Runtime::DateTime CloudController::RegularReminderTimeoutEnd() const {
    return _state->RegularReminderTimeoutEnd;
}

void CloudController::SetRegularReminderTimeoutEnd(Runtime::DateTime end) {
    Store(_state->RegularReminderTimeoutEnd, end);
}

Runtime::DateTime CloudController::YouSureWarningTimeoutEnd() const {
    return _state->YouSureWarningTimeoutEnd;
}

void CloudController::SetYouSureWarningTimeoutEnd(Runtime::DateTime end) {
    Store(_state->YouSureWarningTimeoutEnd, end);
}

// Saves without an identity

bool CloudController::IsAnonymousStateUploadOverrideEnabled() const {
    return _state->IsAnonymousStateUploadOverrideEnabled;
}

void CloudController::SetAnonymousStateUploadOverrideEnabled(bool isEnabled) {
    _state->IsAnonymousStateUploadOverrideEnabled = isEnabled;
}

int32_t CloudController::LevelProgressToSendSaveAt() const {
    return Owner.DefsController->BrainCloudLoginInfo()->ProgressSaveLevel;
}

bool CloudController::HasProgressWorthKeeping() const {
    return Owner.ProgressController->FinishedRegularLevelsCount() >= LevelProgressToSendSaveAt();
}

void CloudController::OnPurchaseStateUpdated(const PurchaseStateUpdated& event) {
    if (event.IsSuccess) StartAnonymousUploads();
}

void CloudController::OnLevelFinished(const LevelFinished& event) {
    const bool isWon =
        event.FinishReason == LevelFinishReason::LevelWon || event.FinishReason == LevelFinishReason::Cheat;
    if (isWon && HasProgressWorthKeeping()) StartAnonymousUploads();
}

void CloudController::StartAnonymousUploads() {
    if (IsAnonymousStateUploadOverrideEnabled()) return;
    SetAnonymousStateUploadOverrideEnabled(true);
    Owner.SaveAndUpload(true);
}

}  // namespace Rerorod
