#include "engine/debug/DebugGui.h"

#include <imgui.h>
#include <imgui_stdlib.h>

#include <algorithm>
#include <cstring>
#include <map>

#include "engine/files/Resources.h"
#include "engine/graphics/Texture.h"
#include "engine/input/Input.h"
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

constexpr float FontPixels = 32;  // drawn smaller or larger from here

/// Those that mean something in a text field.
constexpr std::pair<ImGuiKey_, Key> FieldKeys[] = {
    {ImGuiKey_Enter, Key::Enter},   {ImGuiKey_Escape, Key::Back},    {ImGuiKey_Backspace, Key::Backspace},
    {ImGuiKey_Delete, Key::Delete}, {ImGuiKey_LeftArrow, Key::Left}, {ImGuiKey_RightArrow, Key::Right},
    {ImGuiKey_Home, Key::Home},     {ImGuiKey_End, Key::End},        {ImGuiKey_A, Key::SelectAll},
    {ImGuiKey_C, Key::Copy},        {ImGuiKey_X, Key::Cut},
};

void TellKeys(ImGuiIO& io, const std::vector<KeyStroke>& strokes) {
    std::fill(std::begin(io.KeysDown), std::end(io.KeysDown), false);
    io.KeyCtrl = io.KeyShift = false;
    for (const KeyStroke& stroke : strokes) {
        io.AddInputCharactersUTF8(stroke.Text.c_str());
        io.KeysDown[static_cast<int>(stroke.Key)] = stroke.Key != Key::Count;
        io.KeyShift |= stroke.Shift;
        io.KeyCtrl |= stroke.Key == Key::SelectAll || stroke.Key == Key::Copy || stroke.Key == Key::Cut;
    }
}

/// The game's own font, or a plain one when there is no content.
ImFont* AddFont(const std::string& weight) {
    ImFontAtlas& fonts = *ImGui::GetIO().Fonts;
    ImFontConfig config;
    config.SizePixels = FontPixels;
    std::optional<std::string> file = Resources::Shared().Bytes("fonts/OrvantaRound-" + weight);
    if (!file) return fonts.AddFontDefault(&config);
    void* copy = ImGui::MemAlloc(file->size());  // which the atlas takes over
    std::memcpy(copy, file->data(), file->size());
    return fonts.AddFontFromMemoryTTF(copy, static_cast<int>(file->size()), FontPixels, &config,
                                      fonts.GetGlyphRangesCyrillic());
}

}  // namespace

struct DebugGui::Implementation {
    ImGuiContext* Context = ImGui::CreateContext();
    std::shared_ptr<Texture> Font;
    ImFont* Bold = nullptr;
    std::map<std::string, Vector2> Scrolled;

    ~Implementation() { ImGui::DestroyContext(Context); }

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
    ImGuiStyle& style = ImGui::GetStyle();
    style.WindowPadding = {0, 0};
    style.Colors[ImGuiCol_Button] = {0.16f, 0.36f, 0.55f, 1};  // to be read over any picture
    style.Colors[ImGuiCol_FrameBg] = {0.1f, 0.14f, 0.2f, 1};
    for (const auto& [imguiKey, key] : FieldKeys) io.KeyMap[imguiKey] = static_cast<int>(key);
    ImFont* regular = AddFont("Regular");
    _implementation->Bold = AddFont("Bold");
    io.FontDefault = regular;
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
    const Input& input = Input::Get();
    io.DisplaySize = {screen.X, screen.Y};
    io.DeltaTime = std::max(Clock::Get().RealFrameTime, 1e-4f);
    io.MousePos = {input.Primary().Position.X, screen.Y - input.Primary().Position.Y};
    io.MouseDown[0] = input.Primary().IsDown || input.Primary().WentDown;
    io.MouseWheel = input.Wheel().Y;
    TellKeys(io, input.KeyStrokes());

