/*
 * Shows a sheet with a title, a text and up to two buttons, and waits for the answer as a task.
 * Show polls once a frame until a button or the Back key has decided, then fades the view away. A
 * count kept in the World, which CountAsShown raises for other pages too, lets IsShown tell
 * whether anything is open.
 */
#include "services/Sheet.h"

#include <optional>

#include "engine/bundles/Bundle.h"
#include "engine/input/Input.h"
#include "engine/motion/FadeTweens.h"
#include "engine/objects/World.h"
#include "engine/tasks/Waits.h"
#include "engine/templates/TemplateLibrary.h"
#include "engine/ui/Text.h"
#include "engine/ui/widgets/Button.h"

namespace Services {

namespace {

using Engine::Ref;
using Engine::SceneObject;

// A count and not a flag, since several sheets and pages may be open at once.
struct ShownSheets {
    int Count = 0;
};

/// Lies on the sheet, and so ends with its buttons.
struct SheetChoice : Engine::Component {
    // Empty until the player has decided; Show waits for it to be filled.
    std::optional<bool> IsConfirmed;

    void Offer(std::string_view name, const std::string& label, bool confirms) {
        const Ref<SceneObject> button = Owner().Find("Sheet/Buttons")->Find(name);
        // An empty label hides the button.
        button->SetActive(!label.empty());
        button->Find("Label")->GetComponent<Engine::Text>()->Value = label;
        button->GetComponent<Engine::Button>()->Clicked.Add(
            {this, name, [this, confirms] { IsConfirmed = confirms; }});
    }
};

/// The veil lingers, or the game would flash up before it darkens again for what follows.
void FadeAway(const Ref<SceneObject>& view) {
    view->Name = "FadingVeil";
    view->Find("Sheet")->Destroy();
    const Ref<Engine::CanvasGroup> group = view->AddComponent<Engine::CanvasGroup>();
    // The game below can be used again while the veil is still fading.
    group->BlocksInput = false;
    Engine::FadeTo(*group, 0, 0.25).IgnoreTimeScale().OnComplete([view] { view->Destroy(); });
}

}  // namespace

Engine::Task<bool> Sheet::Show(Sheet sheet) {
    const Ref<SceneObject> view = Engine::Templates().Build("Services/Sheet");
    // The sheet must outlast a scene change while Show is waiting for its answer.
    view->SurviveSceneLoads();
    view->Find("Sheet/Title")->GetComponent<Engine::Text>()->Value = sheet.Title;
    view->Find("Sheet/Text")->GetComponent<Engine::Text>()->Value = sheet.Text;
    const Ref<SheetChoice> choice = view->AddComponent<SheetChoice>();
    choice->Offer("Confirm", sheet.Confirm, true);
    choice->Offer("Cancel", sheet.Cancel, false);

    ShownSheets& shown = Engine::World::Get().Part<ShownSheets>();
    ++shown.Count;
    while (!choice->IsConfirmed) {
        co_await Engine::NextFrame();
        // Back means the Cancel button if there is one, giving false. With an empty Cancel label
        // only Confirm is left, so Back gives true.
        if (Engine::Input::Get().WentUp(Engine::Key::Back)) choice->IsConfirmed = sheet.Cancel.empty();
    }
    // Copied first, because the choice goes when the view is destroyed.
    const bool isConfirmed = *choice->IsConfirmed;
    FadeAway(view);
    co_await Engine::FrameEnd();  // the key that closed it is still released for the rest of this frame
    --shown.Count;
    co_return isConfirmed;
}

Engine::Task<> Sheet::CountAsShown(Engine::Task<> page) {
    ShownSheets& shown = Engine::World::Get().Part<ShownSheets>();
    ++shown.Count;
    // Runs however the page ends, so the count cannot stay raised after a failure.
    page.Result().Always([&shown](const Engine::Promise<>&) { --shown.Count; });
    return page;
}

bool Sheet::IsShown() {
    return Engine::World::Get().Part<ShownSheets>().Count > 0;
}

}  // namespace Services
