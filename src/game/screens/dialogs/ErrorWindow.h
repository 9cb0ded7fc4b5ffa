#pragma once

#include <functional>
#include <string>

#include "engine/ui/Image.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/windows/BaseWindow.h"
#include "game/core/windows/SystemDialogs.h"

namespace Rerorod {

/// Tells the player that something went wrong, and what to do about it. Testers also read the cause.
class ErrorWindow : public BaseWindow {
public:
    Engine::Ref<LocaleTextDynamic> TitleText;
    Engine::Ref<LocaleTextDynamic> DescText;
    Engine::Ref<ButtonWrapper> OkButton;
    Engine::Ref<Engine::Image> Picture;
    Engine::Asset<Engine::Sprite> ErrorSprite;
    Engine::Asset<Engine::Sprite> OfflineSprite;

    static std::string TitleLocId(ErrorWindowType type);
    static std::string DescriptionLocId(ErrorWindowType type) { return TitleLocId(type) + "Description"; }

    void Setup(ErrorWindowType type, const std::string& devErrorText, std::function<void()> hideAction);
    void SetupButtons(std::function<void()> hideAction);

private:
    void OnOkButtonClick() { Controller()->Hide(); }
};

}  // namespace Rerorod
