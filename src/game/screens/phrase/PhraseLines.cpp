#include "game/screens/phrase/PhraseLines.h"

#include <algorithm>
#include <utility>

#include "engine/objects/SceneObject.h"
#include "engine/ui/layout/Layout.h"
#include "game/basics/SpaceItem.h"
#include "game/screens/phrase/cells/LevelSizeScalers.h"

namespace Rerorod {

void PhraseLines::Build(const Engine::SceneObject& lineTemplate,
                        const Engine::Ref<Engine::SceneObject>& content, float width, float fontSize) {
    const std::vector<Engine::Ref<Engine::SceneObject>> oldLines = std::exchange(_lines, {});
    float lineWidth = 0;
    for (const Word& word : Words) {
        float wordWidth = 0;
        for (const Engine::Ref<Engine::SceneObject>& item : word.Items) {
            item->SetActive(true);
            if (const auto scaler = item->GetComponent<LevelItemSizeScaler>()) scaler->SetSize(fontSize);
            wordWidth += item->Transform.GetSize().X;
        }
        lineWidth += wordWidth;
        if (_lines.empty() || word.StartsLine || lineWidth > width) {
            _lines.push_back(lineTemplate.Copy(content));
            lineWidth = wordWidth;
        }
        for (const Engine::Ref<Engine::SceneObject>& item : word.Items)
            item->SetParent(_lines.back(), Engine::Placement::KeepLocal);
    }
    for (const Engine::Ref<Engine::SceneObject>& line : oldLines) line->Destroy();
    for (const Engine::Ref<Engine::SceneObject>& line : _lines) FinishLine(*line, width);
    Engine::Layout::RebuildNow(content);
}

void PhraseLines::FinishLine(Engine::SceneObject& line, float width) {
    const Engine::Ref<Engine::SceneObject> last = line.Child(line.ChildCount() - 1);
    if (last->GetComponent<SpaceItem>()) last->SetActive(false);
    Engine::Layout::RebuildNow(&line);
    const float scale = std::min(1.0f, width / line.Transform.GetSize().X);
    line.Transform.LocalScale = {scale, scale, 1};
}

}  // namespace Rerorod
