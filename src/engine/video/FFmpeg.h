#pragma once

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswscale/swscale.h>
}

namespace Engine {

/// The functions of FFmpeg that the decoder needs. Its libraries bring a hundred others along, and few runs
/// see a video: so the program is not linked to them, but loads them when they are first asked for.
class FFmpeg {
    static void* Find(const char* name);

public:
    /// Throws a NotSupportedException on a machine without the libraries.
    static const FFmpeg& Get();

#define FFMPEG_FUNCTION(name) decltype(&::name) name = reinterpret_cast<decltype(&::name)>(Find(#name))
    FFMPEG_FUNCTION(av_find_input_format);
    FFMPEG_FUNCTION(av_frame_alloc);
    FFMPEG_FUNCTION(av_frame_free);
    FFMPEG_FUNCTION(av_free);
    FFMPEG_FUNCTION(av_log_set_level);
    FFMPEG_FUNCTION(av_malloc);
    FFMPEG_FUNCTION(av_max_alloc);
    FFMPEG_FUNCTION(av_packet_alloc);
    FFMPEG_FUNCTION(av_packet_free);
    FFMPEG_FUNCTION(av_packet_unref);
    FFMPEG_FUNCTION(av_read_frame);
    FFMPEG_FUNCTION(av_strerror);
    FFMPEG_FUNCTION(avcodec_alloc_context3);
    FFMPEG_FUNCTION(avcodec_find_decoder);
    FFMPEG_FUNCTION(avcodec_flush_buffers);
    FFMPEG_FUNCTION(avcodec_free_context);
    FFMPEG_FUNCTION(avcodec_open2);
    FFMPEG_FUNCTION(avcodec_parameters_to_context);
    FFMPEG_FUNCTION(avcodec_receive_frame);
    FFMPEG_FUNCTION(avcodec_send_packet);
    FFMPEG_FUNCTION(avformat_alloc_context);
    FFMPEG_FUNCTION(avformat_close_input);
    FFMPEG_FUNCTION(avformat_open_input);
    FFMPEG_FUNCTION(avio_alloc_context);
    FFMPEG_FUNCTION(avio_context_free);
    FFMPEG_FUNCTION(sws_freeContext);
    FFMPEG_FUNCTION(sws_getCachedContext);
    FFMPEG_FUNCTION(sws_getCoefficients);
    FFMPEG_FUNCTION(sws_scale);
    FFMPEG_FUNCTION(sws_setColorspaceDetails);
#undef FFMPEG_FUNCTION

private:
    FFmpeg() {
        av_log_set_level(AV_LOG_QUIET);
        av_max_alloc(64 << 20);  // a list of frames is made as long as a file claims that it is
    }
};

}  // namespace Engine
