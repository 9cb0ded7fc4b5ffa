#pragma once

#include "ql/core/SingleBehaviour.h"

namespace Rerorod {

/// Keeps from the game the taps that are meant for testers' menus: always those on the buttons that open
/// them, and all while one is open. Then it also darkens the game.
class DebugTapCatcher final : public QL::SingleBehaviour<DebugTapCatcher> {
public:
    static bool IsCatching() { return Instance()._cover->IsActive(); }
    static void SetCatching(bool isCatching) { Instance()._cover->SetActive(isCatching); }

    /// A window can be resized.
    void OnFrame() override { FitTabs(); }

protected:
    void Init() override;

private:
    void FitTabs();

    Engine::Ref<Engine::SceneObject> _tabs;
    Engine::Ref<Engine::SceneObject> _cover;
};

}  // namespace Rerorod
