#pragma once

#include <functional>
#include <string>

#include "game/common_ui/ButtonWrapper.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

/// The words and the button of the AttPreviewWindow.
class AttViewVariant : public Engine::Component {
public:
    Engine::Ref<ButtonWrapper> AcceptButton;
    Engine::Ref<LocaleTextDynamic> AttHeaderText;
    Engine::Ref<LocaleTextDynamic> AttDescriptionText;

    void Init(std::function<void()> closeCallback, const std::string& descriptionId,
              const std::string& headerId);
    void Deinit() { Owner().SetActive(false); }

private:
    static void OnAcceptClick(const std::function<void()>& closeCallback);
};

/// Explains why the phone is about to ask whether the game may track the player.
class AttPreviewWindow : public BaseWindow {
public:
    static constexpr const char* HeaderTextId = "Windows.AttPreviewWindow.Header";
    static constexpr const char* DescriptionTextId = "Windows.AttPreviewWindow.Description";

    Engine::Ref<AttViewVariant> View;

    void Init();
};

}  // namespace Rerorod
