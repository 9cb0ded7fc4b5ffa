#pragma once

#include "game/screens/room/BaseMetaComponent.h"
#include "game/screens/room/MetaScreenType.h"

namespace Rerorod {

/// One page of the main screen. A slide that is interrupted leaves it with OnShow but without OnShown. As
/// itself it stands for a page that has nothing on it.
class BaseMetaScreen : public BaseMetaComponent {
public:
    MetaScreenType ScreenType = MetaScreenType::Main;

    void SetWidth(float width) { Owner().Transform.SetWidth(width); }

    /// It begins to slide in.
    virtual void OnShow() {}
    virtual void OnShown() {}
    virtual void OnHide() {}
};

}  // namespace Rerorod
