#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/math/Vector.h"

namespace Engine {

class PointerRouter;

/// A finger on the screen, or the mouse.
struct Pointer {
    int Id = 0;
    /// The last known one, in pixels of the screen.
    Vector2 Position;
    bool IsDown = false;
    // In this frame; a quick tap does both in one. An afterthought does not count as going down.
    bool WentDown = false;
    bool WentUp = false;
    /// A mouse that rests or moves over things without pressing them.
    bool IsHovering = false;
};

/// The keys that mean something to the game. Back is Escape on a desktop.
enum class Key : int32_t {
    Back,
    Enter,
    Backspace,
    Delete,
    Left,
    Right,
    Home,
    End,
    SelectAll,
    Copy,
    Cut,
    Count
};

/// A piece of typing: text, or else a key. Held keys repeat.
struct KeyStroke {
    std::string Text;
    Engine::Key Key = Key::Count;
    bool Shift = false;
};

/// What the player does with fingers, mouse and keys. The window reports it, or a test in its place; a report
/// counts from the next frame on, and stays in order however many fall into one frame. The frame first hands
/// pointers to the objects under them (see PointerHandlers.h); everybody may ask for the rest.
class Input {
public:
    /// The running game's.
    static Input& Get();
    Input();
    ~Input();
    Input(const Input&) = delete;

    /// The mouse or the first finger.
    const Pointer& Primary() const { return _pointers.front(); }
    const std::vector<Pointer>& Pointers() const { return _pointers; }
    Vector2 Wheel() const { return _wheel; }

    bool WentDown(Key key) const { return _keys.at(static_cast<size_t>(key)).WentDown; }
    bool WentUp(Key key) const {
        const KeyState& state = _keys.at(static_cast<size_t>(key));
        return state.WentUp && !state.IsTaken;
    }
    /// Whoever has answered a key's press keeps its release from all others.
    void Take(Key key) { _keys.at(static_cast<size_t>(key)).IsTaken = true; }
    /// In this frame, in order.
    const std::vector<KeyStroke>& KeyStrokes() const { return _keyStrokes; }

    /// For what stays in its place, but means something else after a click.
    void RefuseDoubleClick();
    /// For a click that had no effect: whoever was too early tries again.
    void ForgetClick();

    /// Without it, a finger is ignored while another one is down.
    bool MultiTouch = true;

    // Reports
    void Press(Vector2 position, int pointer = 0);
    void Move(Vector2 position, int pointer = 0);
    void Release(int pointer = 0);
    /// The system has taken all pointers away, say for a gesture of its own.
    void CancelPointers();
    void Tap(Vector2 position);
    /// Whether that tap would be ignored, as the second half of a double click whose first half has brought
    /// something else to that place.
    bool IsAfterthought(Vector2 position) const;
    void TurnWheel(Vector2 steps);
    void Press(Key key, bool shift = false);
    /// Held down, it types on.
    void Repeat(Key key, bool shift = false);
    void Release(Key key);
    void Type(std::string text);

private:
    struct KeyState {
        bool WentDown = false;
        bool WentUp = false;
        bool IsTaken = false;  // until it went up
    };

    void RunFrame();
    Pointer& Find(int pointer);

    std::vector<Pointer> _pointers{1};
    std::array<KeyState, static_cast<size_t>(Key::Count)> _keys;
    std::vector<KeyStroke> _keyStrokes;
    Vector2 _wheel;
    std::vector<std::function<void()>> _reports;
    std::unique_ptr<PointerRouter> _router;
};

}  // namespace Engine