    ImGui::GetStyle().ScrollbarSize = screen.X / 16;  // for fingers
    ImGui::NewFrame();
    const std::vector<Runtime::Action> menus = _menus;
    for (const Runtime::Action& menu : menus) Guard([&] { menu(); });
    ImGui::Render();
    _shown = std::exchange(_showing, {});
    _clicked.clear();
    _typedInto.clear();
    _implementation->Draw(*ImGui::GetDrawData());
}

/// Where the next widget stands and how its text looks.
struct DebugGui::Style {
    Style(const DebugGui& gui, const Look& look) {
        if (gui._isInRow) ImGui::SameLine();
        ImGui::SetWindowFontScale(look.FontSize / FontPixels);
        ImGui::PushFont(look.Bold ? gui._implementation->Bold : nullptr);
    }
    ~Style() { ImGui::PopFont(); }
};

bool DebugGui::Button(const std::string& text, const Look& look) {
    _showing.Texts.push_back(text);
    _showing.Buttons.push_back(text);
    const Style style(*this, look);
    const float width = look.Size.X < 0 ? ImGui::GetContentRegionAvail().x + look.Size.X : look.Size.X;
    const float needed = TextWidth(text, look.FontSize) + look.FontSize / 2;
    if (width > 0 && needed > width) ImGui::SetWindowFontScale(look.FontSize * width / needed / FontPixels);
    const std::string label = text + "###" + std::to_string(_showing.Texts.size());
    const bool isPressed = ImGui::Button(label.c_str(), {look.Size.X, look.Size.Y});
    return isPressed || (!_clicked.empty() && _clicked == text && _skippedBeforeClick-- == 0);
}

void DebugGui::Label(const std::string& text, const Look& look) {
    _showing.Texts.push_back(text);
    const Style style(*this, look);
    ImGui::TextWrapped("%s", text.c_str());
}

std::string DebugGui::TextField(const std::string& name, const std::string& text, const Look& look) {
    _showing.Texts.push_back(name);
    const Style style(*this, look);
    if (look.Size.X != 0) ImGui::SetNextItemWidth(look.Size.X);
    const ImVec2 padding = ImGui::GetStyle().FramePadding;
    ImGui::PushStyleVar(ImGuiStyleVar_FramePadding,
                        {padding.x, std::max(padding.y, (look.Size.Y - ImGui::GetFontSize()) / 2)});
    std::string edited = text;
    ImGui::InputText(("##" + name).c_str(), &edited);
    ImGui::PopStyleVar();
    return !_typedInto.empty() && _typedInto == name ? _typed : edited;
}

void DebugGui::Space(float pixels) {
    ImGui::Dummy({pixels, pixels});
}

float DebugGui::TextWidth(const std::string& text, float fontSize) const {
    return ImGui::GetFont()->CalcTextSizeA(fontSize, FLT_MAX, 0, text.c_str()).x;
}

void DebugGui::Area(const Rect& area, const std::function<void()>& content) {
    ImGui::SetNextWindowPos({area.X, area.Y});
    ImGui::SetNextWindowSize({area.Width, area.Height});
    const std::string name = "area " + area.ToString();
    ImGui::Begin(name.c_str(), nullptr,
                 ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoBackground | ImGuiWindowFlags_NoMove);
    Enclose(content, [] { ImGui::End(); });
}

void DebugGui::Row(const std::function<void()>& content) {
    // The first one stands beside this, on a line of its own.
    ImGui::Dummy({-ImGui::GetStyle().ItemSpacing.x, 0});
    const bool wasInRow = std::exchange(_isInRow, true);
    Enclose(content, [&] { _isInRow = wasInRow; });
}

void DebugGui::Scroll(const std::string& name, Vector2& position, const std::function<void()>& content) {
    ImGui::BeginChild(name.c_str());
    Vector2& known = _implementation->Scrolled[name];
    if (!(position == known)) {  // the menu moved it, not the wheel
        ImGui::SetScrollX(position.X);
        ImGui::SetScrollY(position.Y);
    }
    const bool isNew = ImGui::IsWindowAppearing();  // how long it is is known from the next frame on
    Enclose(content, [&] {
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
