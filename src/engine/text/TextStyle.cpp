/*
 * Describes the enums of a text style and the four corner colours of its gradient to the runtime,
 * each under its own "Engine." name; what the lists below name is what the description holds.
 */
#include "engine/text/TextStyle.h"

#include "runtime/Describe.h"

namespace Engine {

DESCRIBE_ENUM(HorizontalAlignment, "Engine.HorizontalAlignment", Left, Center, Right, Justified)
DESCRIBE_ENUM(VerticalAlignment, "Engine.VerticalAlignment", Top, Middle, Bottom, Baseline, Capitals)
DESCRIBE_ENUM(TextOverflow, "Engine.TextOverflow", Overflow, Ellipsis, Truncate)
DESCRIBE_FLAGS(FontStyle, "Engine.FontStyle", Normal, Bold, Italic, Underline, Strikethrough, UpperCase)

DESCRIBE(ColorGradient, "Engine.ColorGradient") {
    type.member("TopLeft", &ColorGradient::TopLeft);
    type.member("TopRight", &ColorGradient::TopRight);
    type.member("BottomLeft", &ColorGradient::BottomLeft);
    type.member("BottomRight", &ColorGradient::BottomRight);
}

}  // namespace Engine
