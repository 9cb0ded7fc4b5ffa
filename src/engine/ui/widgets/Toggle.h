#pragma once

#include "engine/ui/widgets/Listeners.h"
#include "engine/ui/widgets/Selectable.h"

namespace Engine {

class ToggleGroup;

/// A switch that is on or off.
class Toggle : public Selectable, public IPointerClick {
public:
    /// Seen while the toggle is on.
    Ref<Graphic> Checkmark;
    /// Of its toggles, at most one is on.
    Ref<ToggleGroup> Group;
    Listeners<bool> Changed;

    bool IsOn() const { return _isOn; }
    void SetOn(bool on);

    void OnEnable() override;
    void OnDisable() override;
    void OnPointerClick(const PointerEvent&) override;

private:
    friend class ToggleGroup;
    void Show();

    bool _isOn = false;
};

class ToggleGroup : public Component {
public:
    /// Whether a click may switch off the one that is on.
    bool AllowSwitchOff = false;

    /// Empty when none is on.
    Ref<Toggle> ActiveToggle() const;

private:
    friend class Toggle;
    std::vector<Ref<Toggle>> _toggles;
};

}  // namespace Engine
