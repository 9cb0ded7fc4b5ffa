#pragma once

#include <memory>

#include "engine/tasks/Task.h"
#include "game/basics/enums/SceneEnums.h"
#include "game/screens/room/BaseMetaComponent.h"
#include "game/screens/scene/CommonStarter.h"
#include "game/screens/scene/InputBlocker.h"

namespace Rerorod {

class CascadeEventView;
class DesktopAdapterGroup;
class MetaPopupsManager;
class MetaWindowsHelper;
class RewardsCollectionAnimator;
struct SceneBeforeLoading;
struct SceneLoadCompletedPost;

/// Brings up the main screen. When the loading screen is gone it welcomes the player back, one thing after
/// the other: the rewards that wait, the question about notifications, the windows that open by themselves,
/// the tutorials. Until there is something to tap, it keeps fingers off the screen.
class StartStarter : public CommonStarter<StartStarter> {
public:
    Engine::Ref<DesktopAdapterGroup> RootAdapter;
    Engine::Ref<Rerorod::CascadeEventView> CascadeEventView;
    Engine::Ref<RewardsCollectionAnimator> RewardAnimator;
    int32_t TestPrestigeCupsAmount = 5;

    std::shared_ptr<MetaWindowsHelper> WindowsHelper;

    /// Chosen by how the last level ended.
    static PopupTrigger GetSceneStartPopupTrigger();
    /// For designers: gives some coins and cups, and welcomes the player once more.
    void TestRewardsFlow();

    void OnDestroy() override;

protected:
    void Init() override;
    void InitManagers() override;

private:
    void OnSceneLoadCompleted(const SceneLoadCompletedPost&) { RunSceneOpenFlow().Forget(); }
    void OnLeaving(const SceneBeforeLoading&);
    Engine::Task<> RunSceneOpenFlow();
    Engine::Task<> RunSceneOpenFlowUnsafe(PopupTrigger trigger);
    std::set<InputBlockSource> DetectInputBlockers(PopupTrigger trigger) const;

    std::shared_ptr<MetaPopupsManager> _metaPopupsManager;
    InputBlocker _inputBlocker;
};

}  // namespace Rerorod
