#include "engine/video/VideoDecoder.h"

#include <algorithm>
#include <chrono>
#include <utility>

#include "engine/graphics/Texture.h"
#include "engine/video/MediaTrack.h"
#include "engine/video/VideoSound.h"
#include "runtime/Exception.h"

namespace Engine {

namespace {

// The sound stays in memory, unpacked: these are five minutes of it.
constexpr size_t MostSoundBytes = 5 * 60 * 48000 * 2 * sizeof(int16_t);
// A frame that is later than this is not worth drawing.
constexpr double LateFrame = 0.25;
// What a device that is slower than the video may spend on it at once, and how far it may fall behind.
constexpr double LongestWork = 0.1;
constexpr double LongestLag = 1;
// The last frame stays no longer, whatever length the file claims.
constexpr double LongestLastFrame = 1;
// The converter writes in blocks, also past the end of the last row.
constexpr size_t PixelPadding = 256;

}  // namespace

VideoDecoder::VideoDecoder(const Source& source) : _pictures(MediaTrack::Open(source(), AVMEDIA_TYPE_VIDEO)) {
    if (_pictures) _next = _pictures->Next();
    if (!_next) throw Runtime::FormatException("The video has no pictures");
    _picture = std::make_shared<Texture>(_next->width, _next->height);
    _pixels.resize(_picture->Pixels().size() + PixelPadding);
    AdvanceTo(_pictures->TimeOf(*_next));
    _soundTrack = VideoSound::Open(source(), MostSoundBytes);
    if (_soundTrack) _sound = _soundTrack->Clip();
}

VideoDecoder::~VideoDecoder() = default;

void VideoDecoder::FreeConverter::operator()(SwsContext* converter) const {
    FFmpeg::Get().sws_freeContext(converter);
}

double VideoDecoder::Length() const {
    return _pictures->Length();
}

bool VideoDecoder::AdvanceTo(double time) {
    using RealClock = std::chrono::steady_clock;
    const RealClock::time_point start = RealClock::now();
    // After a long frame of the game more is due; half its time at most, or the next would be longer still.
    const double span = time - std::exchange(_time, time);
    const std::chrono::duration<double> longest(std::max(LongestWork, span / 2));
    bool isLate = false;
    while (!isLate && _next && _pictures->TimeOf(*_next) <= time) {
        const double lag = time - _pictures->TimeOf(*_next);
        isLate = RealClock::now() - start > longest;
        if (lag < LateFrame || isLate) Draw(*_next);
        ++_frame;
        _next = isLate && lag > LongestLag ? _pictures->NextKeyFrame() : _pictures->Next();
    }
    _pictures->DecodeLess(isLate);
    if (_soundTrack) _soundTrack->AdvanceTo(time);
    return _next || time < std::min(Length(), _pictures->Position() + LongestLastFrame);
}

void VideoDecoder::Draw(const AVFrame& frame) {
    const FFmpeg& ffmpeg = FFmpeg::Get();
    const int width = _picture->Width(), height = _picture->Height();
    _converter.reset(ffmpeg.sws_getCachedContext(_converter.release(), frame.width, frame.height,
                                                 static_cast<AVPixelFormat>(frame.format), width, height,
                                                 AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr));
    if (!_converter) throw Runtime::FormatException("The video's colours cannot be read");
    // The same numbers mean other colours in a large video than in a small one; the frame says which.
    const int* colors = ffmpeg.sws_getCoefficients(frame.colorspace);
    const int unchanged = 1 << 16;  // brightness, contrast and saturation
    ffmpeg.sws_setColorspaceDetails(_converter.get(), colors, frame.color_range == AVCOL_RANGE_JPEG, colors,
                                    1, 0, unchanged, unchanged);
    uint8_t* const planes[4] = {_pixels.data()};
    const int rowSizes[4] = {width * 4};
    ffmpeg.sws_scale(_converter.get(), frame.data, frame.linesize, 0, frame.height, planes, rowSizes);
    _picture->Update(0, 0, width, height, _pixels.data());
}

}  // namespace Engine
