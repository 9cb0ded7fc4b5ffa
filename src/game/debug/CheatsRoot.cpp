/*
 * Draws a scene's cheat menu as a corner tab or a large panel, and tells the tap catcher in each
 * frame which it is.
 */
#include "game/debug/CheatsRoot.h"

#include "game/debug/DebugGuiUtils.h"
#include "game/debug/DebugTapCatcher.h"

namespace Rerorod {

CheatsRoot::CheatsRoot(const std::shared_ptr<BaseDebugGroup>& group)
    : _rootNode(std::make_shared<FoldableGroupHolder>(
          [this] { return std::string(AreCheatsVisible() ? "Hide cheats" : "Show cheats"); }, group)) {
    group->SetupRootNode(*_rootNode);
    // Listing the fold as a child lets the base Deinit reach the group, which the fold owns.
    ChildElements.push_back(_rootNode);
}

void CheatsRoot::Deinit() {
    BaseDebugGroup::Deinit();
    DebugTapCatcher::SetCatching(false);
    // A click can replace this menu while Apply is still running; AreCheatsVisible is false from
    // here on, so the end of that Apply does not catch taps again.
    _isInited = false;
}

void CheatsRoot::Apply() {
    const auto button = [this] { _rootNode->ApplyButton(); };
    if (AreCheatsVisible())
        DebugGuiUtils::Panel("Cheats", _scrollPos, button, [this] { _rootNode->ApplyContent(); });
    else
        DebugGuiUtils::Tab(0, button);
    DebugTapCatcher::SetCatching(AreCheatsVisible());  // a click may just have changed that
}

}  // namespace Rerorod
