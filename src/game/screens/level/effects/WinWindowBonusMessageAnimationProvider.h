/*
 * Extends the base bonus message with two lines of text and an optional coin icon, all driven by
 * one coroutine that resets, fills, plays and hides the message.
 */
#pragma once

#include "engine/motion/Tween.h"
#include "engine/tasks/Task.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/screens/level/effects/BaseBonusMessage.h"

namespace Rerorod {

class LocaleTextDynamic;

/// Two lines for one second: an amount, and what it is for.
class WinWindowBonusMessageAnimationProvider : public BaseBonusMessage {
public:
    Engine::Ref<Engine::Text> UpperLine;
    Engine::Ref<Engine::Image> UpperLineCoinIcon;
    Engine::Ref<Engine::Text> LowerLine;
    // Takes a text id for the lower line, whereas the upper line is given as finished text.
    Engine::Ref<LocaleTextDynamic> LowerLineLocalization;

    Engine::Task<> PlayTextAnimation(std::string upperLine, std::string lowerLineTextId, std::string showSfx,
                                     bool showCoinIcon);
    void ResetView() override;

private:
    Engine::Sequence PlayTextRootAnimation();
    Engine::Sequence PlayTextLineAnimation(Engine::Text& text, double initialDelaySec, double outDurationSec);
};

}  // namespace Rerorod
