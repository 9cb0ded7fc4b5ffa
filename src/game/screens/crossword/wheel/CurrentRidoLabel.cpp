#include "game/screens/crossword/wheel/CurrentRidoLabel.h"

#include <string>

#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/Layout.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/SceneComponentExtensions.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/events/LevelEvents.h"
#include "game/screens/crossword/GameLogic.h"
#include "game/screens/crossword/VisualVariantsHolder.h"
#include "game/screens/crossword/grid/RidoOpenEffectController.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"
#include "runtime/Text.h"

namespace Rerorod {

DESCRIBE(CurrentRidoLabel, "Rerorod.CrosswordLevel.CurrentRidoLabel") {
    type.base<BaseLevelComponent>();
    type.member("LetterTemplate", &CurrentRidoLabel::LetterTemplate);
    type.member("RidoBackground", &CurrentRidoLabel::RidoBackground);
    type.member("RidoOpenEffectController", &CurrentRidoLabel::RidoOpenEffectController);
}

void CurrentRidoLabel::PostInit(LevelStarter&) {
    CrosswordLevel::GameLogic& logic = *CrosswordLevel::GameLogic::Instance;
    const VisualVariant* variant = logic.CurrentVisualVariant();
    if (!variant)
        return QL::Log::TraceError(RerorodLogTag::Ui,
                                   "CurrentRidoLabel.PostInit: CurrentVisualVariant is null");
    if (const auto level = logic.CurrentLevelInfo()) {
        while (_letters.size() < level->LettersInfo.Letters.size())
            _letters.push_back(CreateInstance(LetterTemplate, &RidoBackground->Owner()));
    }
    RidoBackground->Sprite = variant->RidoBackground;
    RidoBackground->Owner().SetActive(false);
    QL::EventManager::Subscribe<CrosswordsRidoUpdated>(this, {this, &CurrentRidoLabel::OnRidoUpdated});
    QL::EventManager::Subscribe<CrosswordsRidoOpenStarted>(this,
                                                           {this, &CurrentRidoLabel::OnRidoOpenStarted});
}

void CurrentRidoLabel::OnRidoUpdated(const CrosswordsRidoUpdated& event) {
    const std::u16string word = Runtime::ToUtf16(Runtime::ToUpper(event.Rido));
    RidoBackground->Owner().SetActive(!word.empty());
    for (size_t i = 0; i < _letters.size(); ++i) {
        _letters[i]->Owner().SetActive(i < word.size());
        if (i < word.size()) _letters[i]->Value = Runtime::ToText(word[i]);
    }
    // The word may take off in this very frame.
    Engine::Layout::RebuildNow(&RidoBackground->Owner());
}

void CurrentRidoLabel::OnRidoOpenStarted(const CrosswordsRidoOpenStarted& event) {
    const CrosswordsRidoInfo* word = CrosswordLevel::GameLogic::Instance->FindRido(event.Rido);
    if (!word) return;
    RidoOpenEffectController->PlayEffect(*word, _letters);
    RidoBackground->Owner().SetActive(false);
}

}  // namespace Rerorod
