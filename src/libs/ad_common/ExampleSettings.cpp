/*
 * Builds settings whose callbacks mute a mixer and write filtered lines to the console.
 */
#include "libs/ad_common/ExampleSettings.h"

#include "engine/audio/AudioMixer.h"
#include "engine/objects/Console.h"

namespace Quenlor {

AdCommonSettings CreateExampleSettings(Engine::Ref<Engine::AudioMixer> mixer, QL::LogType minLogLevel) {
    const auto mute = [mixer](bool isMuted) {
        if (mixer) mixer->SetVolume("Volume", isMuted ? -80 : 0);
    };
    const auto log = [minLogLevel](QL::LogType type, std::string_view message) {
        // Despite its name, minLogLevel is an upper bound on the type's numeric value.
        if (type <= minLogLevel) Engine::Console::Write({type, std::string(message), {}});
    };
    // Goes through log, so both kinds of line meet the same filter.
    const auto logFormat = [log](QL::LogType type, std::string_view pattern,
                                 const Runtime::FormatArgument* arguments,
                                 size_t count) { log(type, Runtime::FormatList(pattern, arguments, count)); };
    // No elevation check is given, so lines keep their type.
    return AdCommonSettings(mute, log, QL::LogFormatCallback(logFormat), Engine::Console::Exception);
}

}  // namespace Quenlor
