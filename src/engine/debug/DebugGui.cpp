#include "engine/debug/DebugGui.h"

#include <imgui.h>
#include <imgui_internal.h>
#include <imgui_stdlib.h>

#include <algorithm>
#include <map>
#include <set>

#include "engine/device/Device.h"
#include "engine/files/Resources.h"
#include "engine/graphics/Texture.h"
#include "engine/input/Input.h"
#include "engine/input/WindowEvents.h"
#include "engine/objects/Console.h"
#include "engine/objects/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Stage.h"
#include "runtime/Text.h"

namespace Engine {

namespace {

/// Runs the second action however the first one ends.
template <class Content, class End>
void Enclose(const Content& content, const End& end) {
    try {
        content();
    } catch (...) {
        end();
        throw;
    }
    end();
}

/// Those that mean something in a text field.
constexpr std::pair<ImGuiKey, Key> FieldKeys[] = {
    {ImGuiKey_Enter, Key::Enter},   {ImGuiKey_Escape, Key::Back},    {ImGuiKey_Backspace, Key::Backspace},
    {ImGuiKey_Delete, Key::Delete}, {ImGuiKey_LeftArrow, Key::Left}, {ImGuiKey_RightArrow, Key::Right},
    {ImGuiKey_Home, Key::Home},     {ImGuiKey_End, Key::End},        {ImGuiKey_A, Key::SelectAll},
    {ImGuiKey_C, Key::Copy},        {ImGuiKey_X, Key::Cut},
};

void TellKeys(ImGuiIO& io, const std::vector<KeyStroke>& strokes) {
    bool isShift = false, isControl = false;
    std::set<Key> keys;
    for (const KeyStroke& stroke : strokes) {
        io.AddInputCharactersUTF8(stroke.Text.c_str());
        keys.insert(stroke.Key);
        isShift |= stroke.Shift;
        isControl |= stroke.Key == Key::SelectAll || stroke.Key == Key::Copy || stroke.Key == Key::Cut;
    }
#if IMGUI_VERSION_NUM < 18900  // Debian 12
    for (const auto& [imguiKey, key] : FieldKeys) {
        io.KeyMap[imguiKey] = imguiKey;
        io.KeysDown[imguiKey] = keys.contains(key);
    }
    io.KeyShift = isShift;
    io.KeyCtrl = isControl;
#else
    io.ConfigInputTrickleEventQueue = false;  // all of them count in this frame
    for (const auto& [imguiKey, key] : FieldKeys) io.AddKeyEvent(imguiKey, keys.contains(key));
    io.AddKeyEvent(ImGuiMod_Shift, isShift);
    io.AddKeyEvent(ImGuiMod_Ctrl, isControl);
#endif
}

/// The game's own font, or a plain one when there is no content. It has several sizes, as letters that are
/// drawn much smaller than they were made fall apart.
class Typeface {
public:
    explicit Typeface(const std::string& weight) {
        ImFontAtlas& atlas = *ImGui::GetIO().Fonts;
        std::optional<std::string> file = Resources::Shared().Bytes("fonts/OrvantaRound-" + weight);
        for (const float pixels : {15.0f, 20.0f, 28.0f, 44.0f}) {
            ImFontConfig config;
            config.SizePixels = pixels;
            config.OversampleH = 2;
            config.FontDataOwnedByAtlas = false;  // so that it makes a copy
            _sizes[pixels] = file
                                 ? atlas.AddFontFromMemoryTTF(file->data(), static_cast<int>(file->size()),
                                                              pixels, &config, atlas.GetGlyphRangesCyrillic())
                                 : atlas.AddFontDefault(&config);
        }
    }

    ImFont* ScaledTo(float pixels) const {
        auto size = _sizes.lower_bound(pixels);
        if (size == _sizes.end()) --size;
        size->second->Scale = pixels / size->first;
        return size->second;
    }

private:
    std::map<float, ImFont*> _sizes;
};

/// For the list that is being drawn. Its bar is left to itself, and so is a sideways drag, which selects
/// text.
void FollowFinger(bool isDragged) {
    const ImGuiIO& io = ImGui::GetIO();
    if (!isDragged || !ImGui::GetCurrentWindow()->InnerRect.Contains(io.MouseClickedPos[0])) return;
    ImGui::ClearActiveID();
    ImGui::SetScrollY(ImGui::GetScrollY() - io.MouseDelta.y);
}

/// The flexible spaces of one direction. Rows and areas are known by their order in the frame.
class Slack {
public:
    void BeginFrame() { _begun = 0; }

