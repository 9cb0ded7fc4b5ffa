#pragma once

#include "game/screens/room/pages/BaseMetaScreen.h"

namespace Rerorod {

/// The page with the room. Rewards fly only while it is in front.
class MainMetaScreen : public BaseMetaScreen {
public:
    void OnShow() override;
    void OnShown() override;
    void OnHide() override;
};

}  // namespace Rerorod
