#pragma once

#include "engine/math/Vector.h"
#include "game/debug/DebugElements.h"

namespace Rerorod {

/// The top of a scene's menu of cheats: a button in the corner, behind which the menu covers most of the
/// screen. While it is open, the game does not hear of taps.
class CheatsRoot final : public BaseDebugGroup {
public:
    explicit CheatsRoot(const std::shared_ptr<BaseDebugGroup>& group);

    bool AreCheatsVisible() const { return _isInited && _rootNode->IsExpanded(); }
    void Apply() override;
    void Deinit() override;

private:
    std::shared_ptr<FoldableGroupHolder> _rootNode;
    Engine::Vector2 _scrollPos;
    bool _isInited = true;
};

}  // namespace Rerorod
