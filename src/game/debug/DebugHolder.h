#pragma once

#include <memory>

#include "ql/core/SingleBehaviour.h"

namespace Rerorod {

class BaseDebugGroup;
struct LoadingOpen;
struct SceneLoadCompletedPost;

/// Gives each scene its menu of cheats: a new one, folded up, when the scene has loaded, and none from the
/// moment the loading screen opens.
class DebugHolder final : public QL::SingleBehaviour<DebugHolder> {
public:
    /// Before the game starts: makes its starters bring up the debug console and the holder.
    static void Install();

    /// Null for none.
    void SetCheatRoot(std::shared_ptr<BaseDebugGroup> root);

    void OnCreate() override;

private:
    void OnSceneOpen(const SceneLoadCompletedPost& event);
    void OnLoadingOpen(const LoadingOpen&) { SetCheatRoot(nullptr); }
    void OnDestroy() override;

    std::shared_ptr<BaseDebugGroup> _currentGroup;
};

}  // namespace Rerorod
