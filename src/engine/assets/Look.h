#pragma once

#include <string>
#include <string_view>

namespace Engine {

class Styles;

/// Adds the materials of a file such as
///
///     <materials>
///         <Text name="title" OUTLINE_ON="1" _OutlineColor="$tomato" _OutlineWidth="0.4"/>
///     </materials>
///
/// to the Assets: each element is named after its shader, its attributes after the values that Material
/// lists. Throws a TemplateException when something in the file is wrong.
void AddMaterials(std::string_view text, const std::string& file, const Styles& styles);

/// Reads the look that all screens share: "Style" for the templates, "Materials" for the assets. To be called
/// once the program's resources are there, before the first template is built.
void LoadLook();

}  // namespace Engine
