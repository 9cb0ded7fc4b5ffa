#pragma once

#include <string>

namespace Engine {

/// A video that came with the program, as it lies in its file.
struct VideoClip {
    std::string Name;
    std::string File;
};

}  // namespace Engine
