#pragma once

#include <cstdint>
#include <functional>
#include <iosfwd>
#include <memory>
#include <vector>

struct AVFrame;
struct SwsContext;

namespace Engine {

class AudioClip;
class MediaTrack;
class Texture;
class VideoSound;

/// Turns an MP4 file into a picture that moves on when it is told to, and a sound. It knows no clock. A file
/// that is no video, or breaks off, throws a FormatException.
class VideoDecoder {
public:
    /// Opens the file anew with each call.
    using Source = std::function<std::unique_ptr<std::istream>()>;

    /// Has the first frame ready.
    explicit VideoDecoder(const Source& source);
    VideoDecoder(const VideoDecoder&) = delete;
    ~VideoDecoder();

    /// In seconds.
    double Length() const;
    /// Always the same texture, as large as the video.
    const std::shared_ptr<Texture>& Picture() const { return _picture; }
    /// Null for a silent video.
    const std::shared_ptr<AudioClip>& Sound() const { return _sound; }
    /// The number of the frame in the picture, from 0. Those that a slow device passed over do not count.
    int64_t Frame() const { return _frame; }

    /// Brings the picture to that second, which is no earlier than the last, or as near as the device can
    /// without holding up the game. False once the video is over.
    bool AdvanceTo(double time);

private:
    struct FreeConverter {
        void operator()(SwsContext* converter) const;
    };

    void Draw(const AVFrame& frame);

    const std::unique_ptr<MediaTrack> _pictures;
    const AVFrame* _next = nullptr;
    int64_t _frame = -1;
    double _time = 0;
    std::unique_ptr<SwsContext, FreeConverter> _converter;
    std::vector<uint8_t> _pixels;
    std::shared_ptr<Texture> _picture;
    std::shared_ptr<AudioClip> _sound;
    std::unique_ptr<VideoSound> _soundTrack;
};

}  // namespace Engine
