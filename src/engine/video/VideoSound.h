#pragma once

#include <iosfwd>
#include <memory>
#include <string>

struct AVFrame;

namespace Engine {

class AudioClip;
class MediaTrack;

/// The sound of an MP4 file as a clip that can be played from the start, while the rest of it is silence that
/// is still to be unpacked. It knows no clock.
class VideoSound {
public:
    /// Null for a silent video. What does not fit into so many bytes of samples stays unheard.
    static std::unique_ptr<VideoSound> Open(std::unique_ptr<std::istream> file, size_t mostBytes);
    VideoSound(const VideoSound&) = delete;
    ~VideoSound();

    const std::shared_ptr<AudioClip>& Clip() const { return _clip; }
    /// Unpacks all that the device may ask for by that second.
    void AdvanceTo(double time);

private:
    VideoSound(std::unique_ptr<MediaTrack> track, const AVFrame& first, size_t mostBytes);

    std::string Samples(const AVFrame& frame) const;

    const std::unique_ptr<MediaTrack> _track;
    const AVFrame* _next;
    const int _channels;
    const int _bytesASecond;
    std::shared_ptr<AudioClip> _clip;
    size_t _ready;  // bytes of the clip's file
};

}  // namespace Engine
