#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/core/levels/LetterStateInfo.h"

namespace Engine {
class Image;
class Text;
}  // namespace Engine

namespace Rerorod {

class ButtonWrapper;
struct VisualVariant;

enum class RidoLetterItemState : int32_t { Empty, Opened, Closed };

/// One place of the grid: nothing, a pale tile that waits for its letter, or the letter. A waiting one can be
/// tapped, to say where the next clue should go.
class RidoLetterItem : public Engine::Component {
public:
    Engine::Ref<ButtonWrapper> LetterSelector;
    Engine::Ref<Engine::Image> OpenedLetterBackground;
    Engine::Ref<Engine::Image> ClosedLetterBackground;
    Engine::Ref<Engine::Text> LetterText;

    Rerorod::LetterStateInfo LetterStateInfo;

    void Init(const Rerorod::LetterStateInfo& info);
    void SetVisual(const VisualVariant& variant);
    void SetState(RidoLetterItemState state);
    void SetSelected(bool isSelected);
    void OpenLetter();
    bool IsClosed() const { return LetterStateInfo.Letter != 0 && !LetterStateInfo.Opened; }
};

}  // namespace Rerorod
