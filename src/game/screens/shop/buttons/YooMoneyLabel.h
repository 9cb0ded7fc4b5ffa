#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Image;
}  // namespace Engine

namespace Rerorod {

/// A sign that is seen only while payments go through YooKassa.
class YooMoneyLabel : public Engine::Component {
public:
    Engine::Ref<Engine::Image> Image;

    void Validate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void UpdateView();
};

}  // namespace Rerorod
