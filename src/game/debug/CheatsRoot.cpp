#include "game/debug/CheatsRoot.h"

#include "game/debug/DebugGuiUtils.h"
#include "game/debug/DebugTapCatcher.h"

namespace Rerorod {

CheatsRoot::CheatsRoot(std::shared_ptr<IDebugElement> group)
    : _rootNode(std::make_shared<FoldableGroupHolder>(
          [this] { return std::string(AreCheatsVisible() ? "Hide cheats" : "Show cheats"); },
          std::move(group))) {
    ChildElements.push_back(_rootNode);
}

void CheatsRoot::Deinit() {
    BaseDebugGroup::Deinit();
    DebugTapCatcher::SetCatching(false);
    _isInited = false;
}

void CheatsRoot::Apply() {
    const auto content = [this] { BaseDebugGroup::Apply(); };
    if (AreCheatsVisible())
        DebugGuiUtils::Panel("Cheats", _scrollPos, content);
    else
        DebugGuiUtils::Tab(0, content);
    DebugTapCatcher::SetCatching(AreCheatsVisible());  // a click may just have changed that
}

}  // namespace Rerorod
