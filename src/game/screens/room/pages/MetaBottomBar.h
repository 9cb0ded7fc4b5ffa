#pragma once

#include <vector>

#include "engine/math/Vector.h"
#include "engine/objects/Ref.h"
#include "game/screens/room/BaseMetaComponent.h"
#include "game/screens/room/MetaScreenType.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

class MetaBottomBarButton;
class StartStarter;

/// The tabs of the main screen. It shares its width among them, and lets the player choose those that are
/// open.
class MetaBottomBar : public BaseMetaComponent {
public:
    Engine::Vector3 DefaultPosition;
    /// On those phones whose home indicator takes more room than it needs.
    Engine::Vector3 ReducedIosCutoutPosition;
    /// In their order.
    std::vector<Engine::Ref<MetaBottomBarButton>> Buttons;

    void PostInit(StartStarter&) override;
    MetaScreenType SelectedMetaScreenType() const;

    /// Follows a window that is resized.
    void OnLateFrame() override;

private:
    void OffsetPanel();
    void UpdateView();
    void OnPanelSelected(const MetaScreenSelected& event);

    Runtime::OrderedMap<MetaScreenType, Engine::Ref<MetaBottomBarButton>> _buttonsByType;
    float _sharedWidth = 0;
};

}  // namespace Rerorod
