#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

namespace Engine {
class Text;
}

namespace Rerorod {

/// Shows the player one piece of advice after the other while something loads: each once, in any order, then
/// all of them again.
class LoadingAdviceSwapper : public Engine::Component {
public:
    /// Texts with these ids, from 0 on, as many as there are.
    static constexpr const char* AdviceLocalePath = "Windows.LoadingWindow.Advices.Advice_{0}";

    Engine::Ref<Engine::Text> AdviceText;
    // Seconds
    float DelayBeforeFirstAdvice = 1;
    float AdviceDuration = 5;
    /// A quarter for each fade, and half of it without a text.
    float AdviceSwapDuration = 2;

    void OnCreate() override;

private:
    void ShowNextAdvice();

    std::vector<std::string> _advices;
    std::vector<std::string> _currentAdvices;  // not shown yet in this round
};

}  // namespace Rerorod
