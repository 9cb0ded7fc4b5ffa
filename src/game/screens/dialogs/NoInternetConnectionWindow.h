#pragma once

#include <functional>

#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

/// Says that there is no connection, or no ad, with a picture of its own.
class NoInternetConnectionWindow : public BaseWindow {
public:
    Engine::Ref<LocaleTextDynamic> TitleText;
    /// For a title that is drawn in two layers.
    Engine::Ref<LocaleTextDynamic> TitleTextBackground;
    Engine::Ref<LocaleTextDynamic> DescText;

    void Setup(std::function<void()> hideAction, bool isNoAdsError);
};

}  // namespace Rerorod
