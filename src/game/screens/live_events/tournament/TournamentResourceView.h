#pragma once

#include "engine/objects/Component.h"
#include "game/basics/ids/StringModel.h"

namespace Engine {
class Image;
}

namespace Rerorod {

/// Names one of the tournament's pictures: "meta_icon".
struct TournamentResourceModel : StringModel {};

/// Shows a picture of the running tournament, or nothing.
class TournamentResourceView : public Engine::Component {
public:
    /// The first on it or below, when left out.
    Engine::Ref<Engine::Image> Image;
    TournamentResourceModel Resource;

    void Setup(const std::string& resourceName);

    void Validate() override;
    void OnEnable() override;

private:
    void Refresh() { Setup(Resource.Name); }
};

}  // namespace Rerorod
