#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace Engine {

/// A sound as it lies in its file. Its length is known at once, sound device or not; the samples are unpacked
/// only while they play, so that long music costs little memory.
class AudioClip {
public:
    /// From the bytes of an OGG or WAV file. A broken one is silent and has no length, and the console says
    /// so.
    AudioClip(std::string name, std::string file);

    /// In place of a sound that is missing. The caller says so in the console.
    static std::shared_ptr<AudioClip> Silent(std::string name);

    const std::string& Name() const { return _name; }
    /// Seconds, at the normal pitch.
    double Length() const { return _sampleRate > 0 ? static_cast<double>(_frames) / _sampleRate : 0; }
    const std::string& File() const { return _file; }
    /// Puts samples in the place that a file without compression has for them. It may be playing.
    void Overwrite(size_t start, std::string_view samples) { _file.replace(start, samples.size(), samples); }

private:
    AudioClip() = default;

    std::string _name;
    std::string _file;
    int64_t _frames = 0;
    int _sampleRate = 0;
};

}  // namespace Engine
