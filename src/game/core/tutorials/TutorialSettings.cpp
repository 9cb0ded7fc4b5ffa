#include "game/core/tutorials/TutorialSettings.h"

#include "engine/objects/SceneObject.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(TutorialCursorState, "Rerorod.Tutorial.TutorialCursorState") {
    type.member("Enable", &TutorialCursorState::Enable);
    type.member("Offset", &TutorialCursorState::Offset);
    type.member("MirrorX", &TutorialCursorState::MirrorX);
}

DESCRIBE(TutorialHoleScreenState, "Rerorod.Tutorial.TutorialHoleScreenState") {
    type.member("HoleScale", &TutorialHoleScreenState::HoleScale);
    type.member("DesktopHoleScale", &TutorialHoleScreenState::DesktopHoleScale);
    type.member("HoleOffset", &TutorialHoleScreenState::HoleOffset);
    type.member("DesktopHoleOffset", &TutorialHoleScreenState::DesktopHoleOffset);
    type.member("IgnoreCanvasScale", &TutorialHoleScreenState::IgnoreCanvasScale);
    type.member("Cursor", &TutorialHoleScreenState::Cursor);
}

DESCRIBE(TutorialBubbleHintState, "Rerorod.Tutorial.TutorialBubbleHintState") {
    type.member("Offset", &TutorialBubbleHintState::Offset);
    type.member("ShowDelay", &TutorialBubbleHintState::ShowDelay);
}

DESCRIBE(TutorialBubbleState, "Rerorod.Tutorial.TutorialBubbleState") {
    type.member("Enable", &TutorialBubbleState::Enable);
    type.member("AnchoredPosition", &TutorialBubbleState::AnchoredPosition);
    type.member("AnchorMin", &TutorialBubbleState::AnchorMin);
    type.member("AnchorMax", &TutorialBubbleState::AnchorMax);
    type.member("BubbleSize", &TutorialBubbleState::BubbleSize);
    type.member("MirrorX", &TutorialBubbleState::MirrorX);
    type.member("MirrorY", &TutorialBubbleState::MirrorY);
    type.member("CustomCharacterSprite", &TutorialBubbleState::CustomCharacterSprite);
    type.member("CharacterSprite", &TutorialBubbleState::CharacterSprite);
    type.member("BubbleHint", &TutorialBubbleState::BubbleHint);
    type.member("BubbleHintState", &TutorialBubbleState::BubbleHintState);
}

DESCRIBE(TutorialStep, "Rerorod.Tutorial.TutorialStep") {
    type.member("UseCustomView", &TutorialStep::UseCustomView);
    type.member("CustomTutorialView", &TutorialStep::CustomTutorialView);
    type.member("EnableDarkBackground", &TutorialStep::EnableDarkBackground);
    type.member("HoleScreens", &TutorialStep::HoleScreens);
    type.member("Bubble", &TutorialStep::Bubble);
}

DESCRIBE(TutorialSettings, "Rerorod.Tutorial.TutorialSettings") {
    type.base<Engine::Component>();
    type.member("TutorialSteps", &TutorialSettings::TutorialSteps);
}

const std::string& TutorialSettings::TutorialName() const {
    return Owner().Name;
}

int32_t TutorialSettings::GetStepIndex(const TutorialStep& step) const {
    for (size_t i = 0; i < TutorialSteps.size(); ++i) {
        if (&TutorialSteps[i] == &step) return static_cast<int32_t>(i);
    }
    return -1;
}

}  // namespace Rerorod
