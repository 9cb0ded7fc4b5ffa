/*
 * Picks one look for a crossword level and puts that look's picture behind the scene. The choice
 * is made once, in Init, and kept as a pointer into Variants, so that list must not grow, shrink
 * or be reordered afterwards. The background asks GameLogic for the result in PostInit, one step
 * later, because before Init there is no choice to read.
 */
#include "game/screens/crossword/VisualVariantsHolder.h"

#include <algorithm>

#include "engine/graphics/Sprite.h"
#include "engine/math/Vector.h"
#include "engine/ui/Image.h"
#include "engine/ui/layout/Fitters.h"
#include "game/basics/RerorodLogTag.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/screens/crossword/GameLogic.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Random.h"
#include "runtime/Text.h"

namespace Rerorod {

DESCRIBE(VisualVariant, "Rerorod.CrosswordLevel.VisualVariant") {
    type.member("Name", &VisualVariant::Name);
    type.member("LetterSelector", &VisualVariant::LetterSelector);
    type.member("LineColor", &VisualVariant::LineColor);
    type.member("LetterBackground", &VisualVariant::LetterBackground);
    type.member("RidoBackground", &VisualVariant::RidoBackground);
    type.member("SceneBackground", &VisualVariant::SceneBackground);
}

DESCRIBE(VisualVariantsHolder, "Rerorod.CrosswordLevel.VisualVariantsHolder") {
    type.base<BaseLevelComponent>();
    type.member("Variants", &VisualVariantsHolder::Variants);
}

DESCRIBE(BackgroundHolder, "Rerorod.CrosswordLevel.BackgroundHolder") {
    type.base<BaseLevelComponent>();
    type.member("BackRenderer", &BackgroundHolder::BackRenderer);
    type.member("AspectRatioFitter", &BackgroundHolder::AspectRatioFitter);
}

void VisualVariantsHolder::Init(LevelStarter&) {
    if (Variants.empty()) return;
    const auto level = CrosswordLevel::GameLogic::Instance->CurrentLevelInfo();
    // The test fails for every variant when there is no level or its config names no look, so both
    // cases end in the random pick below. When two variants share a name, the first one wins.
    const auto named = std::ranges::find_if(Variants, [&](const VisualVariant& variant) {
        return level && !level->Visual.empty() && Runtime::EqualsIgnoreCase(variant.Name, level->Visual);
    });
    const int32_t count = static_cast<int32_t>(Variants.size());
    // The random index is drawn only when no name matched.
    _current = &*(named != Variants.end() ? named : Variants.begin() + Runtime::Random::Shared().Next(count));
}

void BackgroundHolder::PostInit(LevelStarter&) {
    const VisualVariant* variant = CrosswordLevel::GameLogic::Instance->CurrentVisualVariant();
    if (!variant)
        return QL::Log::TraceError(RerorodLogTag::Ui,
                                   "BackgroundHolder.PostInit: CurrentVisualVariant is null");
    const Engine::Vector2 size = variant->SceneBackground->Size();
    BackRenderer->Sprite = variant->SceneBackground;
    // Width over height: a picture of 1200 by 800 gives 1.5.
    AspectRatioFitter->AspectRatio = size.X / size.Y;
}

}  // namespace Rerorod
