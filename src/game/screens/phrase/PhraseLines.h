#pragma once

#include <vector>

#include "engine/objects/Ref.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

/// Sets words in lines of a given width, as a typesetter would: no word is broken, no line ends with a gap,
/// and a word that is too long stands alone and is made smaller. A short phrase is magnified to fill its
/// sheet.
class PhraseLines {
public:
    struct Word {
        /// Cells and signs, and the gap behind them.
        std::vector<Engine::Ref<Engine::SceneObject>> Items;
        bool StartsLine = false;
    };

    std::vector<Word> Words;

    /// Makes the lines below `content` anew, with items of that size.
    void Build(const Engine::SceneObject& lineTemplate, const Engine::Ref<Engine::SceneObject>& content,
               float width, float fontSize);

private:
    /// Whether all lines have got that magnification.
    bool SetLines(const Engine::SceneObject& lineTemplate, const Engine::Ref<Engine::SceneObject>& content,
                  float width, float zoom);
    static bool FinishLine(Engine::SceneObject& line, float width, float zoom);

    std::vector<Engine::Ref<Engine::SceneObject>> _lines;
};

}  // namespace Rerorod
