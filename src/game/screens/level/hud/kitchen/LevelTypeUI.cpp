/*
 * Keeps one limit's text, icon and size up to date from LevelTypeProgress events. Init picks the
 * limit and starts listening, OnProgress redraws on each matching event, and Deinit stops
 * listening and hides the root. The same object can be set up again for another limit after
 * Deinit.
 */
#include "game/screens/level/hud/kitchen/LevelTypeUI.h"

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/basics/RerorodLogTag.h"
#include "game/common_ui/assets/BaseAssetView.h"
#include "game/core/state/GameState.h"
#include "game/events/LevelEvents.h"
#include "game/screens/level/LevelProcessManager.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LevelTypeUI, "Rerorod.Kitchen.UI.LevelTypeUI") {
    type.base<Engine::Component>();
    type.member("CloseToEnd", &LevelTypeUI::CloseToEnd);
    type.member("Text", &LevelTypeUI::Text);
    type.member("LevelTypeIconView", &LevelTypeUI::LevelTypeIconView);
    type.member("Root", &LevelTypeUI::Root);
    type.member("DefaultSize", &LevelTypeUI::DefaultSize);
    type.member("TimeTypeSize", &LevelTypeUI::TimeTypeSize);
}

void LevelTypeUI::Init(LevelType type) {
    // OnProgress filters by this type, so it has to be set before the first event comes in.
    _type = type;
    const auto session = GameState::TryGetManager<LevelProcessManager>();
    if (!session)
        return QL::Log::TraceError(RerorodLogTag::Ui, "LevelTypeUI.Init: LevelProcessManager is null!");
    // Subscribing comes before UpdateTypeProgress, whose events fill in the first text. The other
    // way round, the text would stay old until the next change.
    QL::EventManager::Subscribe<LevelTypeProgress>(this, {this, &LevelTypeUI::OnProgress});
    LevelTypeIconView->SetupSpriteByType(type);
    session->UpdateTypeProgress();
    Root->SetActive(true);
    Root->Transform.SizeDelta = type == LevelType::Time ? TimeTypeSize : DefaultSize;
}

void LevelTypeUI::Deinit() {
    QL::EventManager::Unsubscribe<LevelTypeProgress>({this, &LevelTypeUI::OnProgress});
    Root->SetActive(false);
}

void LevelTypeUI::OnProgress(const LevelTypeProgress& progress) {
    if (progress.Type != _type) return;
    Text->Value = progress.InfoToDisplay;
    if (_type != LevelType::Time) return;

    Engine::SceneObject& icon = LevelTypeIconView->Owner();
    // Icon and warnings are set on every update, so they change back if time is added.
    icon.SetActive(!progress.CloseToEnd);
    for (const Engine::Ref<Engine::SceneObject>& warning : CloseToEnd)
        warning->SetActive(progress.CloseToEnd);
    // Updates keep coming while time is short, so a new sequence is built only when none is
    // active.
    if (progress.CloseToEnd && !LevelTypeIconView->Sequence.IsActive())
        LevelTypeIconView->CreateSequence()
            .Append(Engine::ScaleTo(icon, 1.1f, 0.5))
            .Append(Engine::ScaleTo(icon, 1, 0.5))
            .SetLoops(-1);
}

}  // namespace Rerorod