    /// `roomLeft` is asked after the content, and is negative when that took too much.
    void Share(const std::function<void()>& content, const std::function<float()>& roomLeft) {
        const size_t index = _begun++;
        _shares.resize(std::max(_shares.size(), _begun));
        const Spaces outer = std::exchange(_spaces, {.Size = _shares[index]});
        Enclose(content, [&] {
            _shares[index] =
                _spaces.Count > 0 ? std::max(_spaces.Size + roomLeft() / _spaces.Count, 0.0f) : 0;
            _spaces = outer;
        });
    }

    float Take() {
        ++_spaces.Count;
        return _spaces.Size;
    }

private:
    struct Spaces {
        float Size = 0;
        float Count = 0;
    };

    std::vector<float> _shares;
    size_t _begun = 0;
    Spaces _spaces;
};

}  // namespace

struct DebugGui::Implementation {
    ImGuiContext* Context = ImGui::CreateContext();
    const Typeface Regular{"Regular"};
    const Typeface Bold{"Bold"};
    std::shared_ptr<Texture> Font;
    std::map<std::string, Vector2> Scrolled;
    Slack Across;
    Slack Down;
    bool IsDragged = false;  // up or down, since the finger touched the screen

    ~Implementation() { ImGui::DestroyContext(Context); }

    ImFont* FontOf(const Look& look) const { return (look.Bold ? Bold : Regular).ScaledTo(look.FontSize); }

