/*
 * Breaks the words of a phrase into lines and picks the largest zoom at which they fit. Build
 * sizes the items, then has SetLines lay out all words at 1.3, 1.15 and 1 in turn, and FinishLine
 * scales each line and reports whether it kept the full zoom. If no try fits, the lines of the
 * last one stay.
 */
#include "game/screens/phrase/PhraseLines.h"

#include <algorithm>
#include <utility>

#include "engine/objects/SceneObject.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "game/basics/SpaceItem.h"
#include "game/screens/phrase/cells/LevelItemSizeScaler.h"

namespace Rerorod {

void PhraseLines::Build(const Engine::SceneObject& lineTemplate,
                        const Engine::Ref<Engine::SceneObject>& content, float width, float fontSize) {
    for (const Word& word : Words) {
        for (const Engine::Ref<Engine::SceneObject>& item : word.Items) {
            item->SetActive(true);
            if (const auto scaler = item->GetComponent<LevelItemSizeScaler>()) scaler->SetSize(fontSize);
        }
    }
    const float height = content->Parent()->Transform.GetSize().Y;
    for (const float zoom : {1.3f, 1.15f, 1.0f}) {
        if (SetLines(lineTemplate, content, width, zoom) && content->Transform.GetSize().Y <= height) return;
    }
}

bool PhraseLines::SetLines(const Engine::SceneObject& lineTemplate,
                           const Engine::Ref<Engine::SceneObject>& content, float width, float zoom) {
    const std::vector<Engine::Ref<Engine::SceneObject>> oldLines = std::exchange(_lines, {});
    float lineWidth = 0;
    for (const Word& word : Words) {
        float wordWidth = 0;
        for (const Engine::Ref<Engine::SceneObject>& item : word.Items) {
            // An earlier try may have hidden this item as the space at a line's end.
            item->SetActive(true);
            wordWidth += item->Transform.GetSize().X * zoom;
        }
        lineWidth += wordWidth;
        // With width 1000 and zoom 1.3, words of 240 take 312 each: three make 936, and the fourth
        // opens a new line.
        if (_lines.empty() || word.StartsLine || lineWidth > width) {
            _lines.push_back(lineTemplate.Copy(content));
            lineWidth = wordWidth;
        }
        for (const Engine::Ref<Engine::SceneObject>& item : word.Items)
            item->SetParent(_lines.back(), Engine::Placement::KeepLocal);
    }
    // Destroyed only after the items have moved to the new lines, or they would go with their old
    // parents.
    for (const Engine::Ref<Engine::SceneObject>& line : oldLines) line->Destroy();
    bool allFit = true;
    for (const Engine::Ref<Engine::SceneObject>& line : _lines) allFit &= FinishLine(*line, width, zoom);
    Engine::Layout::RebuildNow(content);
    return allFit;
}

bool PhraseLines::FinishLine(Engine::SceneObject& line, float width, float zoom) {
    const Engine::Ref<Engine::SceneObject> last = line.Child(line.ChildCount() - 1);
    if (last->GetComponent<SpaceItem>()) last->SetActive(false);
    Engine::Layout::RebuildNow(&line);
    const float scale = std::min(zoom, width / line.Transform.GetSize().X);
    line.Transform.LocalScale = {scale, scale, 1};
    // Layouts know nothing of scales.
    Engine::Borders& padding = line.GetComponent<Engine::LayoutGroup>()->Padding;
    padding.Top = padding.Bottom = line.Transform.GetSize().Y * (zoom - 1) / 2;
    return scale >= zoom;
}

}  // namespace Rerorod
