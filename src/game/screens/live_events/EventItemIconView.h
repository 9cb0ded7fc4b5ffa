#pragma once

#include "engine/ui/Image.h"

namespace Rerorod {

class TextWrapper;

/// What the running collection event collects: its picture, with the letter that is looked for.
class EventItemIconView : public Engine::Component {
public:
    Engine::Ref<Engine::Image> Icon;
    Engine::Ref<TextWrapper> LetterText;

    /// False when the event has no such picture.
    bool SetupEventItemSprite(bool traceExceptionOnFail);
};

}  // namespace Rerorod
