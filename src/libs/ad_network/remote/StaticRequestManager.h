#pragma once

#include "libs/ad_network/remote/Records.h"

namespace Engine {
class Texture;
}

namespace Quenlor::Ostrel {

/// Null stands for a picture that could not be had.
using TexturePtr = std::shared_ptr<Engine::Texture>;

struct SpriteUtils {
    /// Over the whole texture, with its pivot in the lower left; null for none.
    static std::shared_ptr<Engine::Sprite> CreateSpriteFromTexture(TexturePtr texture);
};

/// Downloads the pictures and videos of ads, once: nothing is tried again. One that has stalled ends, and one
/// that is slow goes on.
class StaticRequestManager {
public:
    explicit StaticRequestManager(NetworkContext& context) : _context(context) {}

    Engine::Task<TexturePtr> LoadImage(TaggedFileRequest request);
    /// Gives what went wrong, if anything.
    Engine::Task<std::optional<ErrorDto>> LoadFile(std::string fileUrl, std::string filePath,
                                                   RequestTimer timer);

private:
    /// Into memory when there is no path.
    Engine::Task<HttpAnswer> Load(std::string url, std::string filePath = {}) const;
    std::optional<ErrorDto> FindError(const HttpAnswer& answer, const char* operation) const;

    NetworkContext& _context;
};

}  // namespace Quenlor::Ostrel
