#include "engine/graphics/Sprite.h"

#include <sstream>

#include "engine/graphics/Texture.h"
#include "engine/objects/Console.h"

namespace Engine {

namespace {

/// The numbers of `name="1 2 3"` in the first element of an SVG, into the given places.
void ReadNumbers(std::string_view file, const std::string& name, std::initializer_list<float*> places) {
    const size_t element = file.find("<svg");
    if (element == std::string_view::npos) return;
    file = file.substr(element, file.find('>', element) - element);
    const size_t start = file.find(name + "=\"");
    if (start == std::string_view::npos) return;
    std::istringstream numbers{std::string(file.substr(start + name.size() + 2))};
    for (float* place : places) numbers >> *place;
}

}  // namespace

Sprite::Sprite(std::string name, std::shared_ptr<Engine::Texture> texture)
    : Name(std::move(name)), Texture(std::move(texture)) {
    const Vector2 size = Texture->Size();
    Region = {0, 0, size.X, size.Y};
}

std::shared_ptr<Sprite> Sprite::Load(std::string name, std::string_view file) {
    try {
        const std::shared_ptr<Engine::Texture> texture = Engine::Texture::Decode(file);
        auto sprite = std::make_shared<Sprite>(name, texture);
        if (texture->IsScalable()) {
            Borders& border = sprite->Border;
            ReadNumbers(file, "data-border", {&border.Left, &border.Bottom, &border.Right, &border.Top});
            ReadNumbers(file, "data-pivot", {&sprite->Pivot.X, &sprite->Pivot.Y});
        }
        return sprite;
    } catch (const Runtime::FormatException& error) {
        Console::Warning("Sprite " + name + " is broken: " + error.Message());
        return Substitute(std::move(name));
    }
}

std::shared_ptr<Sprite> Sprite::Substitute(std::string name) {
    return std::make_shared<Sprite>(std::move(name), Engine::Texture::Substitute());
}

Rect Sprite::TexCoords() const {
    const Vector2 size = Texture->Size();
    return {Region.X / size.X, Region.Y / size.Y, Region.Width / size.X, Region.Height / size.Y};
}

}  // namespace Engine
