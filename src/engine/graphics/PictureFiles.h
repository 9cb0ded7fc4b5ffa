#pragma once

#include <string>
#include <string_view>

/// What is looked at before a decoder gets a picture, which may come from the network. The decoders reserve
/// whatever a file claims, fill up what it lacks, and trust its numbers. Each check throws a FormatException.
namespace Engine::PictureFiles {

/// Whether it begins as a PNG or a JPEG does.
bool IsBitmap(std::string_view file);
/// Gives back a file that is one. Pictures from strangers must be: an SVG can ask for any amount of work.
std::string_view RequireBitmap(std::string_view file);
/// The bitmap as the decoder needs it. It must be whole, and of a size that a phone can hold.
std::string PrepareBitmap(std::string_view file);

struct Svg {
    std::string Text;
    int Width = 0;
    int Height = 0;
};
/// The SVG as the rasteriser needs it. It must be plain, as ours are: a width and a height in pixels, numbers
/// and scales of a sensible size, no dashes and no style sheets.
Svg PrepareSvg(std::string_view file);

}  // namespace Engine::PictureFiles
