#include "engine/input/WindowEvents.h"

#include <SDL.h>

#include <algorithm>
#include <optional>
#include <vector>

#include "engine/graphics/GraphicsDevice.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"

namespace Engine {

namespace {

/// Shortcuts are named by Latin letters. A keyboard with other ones has them in the places of an English one.
SDL_Keycode ShortcutLetter(const SDL_Keysym& key) {
    constexpr SDL_Keycode firstOtherLetter = 0x370;  // Greek; before it Unicode has the Latin ones
    const bool isOther =
        key.sym >= firstOtherLetter && key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z;
    return isOther ? SDLK_a + (key.scancode - SDL_SCANCODE_A) : key.sym;
}

/// Some systems report the key that types third letters, such as the Polish ones, as Ctrl and Alt.
bool IsShortcut(const SDL_Keysym& key) {
    return key.mod & (KMOD_CTRL | KMOD_GUI) && !(key.mod & (KMOD_ALT | KMOD_MODE));
}

std::optional<Key> ToKey(const SDL_Keysym& key) {
    const bool isShortcut = IsShortcut(key);
    switch (ShortcutLetter(key)) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            return Key::Back;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return Key::Enter;
        case SDLK_BACKSPACE:
            return Key::Backspace;
        case SDLK_DELETE:
            return Key::Delete;
        case SDLK_LEFT:
            return Key::Left;
        case SDLK_RIGHT:
            return Key::Right;
        case SDLK_HOME:
            return Key::Home;
        case SDLK_END:
            return Key::End;
        case SDLK_a:
            return isShortcut ? std::optional(Key::SelectAll) : std::nullopt;
        case SDLK_c:
            return isShortcut ? std::optional(Key::Copy) : std::nullopt;
        case SDLK_x:
            return isShortcut ? std::optional(Key::Cut) : std::nullopt;
        default:
            return std::nullopt;
    }
}

/// The mouse and the first finger share number 0, whichever is busy first.
class Fingers {
public:
    int Press(SDL_FingerID finger) {
        size_t slot = 0;
        while (slot < _slots.size() && _slots[slot]) ++slot;
        if (slot == _slots.size()) _slots.emplace_back();
        _slots[slot] = finger;
        return static_cast<int>(slot);
    }
    std::optional<int> Find(SDL_FingerID finger) const {
        for (size_t slot = 0; slot < _slots.size(); ++slot) {
            if (_slots[slot] == finger) return static_cast<int>(slot);
        }
        return std::nullopt;
    }
    void Release(int slot) { _slots.at(static_cast<size_t>(slot)).reset(); }

private:
    std::vector<std::optional<SDL_FingerID>> _slots;
};

Vector2 ToPixel(Vector2 point) {
    const GraphicsDevice* device = GraphicsDevice::Current();
    return device ? device->ToPixel(point) : point;
}

void TellMouse(const SDL_Event& event) {
    Input& input = Input::Get();
    switch (event.type) {
        case SDL_MOUSEMOTION:
            input.Move(ToPixel({static_cast<float>(event.motion.x), static_cast<float>(event.motion.y)}));
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: {
            if (event.button.button != SDL_BUTTON_LEFT) return;
            const Vector2 position =
                ToPixel({static_cast<float>(event.button.x), static_cast<float>(event.button.y)});
            if (event.type == SDL_MOUSEBUTTONDOWN) {
                input.Press(position);
            } else {
                input.Release();
                input.Move(position);  // unlike a finger, it is still there
            }
            break;
        }
        case SDL_MOUSEWHEEL:
            input.TurnWheel({event.wheel.preciseX, event.wheel.preciseY});
            break;
        default:
            break;
    }
}

void TellFinger(const SDL_TouchFingerEvent& event) {
    static Fingers fingers;
    SDL_Window* window = GraphicsDevice::Current() ? GraphicsDevice::Current()->Window() : nullptr;
    int width = 0, height = 0;
    if (window) SDL_GetWindowSize(window, &width, &height);
    const Vector2 position =
        ToPixel({event.x * static_cast<float>(width), event.y * static_cast<float>(height)});

    if (event.type == SDL_FINGERDOWN) return Input::Get().Press(position, fingers.Press(event.fingerId));
    const std::optional<int> finger = fingers.Find(event.fingerId);
    if (!finger) return;
    Input::Get().Move(position, *finger);
    if (event.type == SDL_FINGERUP) {
        Input::Get().Release(*finger);
        fingers.Release(*finger);
    }
}

void TellKey(const SDL_KeyboardEvent& event) {
    const bool isDown = event.type == SDL_KEYDOWN;
    const bool isPaste = ShortcutLetter(event.keysym) == SDLK_v && IsShortcut(event.keysym);
    if (isPaste && isDown) {
        char* text = SDL_GetClipboardText();
        Input::Get().Type(text);
        SDL_free(text);
    } else if (const std::optional<Key> key = ToKey(event.keysym)) {
        Input& input = Input::Get();
        const bool shift = event.keysym.mod & KMOD_SHIFT;
        !isDown ? input.Release(*key) : event.repeat ? input.Repeat(*key, shift) : input.Press(*key, shift);
    }
}

void TellWindow(const SDL_WindowEvent& event) {
    World& world = World::Get();
    switch (event.event) {
        case SDL_WINDOWEVENT_EXPOSED:
            if (GraphicsDevice* device = GraphicsDevice::Current()) ++device->Exposures;
            break;
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            world.SetFocus(true);
            break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            world.SetFocus(false);
            Input::Get().CancelPointers();
            break;
        case SDL_WINDOWEVENT_MINIMIZED:
            world.SetPaused(true);
            break;
        case SDL_WINDOWEVENT_RESTORED:
            world.SetPaused(false);
            break;
        default:
            break;
    }
}

}  // namespace

void PumpWindowEvents() {
    SDL_Event event;
    bool isShortcut = false;
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
            case SDL_QUIT:
                World::Get().Quit();
                break;
            case SDL_APP_WILLENTERBACKGROUND:
                World::Get().SetPaused(true);
                break;
            case SDL_APP_DIDENTERFOREGROUND:
                World::Get().SetPaused(false);
                break;
            case SDL_APP_LOWMEMORY:
                World::Get().WarnLowMemory();
                break;
            case SDL_WINDOWEVENT:
                TellWindow(event.window);
                break;
            case SDL_MOUSEMOTION:
                if (event.motion.which != SDL_TOUCH_MOUSEID) TellMouse(event);
                break;
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP:
                if (event.button.which != SDL_TOUCH_MOUSEID) TellMouse(event);
                break;
            case SDL_MOUSEWHEEL:
                TellMouse(event);
                break;
            case SDL_FINGERDOWN:
            case SDL_FINGERMOTION:
            case SDL_FINGERUP:
                TellFinger(event.tfinger);
                break;
            case SDL_KEYDOWN:
            case SDL_KEYUP:
                TellKey(event.key);
                isShortcut = IsShortcut(event.key.keysym);
                break;
            case SDL_TEXTINPUT:
                // A keyboard without Latin letters types one along with each shortcut.
                if (!isShortcut) Input::Get().Type(event.text.text);
                break;
            default:
                break;
        }
    }
}

bool WaitForWindowEvent(double seconds) {
    // A negative time would mean "for ever" to SDL.
    return SDL_WaitEventTimeout(nullptr, static_cast<int>(std::max(seconds, 0.0) * 1000)) != 0;
}

void ShowKeyboard(bool show) {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    show ? SDL_StartTextInput() : SDL_StopTextInput();
}

}  // namespace Engine