    void Draw(const ImDrawData& data) const {
        if (!Stage::Current() || data.CmdListsCount == 0) return;
        Engine::Renderer& renderer = Stage::Current()->Overlay();
        const float height = data.DisplaySize.y;
        renderer.Begin({.View = {1, 0, 0, -1, 0, height}});  // its Y grows downwards
        for (int i = 0; i < data.CmdListsCount; ++i) {
            const ImDrawList& list = *data.CmdLists[i];
            for (const ImDrawCmd& command : list.CmdBuffer) {
                const ImDrawIdx* indices = &list.IdxBuffer[static_cast<int>(command.IdxOffset)];
                const auto [first, last] = std::minmax_element(indices, indices + command.ElemCount);
                Mesh mesh;
                for (unsigned k = *first; k <= *last; ++k) {
                    const ImDrawVert& v = list.VtxBuffer[static_cast<int>(command.VtxOffset + k)];
                    mesh.Vertices.push_back({{v.pos.x, v.pos.y}, {v.uv.x, 1 - v.uv.y}, v.col});
                }
                for (unsigned k = 0; k < command.ElemCount; ++k)
                    mesh.Indices.push_back(static_cast<uint16_t>(indices[k] - *first));
                const ImVec4& clip = command.ClipRect;
                renderer.SetClip(Rect{clip.x, clip.y, clip.z - clip.x, clip.w - clip.y});
                renderer.Draw(mesh, Matrix(), Font);
            }
        }
        renderer.End();
    }
};

DebugGui& DebugGui::Get() {
    return World::Get().Part<DebugGui>();
}

DebugGui::DebugGui() : _implementation(std::make_unique<Implementation>()) {
    ImGuiIO& io = ImGui::GetIO();
    io.IniFilename = nullptr;
    io.SetClipboardTextFn = [](void*, const char* text) { Device::Shared().SetClipboard(text); };
    ImGuiStyle& style = ImGui::GetStyle();
    style.WindowPadding = {0, 0};
    style.WindowMinSize = {1, 1};
    style.FramePadding.y = 0;  // two lines must fit a button that is just as high
    style.Colors[ImGuiCol_Button] = {0.16f, 0.36f, 0.55f, 1};  // to be read over any picture
    style.Colors[ImGuiCol_FrameBg] = {0.22f, 0.25f, 0.3f, 1};
    style.Colors[ImGuiCol_ChildBg] = {0.06f, 0.07f, 0.09f, 0.97f};
    unsigned char* pixels = nullptr;
    int width = 0, height = 0;
    io.Fonts->GetTexDataAsRGBA32(&pixels, &width, &height);
    _implementation->Font = std::make_shared<Texture>(
        width, height, PixelFormat::Rgba, std::vector<uint8_t>(pixels, pixels + width * height * 4));
    World::Get().OnPhase(FramePhase::Gui, {this, &DebugGui::RunFrame});
}

DebugGui::~DebugGui() {
    World::Get().RemoveFromPhase(FramePhase::Gui, {this, &DebugGui::RunFrame});
}

void DebugGui::AddMenu(Runtime::Action menu) {
    _menus.push_back(std::move(menu));
}
void DebugGui::RemoveMenu(const Runtime::Action& menu) {
    std::erase(_menus, menu);
}

void DebugGui::RunFrame() {
    ImGui::SetCurrentContext(_implementation->Context);
    ImGuiIO& io = ImGui::GetIO();
    const Vector2 screen = ScreenSize();
    Input& input = Input::Get();
    io.DisplaySize = {screen.X, screen.Y};
    io.DeltaTime = std::max(Clock::Get().RealFrameTime, 1e-4f);
    io.MousePos = {input.Primary().Position.X, screen.Y - input.Primary().Position.Y};
    io.MouseDown[0] = input.Primary().IsDown || input.Primary().WentDown;
    io.MouseWheel = input.Wheel().Y;
    TellKeys(io, input.KeyStrokes());
    if (_wantsKeyboard && input.WentDown(Key::Back)) input.Take(Key::Back);  // it only ends the editing

    ImGui::GetStyle().ScrollbarSize = std::min(screen.X, screen.Y) / 16;  // for fingers
    ImGui::NewFrame();
    bool& isDragged = _implementation->IsDragged;
    const float dragged = std::abs(io.MousePos.y - io.MouseClickedPos[0].y);
    isDragged = io.MouseDown[0] && (isDragged || dragged > screen.Y / 100);
    _implementation->Across.BeginFrame();
    _implementation->Down.BeginFrame();
    const std::vector<Runtime::Action> menus = _menus;
    for (const Runtime::Action& menu : menus) Guard([&] { menu(); });
    ImGui::Render();
    if (std::exchange(_wantsKeyboard, io.WantTextInput) != io.WantTextInput) ShowKeyboard(_wantsKeyboard);
    _shown = std::exchange(_showing, {});
    _clicked.clear();
    _typedInto.clear();
    _implementation->Draw(*ImGui::GetDrawData());
}

/// Where the next widget stands and how it looks. The look's color goes to one part of it.
struct DebugGui::Style {
    Style(const DebugGui& gui, const Look& look, ImGuiCol part) {
        if (gui._isInRow) ImGui::SameLine();
        const std::optional<Color>& own = look.Color;
        ImGui::PushStyleColor(part,
                              own ? ImVec4(own->R, own->G, own->B, own->A) : ImGui::GetStyleColorVec4(part));
        ImGui::PushFont(gui._implementation->FontOf(look));
    }
    ~Style() {
        ImGui::PopFont();
        ImGui::PopStyleColor();
    }
};

float DebugGui::RightEnd() const {
    return _columnEnd > 0 ? _columnEnd : ImGui::GetContentRegionMax().x + ImGui::GetScrollX();
}

/// Of a widget that stands at the cursor.
float DebugGui::WidthOf(const Look& look) const {
    if (look.Size.X >= 0) return look.Size.X;
    return std::max(RightEnd() - ImGui::GetCursorPosX() + look.Size.X, 1.0f);
}

bool DebugGui::Button(const std::string& text, const Look& look) {
    _showing.Texts.push_back(text);
    _showing.Buttons.push_back(text);
    const Style style(*this, look, ImGuiCol_Button);
    const float width = WidthOf(look);
    Look fitting = look;
    if (width > 0) fitting.FontSize *= std::min(width / (TextWidth(text, look) + look.FontSize / 2), 1.0f);
    ImGui::PushFont(_implementation->FontOf(fitting));
    const std::string label = text + "###" + std::to_string(_showing.Texts.size());
    const bool isPressed = ImGui::Button(label.c_str(), {width, look.Size.Y});
    ImGui::PopFont();
    return isPressed || (!_clicked.empty() && _clicked == text && _skippedBeforeClick-- == 0);
}

void DebugGui::Label(const std::string& text, const Look& look) {
    _showing.Texts.push_back(text);
    const Style style(*this, look, ImGuiCol_Text);
    ImGui::BeginGroup();
    ImGui::Dummy({0, look.Size.Y});
    ImGui::SameLine();
    ImGui::PushTextWrapPos(RightEnd());
    ImGui::TextUnformatted(text.c_str());
    ImGui::PopTextWrapPos();
    ImGui::EndGroup();
}

std::string DebugGui::TextField(const std::string& name, const std::string& text, const Look& look) {
    _showing.Texts.push_back(name);
    const Style style(*this, look, ImGuiCol_FrameBg);
    if (look.Size.X != 0) ImGui::SetNextItemWidth(WidthOf(look));
    const ImVec2 padding = ImGui::GetStyle().FramePadding;
    ImGui::PushStyleVar(ImGuiStyleVar_FramePadding,
                        {padding.x, std::max(padding.y, (look.Size.Y - ImGui::GetFontSize()) / 2)});
    std::string edited = text;
    ImGui::InputText(("##" + name).c_str(), &edited);
    ImGui::PopStyleVar();
    return !_typedInto.empty() && _typedInto == name ? _typed : edited;
}

void DebugGui::Space(float pixels) {
    if (_isInRow) ImGui::SameLine();
    ImGui::Dummy({pixels, pixels});
}

void DebugGui::FlexibleSpace() {
    if (!_isInRow) return ImGui::Dummy({0, _implementation->Down.Take()});
    ImGui::SameLine();
    ImGui::Dummy({_implementation->Across.Take(), 0});
}

float DebugGui::TextWidth(const std::string& text, const Look& look) const {
    return _implementation->FontOf(look)->CalcTextSizeA(look.FontSize, FLT_MAX, 0, text.c_str()).x;
}

void DebugGui::Area(const Rect& area, const std::function<void()>& content) {
    ImGui::SetNextWindowPos({area.X, area.Y});
    ImGui::SetNextWindowSize({area.Width, area.Height});
    const std::string name = "area " + area.ToString();
    ImGui::Begin(name.c_str(), nullptr,
                 ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoBackground | ImGuiWindowFlags_NoMove);
    const auto roomLeft = [] { return ImGui::GetContentRegionAvail().y + ImGui::GetStyle().ItemSpacing.y; };
    Enclose([&] { _implementation->Down.Share(content, roomLeft); }, [] { ImGui::End(); });
}

void DebugGui::Row(const std::function<void()>& content) {
    // The first one stands beside this, on a line of its own.
    ImGui::Dummy({-ImGui::GetStyle().ItemSpacing.x, 0});
    const bool wasInRow = std::exchange(_isInRow, true);
    const auto roomLeft = [this] {
        return RightEnd() - (ImGui::GetItemRectMax().x - ImGui::GetWindowPos().x + ImGui::GetScrollX());
    };
    Enclose([&] { _implementation->Across.Share(content, roomLeft); }, [&] { _isInRow = wasInRow; });
}

void DebugGui::Column(float width, const std::function<void()>& content) {
    if (_isInRow) ImGui::SameLine();
    const bool wasInRow = std::exchange(_isInRow, false);
    const float outerEnd = _columnEnd;
    if (width > 0) _columnEnd = ImGui::GetCursorPosX() + width;
    ImGui::BeginGroup();
    Enclose(content, [&] {
        ImGui::Dummy({width, 0});
        ImGui::EndGroup();
        _isInRow = wasInRow;
        _columnEnd = outerEnd;
    });
}

void DebugGui::Scroll(const std::string& name, Vector2& position, const std::function<void()>& content,
                      bool alwaysShowHorizontal, bool alwaysShowVertical) {
    ImGuiWindowFlags bars = ImGuiWindowFlags_HorizontalScrollbar;
    if (alwaysShowHorizontal) bars |= ImGuiWindowFlags_AlwaysHorizontalScrollbar;
    if (alwaysShowVertical) bars |= ImGuiWindowFlags_AlwaysVerticalScrollbar;
    ImGui::BeginChild(name.c_str(), {}, /*border*/ false, bars);
    Vector2& known = _implementation->Scrolled[name];
    if (!(position == known)) {  // the menu moved it, not the wheel
        ImGui::SetScrollX(position.X);
        ImGui::SetScrollY(position.Y);
    }
    const bool isNew = ImGui::IsWindowAppearing();  // how long it is is known from the next frame on
    Enclose(content, [&] {
        FollowFinger(_implementation->IsDragged);
        known = {ImGui::GetScrollX(), ImGui::GetScrollY()};
        if (!isNew) position = known;
        ImGui::EndChild();
    });
}

bool DebugGui::IsShown(const std::string& label) const {
    return std::ranges::count(_shown.Texts, label) > 0;
}

void DebugGui::Require(const std::string& label) const {
    if (!IsShown(label))
        throw Runtime::KeyNotFoundException("No '" + label + "' among: " + Runtime::Join(", ", _shown.Texts));
}

void DebugGui::Click(const std::string& label, int skipped) {
    Require(label);
    _clicked = label;
    _skippedBeforeClick = skipped;
}

void DebugGui::Type(const std::string& name, std::string text) {
    Require(name);
    _typedInto = name;
    _typed = std::move(text);
}

}  // namespace Engine
