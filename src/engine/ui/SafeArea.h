#pragma once

#include "engine/objects/Component.h"

namespace Engine {

/// Keeps its object's anchors on the part of the screen that no notch or rounded corner covers. The parent
/// must fill the screen.
class SafeArea final : public Component {
public:
    void Fit();

    void OnEnable() override { Fit(); }
    void OnLateFrame() override { Fit(); }
};

}  // namespace Engine
