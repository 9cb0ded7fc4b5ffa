#include "engine/graphics/GraphicsDevice.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <GLES3/gl3.h>
#include <SDL2/SDL.h>

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "engine/device/Device.h"
#include "engine/graphics/Texture.h"
#include "runtime/Exception.h"

namespace Engine {

using Runtime::NotSupportedException;

namespace {

GraphicsDevice* current = nullptr;
int generations = 0;

class WindowDevice : public GraphicsDevice {
public:
    // Delegating, so that the destructor also tidies up after a failure.
    WindowDevice(const std::string& title, int width, int height) : WindowDevice() {
        Require(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0);
        _hasVideo = true;
        // SDL would rather draw where nobody sees it than say that there is no display.
        if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen") && !SDL_getenv("SDL_VIDEODRIVER")) {
            throw NotSupportedException("No window: there is no display");
        }
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        if (SDL_Rect display; SDL_GetDisplayUsableBounds(0, &display) == 0) {
            // With room for the window's title bar.
            const double scale = std::min({1.0, 0.9 * display.w / width, 0.9 * display.h / height});
            width = static_cast<int>(width * scale);
            height = static_cast<int>(height * scale);
        }
        _window =
            SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                             SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
        Require(_window, NoDriver);
        SDL_SetWindowMinimumSize(_window, std::min(width, 240), std::min(height, 420));
        _context = SDL_GL_CreateContext(_window);
        Require(_context, NoDriver);
        SDL_GL_SetSwapInterval(1);
        Device::Shared().SetClipboard = [](const std::string& text) { SDL_SetClipboardText(text.c_str()); };
    }
    ~WindowDevice() override {
        if (_context) SDL_GL_DeleteContext(_context);
        if (_window) SDL_DestroyWindow(_window);
        if (_hasVideo) SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    Vector2 Size() const override { return Measure(SDL_GL_GetDrawableSize); }
    void Resize(int width, int height) override { SDL_SetWindowSize(_window, width, height); }
    Vector2 ToPixel(Vector2 point) const override {
        const Vector2 pixels = Size(), units = Measure(SDL_GetWindowSize);
        return {point.X * pixels.X / units.X, (units.Y - point.Y) * pixels.Y / units.Y};
    }
    void SetIcon(const Texture& icon) override {
        SDL_Surface* surface =
            SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(icon.Pixels().data()), icon.Width(),
                                               icon.Height(), 32, icon.Width() * 4, SDL_PIXELFORMAT_RGBA32);
        SDL_SetWindowIcon(_window, surface);
        SDL_FreeSurface(surface);
    }
    bool IsHidden() const override {
        return SDL_GetWindowFlags(_window) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED);
    }
    SDL_Window* Window() const override { return _window; }
    void Present() override { SDL_GL_SwapWindow(_window); }

private:
    WindowDevice() : GraphicsDevice(true) {}

    static constexpr const char* NoDriver =
        "this system cannot draw the game, not even with its processor, for OpenGL ES 3 is missing: ";

    static void Require(bool isDone, const std::string& reason = "") {
        if (!isDone) throw NotSupportedException("No window: " + reason + SDL_GetError());
    }
    template <class F>
    Vector2 Measure(F measure) const {
        int width = 0, height = 0;
        measure(_window, &width, &height);
        return {static_cast<float>(std::max(width, 1)), static_cast<float>(std::max(height, 1))};
    }

    bool _hasVideo = false;
    SDL_Window* _window = nullptr;
    SDL_GLContext _context = nullptr;
};

