#pragma once

#include "engine/ui/Text.h"
#include "game/basics/enums/LevelEnums.h"

namespace Rerorod {

/// One way of writing what a wheel's sector pays.
class AccuracyGameTextView : public Engine::Component {
public:
    Engine::Ref<Engine::Text> MultiplierText;

    void SetValue(const std::string& text) { MultiplierText->Value = text; }
};

/// Writes a multiplier as what it adds: 1.25 is "+25%".
class AccuracyGamePercentView : public Engine::Component {
public:
    Engine::Ref<Engine::Text> MultiplierText;

    void SetValue(float multiplier);
};

/// Says what a wheel's sector pays, in the one of its four views that suits the wheel.
class AccuracyGameTextContainer : public Engine::Component {
public:
    Engine::Ref<AccuracyGameTextView> CoinNumberView;
    Engine::Ref<AccuracyGameTextView> MultiplierWholeNumberView;
    Engine::Ref<AccuracyGameTextView> MultiplierPointNumberView;
    Engine::Ref<AccuracyGameTextView> PercentView;

    void SetValue(float value, AccuracyGameVisualType visualType, bool areAllMultipliersWhole);

private:
    void ShowOnly(const Engine::Ref<AccuracyGameTextView>& shown, const std::string& text);
};

}  // namespace Rerorod
