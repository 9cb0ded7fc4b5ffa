#pragma once

#include <string>

#include "engine/objects/Component.h"

namespace Rerorod {

class LocaleTextDynamic;

/// Counts down the time of a sale. It hides for one without an end.
class SaleTimer : public Engine::Component {
public:
    static constexpr const char* TimerTextId = "Windows.StarterPackWindow.TimerText";

    Engine::Ref<LocaleTextDynamic> TimerText;
    /// The time alone, without words around it.
    bool SetPlainTime = false;

    void Init(const std::string& saleName, const std::string& timerTextId = TimerTextId);
    void Deinit() { _saleName.clear(); }

    void OnFrame() override;

private:
    std::string _saleName;
    std::string _textId;
    int64_t _shownSeconds = -1;
};

}  // namespace Rerorod
