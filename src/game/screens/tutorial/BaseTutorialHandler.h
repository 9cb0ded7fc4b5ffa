#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"

namespace Rerorod {

class TutorialSettings;
struct TutorialInfo;
class TutorialsManager;

/// The base of every scripted tutorial. A handler waits for its moment, then starts its steps one by one; the
/// scene's TutorialsManager draws them. Only one runs at a time. A player who still taps around after some
/// seconds is offered a button to skip it, so that no tutorial can lock the game.
class BaseTutorialHandler : public std::enable_shared_from_this<BaseTutorialHandler> {
public:
    /// What the holes lie over.
    using Targets = std::vector<Engine::Ref<Engine::SceneObject>>;
    static constexpr double SoftLockTimeSkip = 4;

    virtual ~BaseTutorialHandler() { _softLockWatch.Cancel(); }

    virtual std::string TutorialName() const = 0;
    virtual std::string Restaurant() const = 0;
    virtual bool IsNeedToRestartTutorialOnLevelLose() const { return false; }
    /// A tap beside the holes.
    virtual void OnTutorialScreenTap() {}
    virtual std::string GetTextForBubble() const;

    bool CanBeStarted(const TutorialInfo& info) const;
    void Init(const Engine::Ref<Rerorod::TutorialSettings>& settings, const TutorialInfo& info);
    /// Back to where it was before Init.
    void DeInitHandler();

    /// -1 while it does not run.
    int32_t CurrentStepIndex() const { return _currentStepIndex; }
    bool IsTutorialActive() const { return _currentStepIndex >= 0; }
    /// Another tutorial runs.
    bool IsActiveAnyTutorial() const;
    bool IsNextStep(int32_t index) const { return index == _currentStepIndex + 1; }
    bool IsLastStep() const;

    bool CanStartStep(int32_t index) const { return !IsActiveAnyTutorial() && IsNextStep(index); }
    bool TryStartStep(int32_t index, const Targets& targets = {});
    /// Out of turn.
    bool ForceStartStep(int32_t index, const Targets& targets = {});
    /// After the last step, the tutorial completes.
    void StartNextStep(const Targets& targets = {});
    void UpdateCurrentTargets(const Targets& targets);
    void RepeatLastStep();
    /// Unless forced, only on the last step.
    bool TryCompleteTutorial(bool force = false);
    void SkipTutorial() { TryCompleteTutorial(true); }

    // The step stays as it is.
    void ShowTutorialView();
    void HideTutorialView();

    /// Empty before Init.
    Engine::Ref<Rerorod::TutorialSettings> TutorialSettings;

protected:
    /// Begins to wait for the tutorial's moment, and ends that.
    virtual void Init() = 0;
    virtual void DeInit() = 0;

    static std::shared_ptr<TutorialsManager> GetTutorialsManager();
    template <class T>
    static Engine::Ref<T> GetCurrentWindow() {
        const Engine::Ref<Engine::SceneObject> window = CurrentWindowObject();
        return window ? window->GetComponent<T>() : nullptr;
    }
    template <class... T>
    static bool IsNullAnyComponent(const Engine::Ref<T>&... components) {
        return (!components || ...);
    }

private:
    static Engine::Ref<Engine::SceneObject> CurrentWindowObject();
    bool StartStep(int32_t index, Targets targets);
    static Engine::Task<> WatchForSoftLock(Engine::CancellationToken token);

    int32_t _currentStepIndex = -1;
    Targets _currentTargets;
    Engine::CancellationSource _softLockWatch;
};

}  // namespace Rerorod
