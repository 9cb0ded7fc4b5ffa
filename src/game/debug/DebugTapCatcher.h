#pragma once

#include "engine/tasks/Task.h"
#include "ql/core/SingleBehaviour.h"

namespace Rerorod {

/// Keeps from the game the taps that are meant for testers' menus: always those on the buttons that open
/// them, and all while one is open. Then the game does not hear of the back key either, and is darkened.
class DebugTapCatcher final : public QL::SingleBehaviour<DebugTapCatcher> {
public:
    static bool IsCatching() { return Instance()._cover->IsActive(); }
    static void SetCatching(bool isCatching);

    /// A window can be resized.
    void OnFrame() override { FitTabs(); }

protected:
    void Init() override;

private:
    void FitTabs();
    Engine::Task<> WhileCatching();

    Engine::Ref<Engine::SceneObject> _tabs;
    Engine::Ref<Engine::SceneObject> _cover;
};

}  // namespace Rerorod
