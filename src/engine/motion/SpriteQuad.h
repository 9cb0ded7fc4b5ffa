#pragma once

#include "engine/graphics/Mesh.h"
#include "engine/graphics/Sprite.h"
#include "engine/math/Color.h"
#include "engine/math/Matrix.h"

namespace Engine {

/// Adds the whole picture, one unit for each of its pixels, with its pivot on the place's origin.
void AddSprite(Mesh& mesh, const Sprite& sprite, const Matrix& place, Color color);

}  // namespace Engine
