#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class Image;
class Text;
}  // namespace Engine

namespace Rerorod {

class CascadeEventController;
class ProgressController;

/// How many more of the event's items a level gives in the running prestige round.
class EventItemPrestigeBonusView : public Engine::Component {
public:
    Engine::Ref<Engine::Text> EventItemMultiplierText;
    Engine::Ref<Engine::Image> EventItemIcon;

    void Init(CascadeEventController& events, ProgressController& progress, const std::string& eventId);
};

}  // namespace Rerorod
