#pragma once

#include "engine/objects/Ref.h"
#include "libs/ad_common/AdCommonSettings.h"

namespace Engine {
class AudioMixer;
}

namespace Quenlor {

/// Those of the libraries' example scenes: a video turns the mixer's "Volume" down, and the console gets all
/// exceptions and the lines up to that level.
AdCommonSettings CreateExampleSettings(Engine::Ref<Engine::AudioMixer> mixer, QL::LogType minLogLevel);

}  // namespace Quenlor
