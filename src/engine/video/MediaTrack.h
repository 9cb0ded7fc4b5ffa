#pragma once

#include <istream>
#include <memory>

#include "engine/video/FFmpeg.h"

namespace Engine {

/// The pictures or the sound of an MP4 file, frame by frame. Such files come from strangers, so FFmpeg gets
/// to see nothing but the bytes, and may use no more of itself than MP4, H.264 and AAC. Whatever is wrong
/// with a file throws a FormatException.
class MediaTrack {
public:
    /// Null when the file has no track of that type.
    static std::unique_ptr<MediaTrack> Open(std::unique_ptr<std::istream> file, AVMediaType type);
    MediaTrack(const MediaTrack&) = delete;
    ~MediaTrack();

    /// In seconds, as the file claims it.
    double Length() const;
    /// Valid until the next call; null at the end.
    const AVFrame* Next();
    /// The next that needs no earlier one.
    const AVFrame* NextKeyFrame();
    /// Whether to leave out the frames that no other needs, and the last polish.
    void DecodeLess(bool isBehind);
    /// The second at which a frame is due.
    double TimeOf(const AVFrame& frame) const;
    /// How far the file has been read, in seconds.
    double Position() const { return _position; }

private:
    explicit MediaTrack(std::unique_ptr<std::istream> file) : _file(std::move(file)) {}

    void OpenContainer();
    void OpenDecoder(AVCodecID expected);
    void Feed();
    void Check(int result) const;

    const FFmpeg& _ffmpeg = FFmpeg::Get();
    const std::unique_ptr<std::istream> _file;
    AVIOContext* _input = nullptr;
    AVFormatContext* _container = nullptr;
    const AVStream* _stream = nullptr;
    AVCodecContext* _decoder = nullptr;
    AVPacket* _packet = _ffmpeg.av_packet_alloc();
    AVFrame* _frame = _ffmpeg.av_frame_alloc();
    int64_t _packetCount = 0;
    double _position = 0;
    bool _awaitsKeyFrame = false;
};

}  // namespace Engine
