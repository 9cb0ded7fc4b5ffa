#include "engine/audio/AudioClip.h"

#include "engine/audio/SampleReader.h"
#include "engine/objects/Console.h"

namespace Engine {

AudioClip::AudioClip(std::string name, std::string file) : _name(std::move(name)), _file(std::move(file)) {
    try {
        const SampleReader reader(_file);
        _frames = reader.Frames();
        _sampleRate = reader.SampleRate();
    } catch (const Runtime::FormatException& exception) {
        Console::Error("The sound " + _name + " is broken: " + exception.Message());
    }
}

std::shared_ptr<AudioClip> AudioClip::Silent(std::string name) {
    std::shared_ptr<AudioClip> clip(new AudioClip);
    clip->_name = std::move(name);
    return clip;
}

}  // namespace Engine
