#pragma once

#include <string>

#include "engine/objects/Component.h"

namespace Engine {
class Image;
}  // namespace Engine

namespace Rerorod {

class ButtonWrapper;
class SaleTimer;

/// Leads from the main screen to a running sale, and shows its time. Without a sale it is free, and hidden.
class SaleIcon : public Engine::Component {
public:
    Engine::Ref<ButtonWrapper> Button;
    Engine::Ref<Engine::Image> Back;
    Engine::Ref<SaleTimer> Timer;
    std::string SaleName;

    void Init(const std::string& saleName);
    void Deinit();
    bool IsInited() const { return !SaleName.empty(); }
    /// The icon's sale has time left.
    bool IsActive() const;

    void OnFrame() override;

private:
    void OpenSale();
};

}  // namespace Rerorod
