#include "game/common_ui/ButtonWrapper.h"

#include <utility>

#include "game/utils/sound/SoundHelper.h"

namespace Rerorod {

DESCRIBE_ENUM(ButtonSoundType, "Rerorod.Utils.ComponentWrappers.ButtonSoundType", Default, OpenWindow,
              CloseWindow, Custom)

DESCRIBE(ButtonWrapper, "Rerorod.Utils.ComponentWrappers.ButtonWrapper")
{
    type.base<Engine::Component>();
    type.member("PlayOnClickSound", &ButtonWrapper::PlayOnClickSound);
    type.member("SoundType", &ButtonWrapper::SoundType);
    type.member("ClickSound", &ButtonWrapper::ClickSound);
}

void ButtonWrapper::OnCreate() {
    BaseWrapper::OnCreate();
    if (Button()) Button()->Clicked.Add({this, &ButtonWrapper::OnClick});
}

void ButtonWrapper::RemoveAllAndAddListener(Runtime::Action listener, bool onceOnly) {
    RemoveAllListeners();
    if (onceOnly)
        _listeners.AddOnce(std::move(listener));
    else
        _listeners.Add(std::move(listener));
}

void ButtonWrapper::OnClick() {
    _listeners.Call();
    if (!PlayOnClickSound) return;
    const SoundId sounds[] = {
        {"Button_Activation", "Common"}, {"Window_Open", "Common"}, {"Window_Close", "Common"}, ClickSound};
    const ButtonSoundType type = std::exchange(_nextSoundType, std::nullopt).value_or(SoundType);
    SoundHelper::PlaySound(sounds[static_cast<size_t>(type)]);
}

}  // namespace Rerorod
