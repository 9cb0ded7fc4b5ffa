#include "engine/video/VideoSound.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioClip.h"
#include "engine/video/MediaTrack.h"
#include "runtime/Exception.h"

namespace Engine {

namespace {

constexpr size_t WavHeadSize = 44;
// In seconds. The device takes two of them ahead of what is heard.
constexpr double SoundAhead = 3;

void AppendLittleEndian(std::string& bytes, size_t number, int size) {
    for (int i = 0; i < size; ++i) bytes += static_cast<char>(number >> (8 * i));
}

std::string SilentWavFile(size_t size, int channels, int sampleRate) {
    std::string file = "RIFF";
    AppendLittleEndian(file, WavHeadSize - 8 + size, 4);
    file += "WAVEfmt ";
    AppendLittleEndian(file, 16, 4);  // the size of this part
    AppendLittleEndian(file, 1, 2);   // whole numbers
    AppendLittleEndian(file, channels, 2);
    AppendLittleEndian(file, sampleRate, 4);
    AppendLittleEndian(file, sampleRate * channels * 2, 4);
    AppendLittleEndian(file, channels * 2, 2);
    AppendLittleEndian(file, 16, 2);  // bits of a sample
    file += "data";
    AppendLittleEndian(file, size, 4);
    file.resize(WavHeadSize + size);
    return file;
}

}  // namespace

std::unique_ptr<VideoSound> VideoSound::Open(std::unique_ptr<std::istream> file, size_t mostBytes) {
    std::unique_ptr<MediaTrack> track = MediaTrack::Open(std::move(file), AVMEDIA_TYPE_AUDIO);
    const AVFrame* first = track ? track->Next() : nullptr;
    if (!first) return nullptr;
    return std::unique_ptr<VideoSound>(new VideoSound(std::move(track), *first, mostBytes));
}

VideoSound::VideoSound(std::unique_ptr<MediaTrack> track, const AVFrame& first, size_t mostBytes)
    : _track(std::move(track)),
      _next(&first),
      _channels(std::clamp(first.ch_layout.nb_channels, 1, 2)),
      _bytesASecond(first.sample_rate * _channels * 2),
      _ready(WavHeadSize) {
    const double length = _track->Length() * first.sample_rate;
    const size_t most = mostBytes / 2 / _channels;
    // Not every file tells how long it is.
    const size_t samples = length > 0 && length < most ? std::lround(length) : most;
    _clip = std::make_shared<AudioClip>("video",
                                        SilentWavFile(samples * _channels * 2, _channels, first.sample_rate));
    AdvanceTo(0);
}

VideoSound::~VideoSound() = default;

void VideoSound::AdvanceTo(double time) {
    const double wanted = std::min((time + SoundAhead) * _bytesASecond + WavHeadSize,
                                   static_cast<double>(_clip->File().size()));
    for (; _next && _ready < wanted; _next = _track->Next()) {
        std::string samples = Samples(*_next);
        samples.resize(std::min(samples.size(), _clip->File().size() - _ready));
        _clip->Overwrite(_ready, samples);
        _ready += samples.size();
    }
}

/// Of more than two channels, left and right.
std::string VideoSound::Samples(const AVFrame& frame) const {
    if (frame.format != AV_SAMPLE_FMT_FLTP || frame.ch_layout.nb_channels < _channels)
        throw Runtime::FormatException("The video's sound changes its form");
    std::string samples;
    for (int i = 0; i < frame.nb_samples; ++i) {
        for (int channel = 0; channel < _channels; ++channel) {
            const float sample = reinterpret_cast<const float*>(frame.data[channel])[i];
            AppendLittleEndian(samples, std::lround(std::clamp(sample, -1.f, 1.f) * INT16_MAX), 2);
        }
    }
    return samples;
}

}  // namespace Engine
