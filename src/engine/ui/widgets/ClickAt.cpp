#include "engine/ui/widgets/ClickAt.h"

#include "engine/input/Input.h"
#include "engine/input/PointerHandlers.h"
#include "engine/objects/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/Text.h"
#include "engine/ui/widgets/Selectable.h"

namespace Engine {

namespace {

bool IsNamed(const Component& component, std::string_view name) {
    const SceneObject& object = component.Owner();
    if (name.ends_with(object.Name) && ("/" + object.Path()).ends_with("/" + std::string(name))) return true;
    const auto* text = dynamic_cast<const Text*>(&component);
    return text && text->Value == name;
}

Ref<SceneObject> ClickHandler(const Ref<SceneObject>& object) {
    const Ref<SceneObject> handler = FindHandler<IPointerClick>(object);
    return handler ? handler : FindHandler<IPointerPress>(object);
}

Vector2 MiddleOf(const SceneObject& object) {
    return WorldToScreen(object, object.Transform.WorldRect().Center());
}

DrawList AllThatIsShown() {
    DrawList shown;
    shown.Build(World::Get());
    return shown;
}

/// Why the player cannot click there; empty when nothing is in the way.
std::string FindObstacle(SceneObject& object, const DrawList& shown = AllThatIsShown()) {
    const Ref<SceneObject> handler = ClickHandler(&object);
    if (!handler) return "takes no clicks";
    const Ref<Selectable> widget = handler->GetComponent<Selectable>();
    if (widget && !widget->IsInteractable()) return "is switched off";
    const Vector2 screen = ScreenSize(), pixel = MiddleOf(object);
    if (!Rect{0, 0, screen.X, screen.Y}.Contains(pixel)) return "lies outside the screen";
    const std::vector<Ref<Graphic>> graphics = shown.GraphicsAt(pixel);
    if (graphics.empty()) return "cannot be touched";
    SceneObject& front = graphics.front()->Owner();
    if (ClickHandler(&front) != handler) return "lies behind " + front.Path();
    return Input::Get().IsAfterthought(pixel) ? "has only just come there" : "";
}

/// The same, after the tap when nothing is.
std::string TryClick(SceneObject& object) {
    const std::string reason = FindObstacle(object);
    if (reason.empty()) Input::Get().Tap(MiddleOf(object));
    return reason;
}

}  // namespace

bool CanClickAt(SceneObject& object) {
    return FindObstacle(object).empty();
}

Ref<SceneObject> FirstClickable(const std::vector<Ref<SceneObject>>& objects) {
    const DrawList shown = AllThatIsShown();
    for (const Ref<SceneObject>& object : objects) {
        if (FindObstacle(*object, shown).empty()) return object;
    }
    return nullptr;
}

void ClickAt(SceneObject& object) {
    const std::string reason = TryClick(object);
    if (!reason.empty())
        throw Runtime::InvalidOperationException("Cannot click at " + object.Path() + ": it " + reason);
}

void ClickAt(std::string_view pathOrText) {
    std::string reason = "is not there";
    for (const Ref<Component>& component : World::Get().FindComponents<Component>()) {
        if (!IsNamed(*component, pathOrText)) continue;
        reason = TryClick(component->Owner());
        if (reason.empty()) return;
    }
    throw Runtime::InvalidOperationException("Cannot click at " + std::string(pathOrText) + ": it " + reason);
}

}  // namespace Engine
