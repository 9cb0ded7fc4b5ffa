/*
 * Carries the changes of windows, screens, scrolling and reward displays. The windows and views in
 * it are raw pointers without ownership, null by default, so an event should be used while its
 * subject still exists. A window's change of state can be followed in two ways: through the type
 * for one particular moment, or through the general event that names the state.
 */
#pragma once

#include <string>

#include "game/basics/enums/SceneEnums.h"

namespace Runtime {
class TypeInfo;
}

/// Windows, the main screen and what they show.
namespace Rerorod {

class BaseMetaScreen;
class BaseRewardItemView;
class BaseUI;
class WindowController;

/// On every change of state, after the event for the new state itself.
struct WindowStateChanged {
    WindowController* Window = nullptr;
    WindowState State{};
    bool Force = false;
};
struct WindowMoment {
    // Qualified because the member shares its type's name; the moments below inherit it unchanged.
    Rerorod::WindowController* WindowController = nullptr;
};
struct WindowHide : WindowMoment {};
struct WindowAppear : WindowMoment {};
struct WindowShow : WindowMoment {};
struct WindowDisappear : WindowMoment {};
struct WindowAnimationComplete : WindowMoment {};
struct WindowShowBlur {
    bool Enable = false;
    bool Force = false;
    bool ApplyColorCorrection = false;
};
struct WindowTopWindowChanged {
    WindowController* NewWindow = nullptr;
};
struct WindowWindowEnqueued {
    // Names a class and not an instance, so a listener cannot reach a window through it.
    const Runtime::TypeInfo* Type = nullptr;  // the window's class
};
struct UiManagerAddUiElementRequest {};
struct UiShown {
    BaseUI* Ui = nullptr;
};
struct MetaScreenShown {
    BaseMetaScreen* MetaScreen = nullptr;
};
struct ScrollMoveTo {
    float X = 0;
    float Y = 0;
    bool Force = false;
};
struct ScrollStop {};
struct UpgradesPanelShown {
    std::string Source;
};

struct RewardItemShown {
    BaseRewardItemView* RewardItemView = nullptr;
};
struct ShowRewardsAnimationStarted {};
struct RewardItemsAnimationComplete {};
struct UpdateShopView {};
struct OnNeededSoft {
    bool IsNeededSoft = false;
};
struct AdvertisementWindowOpen {};

}  // namespace Rerorod