class OffscreenDevice : public GraphicsDevice {
public:
    OffscreenDevice(int width, int height) : OffscreenDevice() {
        _display = eglGetPlatformDisplay(EGL_PLATFORM_SURFACELESS_MESA, nullptr, nullptr);
        if (!_display || !eglInitialize(_display, nullptr, nullptr)) {
            _display = eglGetDisplay(EGL_DEFAULT_DISPLAY);
            Require(_display && eglInitialize(_display, nullptr, nullptr));
        }
        const EGLint wanted[] = {EGL_SURFACE_TYPE, EGL_PBUFFER_BIT, EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT,
                                 EGL_NONE};
        const EGLint version[] = {EGL_CONTEXT_CLIENT_VERSION, 3, EGL_NONE};
        EGLConfig config = nullptr;
        EGLint count = 0;
        Require(eglBindAPI(EGL_OPENGL_ES_API) && eglChooseConfig(_display, wanted, &config, 1, &count) &&
                count);
        _context = eglCreateContext(_display, config, EGL_NO_CONTEXT, version);
        Require(_context);
        // The smallest surface: the game is drawn on a texture, which can change its size.
        const EGLint size[] = {EGL_WIDTH, 1, EGL_HEIGHT, 1, EGL_NONE};
        _surface = eglCreatePbufferSurface(_display, config, size);
        Require(_surface && eglMakeCurrent(_display, _surface, _surface, _context));
        _screen = Texture::RenderTarget(width, height);
    }
    ~OffscreenDevice() override {
        const bool hasOpened = std::exchange(_screen, nullptr) != nullptr;
        if (!_display) return;
        eglMakeCurrent(_display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
        if (_surface) eglDestroySurface(_display, _surface);
        if (_context) eglDestroyContext(_display, _context);
        // The display itself stays open, unless another driver must take its place: unloading one leaks, and
        // the next device opens faster.
        if (!hasOpened) eglTerminate(_display);
    }

    Vector2 Size() const override { return _screen->Size(); }
    void Resize(int width, int height) override { _screen->Resize(width, height); }
    void Present() override { glFlush(); }
    unsigned Framebuffer() const override { return _screen->Framebuffer(); }

private:
    OffscreenDevice() : GraphicsDevice(true) {}

    static void Require(bool isDone) {
        if (!isDone)
            throw NotSupportedException("No drawing without a display: EGL error " +
                                        std::to_string(eglGetError()));
    }

    EGLDisplay _display = nullptr;
    EGLContext _context = nullptr;
    EGLSurface _surface = nullptr;
    std::shared_ptr<Texture> _screen;
};

class NullDevice : public GraphicsDevice {
public:
    NullDevice(int width, int height) : GraphicsDevice(false) { Resize(width, height); }

    Vector2 Size() const override { return _size; }
    void Resize(int width, int height) override {
        _size = {static_cast<float>(width), static_cast<float>(height)};
    }

private:
    Vector2 _size;
};

/// While it lives, the drivers that are loaded draw with the processor. Programs that the game starts would
/// inherit it, so it ends soon.
class ProcessorDraws {
public:
    ProcessorDraws() {
        if (_isOurs) setenv(Variable, "1", true);
        SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");  // some remote displays have no other way
    }
    ~ProcessorDraws() {
        if (_isOurs) unsetenv(Variable);
    }
    ProcessorDraws(const ProcessorDraws&) = delete;

private:
    static constexpr const char* Variable = "LIBGL_ALWAYS_SOFTWARE";
    const bool _isOurs = !std::getenv(Variable);  // or else the player's
};

/// Old graphics cards lack OpenGL ES 3. There the processor draws.
template <class Kind>
std::unique_ptr<GraphicsDevice> Open(const auto&... how) {
    try {
        return std::make_unique<Kind>(how...);
    } catch (const NotSupportedException&) {
        const ProcessorDraws processor;
        return std::make_unique<Kind>(how...);
    }
}

}  // namespace

std::unique_ptr<GraphicsDevice> GraphicsDevice::OpenWindow(const std::string& title, int width, int height) {
    return Open<WindowDevice>(title, width, height);
}

std::unique_ptr<GraphicsDevice> GraphicsDevice::OpenOffscreen(int width, int height) {
    return Open<OffscreenDevice>(width, height);
}

std::unique_ptr<GraphicsDevice> GraphicsDevice::OpenNull(int width, int height) {
    return std::make_unique<NullDevice>(width, height);
}

GraphicsDevice* GraphicsDevice::Current() {
    return current;
}

int GraphicsDevice::Generation() {
    return current && current->CanDraw() ? generations : 0;
}

GraphicsDevice::GraphicsDevice(bool canDraw) : _canDraw(canDraw) {
    if (current) throw Runtime::InvalidOperationException("There is a graphics device already");
    current = this;
    ++generations;
}

GraphicsDevice::~GraphicsDevice() {
    current = nullptr;
}

Vector2 GraphicsDevice::ToPixel(Vector2 point) const {
    return {point.X, Size().Y - point.Y};
}

std::shared_ptr<Texture> GraphicsDevice::Screenshot() const {
    const int width = static_cast<int>(Size().X), height = static_cast<int>(Size().Y);
    if (!CanDraw()) return std::make_shared<Texture>(width, height);
    return std::make_shared<Texture>(width, height, PixelFormat::Rgba,
                                     Texture::ReadFramebuffer(Framebuffer(), width, height));
}

}  // namespace Engine
