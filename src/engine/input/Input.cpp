#include "engine/input/Input.h"

#include <algorithm>
#include <utility>

#include "engine/input/PointerRouter.h"
#include "engine/objects/World.h"

namespace Engine {

Input& Input::Get() {
    return World::Get().Part<Input>();
}

Input::Input() : _router(std::make_unique<PointerRouter>()) {
    World::Get().OnPhase(FramePhase::Input, {this, &Input::RunFrame});
}

Input::~Input() = default;

Pointer& Input::Find(int pointer) {
    const auto found =
        std::find_if(_pointers.begin(), _pointers.end(), [&](const Pointer& p) { return p.Id == pointer; });
    if (found != _pointers.end()) return *found;
    _pointers.emplace_back().Id = pointer;
    return _pointers.back();
}

void Input::RunFrame() {
    for (Pointer& pointer : _pointers) pointer.WentDown = pointer.WentUp = false;
    for (KeyState& key : _keys) key = {.IsTaken = key.IsTaken && !key.WentUp};
    _keyStrokes.clear();
    _wheel = {};
    for (const auto& report : std::exchange(_reports, {})) report();
    for (size_t i = 0; i < _pointers.size(); ++i) _router->Hover(_pointers[i]);
}

void Input::Press(Vector2 position, int pointer) {
    _reports.push_back([=, this] {
        const bool isBusy =
            std::any_of(_pointers.begin(), _pointers.end(), [](const Pointer& p) { return p.IsDown; });
        if (isBusy && !MultiTouch) return;
        Pointer& p = Find(pointer);
        p.Position = position;
        p.IsDown = true;
        p.WentDown = !IsAfterthought(position);
        _router->Press(p);
    });
}

void Input::Move(Vector2 position, int pointer) {
    _reports.push_back([=, this] {
        Pointer& p = Find(pointer);
        p.Position = position;
        p.IsHovering = !p.IsDown;
        _router->Move(p);
    });
}

void Input::Release(int pointer) {
    _reports.push_back([=, this] {
        Pointer& p = Find(pointer);
        p.IsHovering = false;
        if (!std::exchange(p.IsDown, false)) return;
        p.WentUp = true;
        _router->Release(p);
    });
}

void Input::CancelPointers() {
    _reports.push_back([this] {
        for (Pointer& p : _pointers) {
            if (!std::exchange(p.IsDown, false)) continue;
            p.WentUp = true;
            _router->Cancel(p);
        }
    });
}

void Input::RefuseDoubleClick() {
    _router->RefuseDoubleClick();
}

void Input::ForgetClick() {
    _router->ForgetClick();
}

bool Input::IsAfterthought(Vector2 position) const {
    return _router->IsAfterthought(position);
}

void Input::Tap(Vector2 position) {
    Press(position);
    Release();
}

void Input::TurnWheel(Vector2 steps) {
    _reports.push_back([=, this] {
        _wheel += steps;
        _router->TurnWheel(Primary(), steps);
    });
}

void Input::Press(Key key, bool shift) {
    _reports.push_back([=, this] { _keys.at(static_cast<size_t>(key)).WentDown = true; });
    Repeat(key, shift);
}

void Input::Repeat(Key key, bool shift) {
    _reports.push_back([=, this] { _keyStrokes.push_back({.Text = "", .Key = key, .Shift = shift}); });
}

void Input::Release(Key key) {
    _reports.push_back([=, this] { _keys.at(static_cast<size_t>(key)).WentUp = true; });
}

void Input::Type(std::string text) {
    _reports.push_back([=, this] { _keyStrokes.push_back({.Text = text}); });
}

}  // namespace Engine
