#pragma once

#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

namespace Engine {
class Text;
}

namespace Rerorod {

class ButtonWrapper;
class WindowShowHideAnimation;

/// A sheet in the tournament's window that says how to earn its items.
class TournamentHintView : public Engine::Component {
public:
    /// Each of the combo texts shows its format, filled with this word.
    std::string ComboTextId = "UI.Kitchen.Combo";
    std::vector<std::string> ComboTextFormats{"{0} x3", "{0} x9", "{0} x10"};
    std::vector<Engine::Ref<Engine::Text>> ComboTexts;
    std::vector<Engine::Ref<ButtonWrapper>> HideButtons;
    /// May be missing.
    Engine::Ref<WindowShowHideAnimation> ShowHideAnimation;

    void Init();
    void Show();
    void Hide();

private:
    Engine::Sequence _sequence;
};

}  // namespace Rerorod
