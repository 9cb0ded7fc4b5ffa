#include "game/debug/CheatsRoot.h"

#include "engine/debug/DebugGui.h"
#include "engine/ui/Camera.h"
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
    DebugTapCatcher::Instance().Owner().SetActive(false);
    _isInited = false;
}

void CheatsRoot::Apply() {
    const Engine::Vector2 screen = Engine::ScreenSize();
    Engine::DebugGui& gui = Engine::DebugGui::Get();
    if (AreCheatsVisible()) {
        const float margin = screen.X * 0.05f;
        gui.Area({margin, margin, screen.X * 0.9f, screen.Y * 0.9f},
                 [&] { gui.Scroll("Cheats", _scrollPos, [this] { BaseDebugGroup::Apply(); }); });
    } else {
        gui.Area({0, 0, screen.X / 4, screen.Y}, [this] { BaseDebugGroup::Apply(); });
    }
    DebugTapCatcher::Instance().Owner().SetActive(AreCheatsVisible());  // a click may just have changed that
}

}  // namespace Rerorod
