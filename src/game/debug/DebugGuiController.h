#pragma once

#include <memory>

#include "ql/core/EventBus.h"
#include "ql/core/SingleBehaviour.h"

namespace Rerorod {

class IDebugElement;

/// Draws the current testers' menu over the game, whatever the scene.
class DebugGuiController final : public QL::SingleBehaviour<DebugGuiController> {
public:
    bool IsActive() const { return _isActive; }
    void SetActive(bool isActive);
    QL::EventBus<bool> OnIsActiveChanged;

    /// Null for none. The previous menu is left as it is.
    void SetDrawable(std::shared_ptr<IDebugElement> rootElement) { _currentGroup = std::move(rootElement); }

    void OnDestroy() override;

protected:
    void Init() override;

private:
    void Draw();

    std::shared_ptr<IDebugElement> _currentGroup;
    bool _isActive = true;
};

}  // namespace Rerorod
