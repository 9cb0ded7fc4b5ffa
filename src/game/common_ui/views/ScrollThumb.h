#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class Image;
class ScrollView;
}  // namespace Engine

namespace Rerorod {

/// Tells the player that a scroll view holds more than is seen, and where: its image covers as much of its
/// parent's height as the view shows of the content. It is hidden while everything is in sight.
class ScrollThumb : public Engine::Component {
public:
    Engine::Ref<Engine::ScrollView> View;
    Engine::Ref<Engine::Image> Image;

    void OnLateFrame() override;
};

}  // namespace Rerorod
