/*
 * Reads one track of an MP4 stream through FFmpeg. Open lays a container over ReadInput and
 * SeekInput, picks the first stream of the wanted type and opens its decoder. Next then asks the
 * decoder for a frame, and calls Feed for more packets until one is ready. Check turns FFmpeg's
 * error codes into exceptions.
 */
#include "engine/video/MediaTrack.h"

#include <algorithm>

#include "runtime/Exception.h"

namespace Engine {

namespace {

constexpr int InputBufferSize = 64 << 10;
constexpr int64_t MostPixels = 4096 * 2304;
// Sound has fewer than a hundred packets a second.
constexpr double MostFramesASecond = 120;

int ReadInput(void* source, uint8_t* bytes, int count) {
    std::istream& file = *static_cast<std::istream*>(source);
    file.read(reinterpret_cast<char*>(bytes), count);
    // A short read still hands over its bytes; only an empty one is the end, which FFmpeg wants as
    // an error code and not as 0.
    return file.gcount() > 0 ? static_cast<int>(file.gcount()) : AVERROR_EOF;
}

int64_t SeekInput(void* source, int64_t offset, int from) {
    if (from & AVSEEK_SIZE) return -1;  // FFmpeg then finds the size by seeking
    std::istream& file = *static_cast<std::istream*>(source);
    from &= ~AVSEEK_FORCE;
    // Reading past the end leaves the fail bit set, with which seekg would not move.
    file.clear();
    file.seekg(offset, from == SEEK_SET ? std::ios::beg : from == SEEK_CUR ? std::ios::cur : std::ios::end);
    return file.tellg();
}

}  // namespace

std::unique_ptr<MediaTrack> MediaTrack::Open(std::unique_ptr<std::istream> file, AVMediaType type) {
    // Owned from the start, so that an exception while opening still runs the destructor, which
    // can deal with members that are null.
    std::unique_ptr<MediaTrack> track(new MediaTrack(std::move(file)));
    track->OpenContainer();
    for (unsigned i = 0; i < track->_container->nb_streams; ++i) {
        AVStream* stream = track->_container->streams[i];
        if (!track->_stream && stream->codecpar->codec_type == type)
            track->_stream = stream;
        else
            stream->discard = AVDISCARD_ALL;
    }
    if (!track->_stream) return nullptr;
    track->OpenDecoder(type == AVMEDIA_TYPE_VIDEO ? AV_CODEC_ID_H264 : AV_CODEC_ID_AAC);
    return track;
}

MediaTrack::~MediaTrack() {
    _ffmpeg.av_frame_free(&_frame);
    _ffmpeg.av_packet_free(&_packet);
    _ffmpeg.avcodec_free_context(&_decoder);
    _ffmpeg.avformat_close_input(&_container);
    // Taken from the context, since FFmpeg may have put another buffer in place of the first.
    // Closing the container frees neither, as the input was supplied from outside.
    if (_input) _ffmpeg.av_free(_input->buffer);
    _ffmpeg.avio_context_free(&_input);
}

void MediaTrack::OpenContainer() {
    auto* buffer = static_cast<uint8_t*>(_ffmpeg.av_malloc(InputBufferSize));
    _input =
        _ffmpeg.avio_alloc_context(buffer, InputBufferSize, 0, _file.get(), ReadInput, nullptr, SeekInput);
    _container = _ffmpeg.avformat_alloc_context();
    _container->pb = _input;
    // On failure FFmpeg frees the container and nulls the pointer, so the destructor does not free
    // it again.
    Check(_ffmpeg.avformat_open_input(&_container, "", _ffmpeg.av_find_input_format("mp4"), nullptr));
}

void MediaTrack::OpenDecoder(AVCodecID expected) {
    if (_stream->codecpar->codec_id != expected)
        throw Runtime::FormatException("The video is not made of H.264 and AAC");
    const AVCodec* codec = _ffmpeg.avcodec_find_decoder(expected);
    _decoder = _ffmpeg.avcodec_alloc_context3(codec);
    Check(_ffmpeg.avcodec_parameters_to_context(_decoder, _stream->codecpar));
    _decoder->max_pixels = MostPixels;
    _decoder->pkt_timebase = _stream->time_base;
    Check(_ffmpeg.avcodec_open2(_decoder, codec, nullptr));
}

double MediaTrack::Length() const {
    // An unknown duration is a large negative number and becomes 0. Otherwise 450000 units of
    // 1/90000 make 5 seconds.
    return static_cast<double>(std::max<int64_t>(_stream->duration, 0)) * av_q2d(_stream->time_base);
}

double MediaTrack::TimeOf(const AVFrame& frame) const {
    return static_cast<double>(std::max<int64_t>(frame.best_effort_timestamp, 0)) *
           av_q2d(_stream->time_base);
}

const AVFrame* MediaTrack::Next() {
    // EAGAIN asks for more input. Feed may pass over a packet without sending it, which just means
    // another round.
    int result = 0;
    while ((result = _ffmpeg.avcodec_receive_frame(_decoder, _frame)) == AVERROR(EAGAIN)) Feed();
    if (result == AVERROR_EOF) return nullptr;
    Check(result);
    return _frame;
}

const AVFrame* MediaTrack::NextKeyFrame() {
    _ffmpeg.avcodec_flush_buffers(_decoder);
    _awaitsKeyFrame = true;
    return Next();
}

void MediaTrack::DecodeLess(bool isBehind) {
    _decoder->skip_frame = isBehind ? AVDISCARD_NONREF : AVDISCARD_DEFAULT;
    _decoder->skip_loop_filter = isBehind ? AVDISCARD_ALL : AVDISCARD_DEFAULT;
}

void MediaTrack::Feed() {
    _ffmpeg.av_packet_unref(_packet);
    const int result = _ffmpeg.av_read_frame(_container, _packet);
    // The null packet starts the draining: the decoder gives out the frames it still holds before
    // Next meets the end.
    if (result == AVERROR_EOF) return Check(_ffmpeg.avcodec_send_packet(_decoder, nullptr));
    Check(result);
    if (_packet->stream_index != _stream->index) return;
    // Measured by decoding time, which follows the order in the file, unlike the time of showing.
    // The limit below allows a second in advance: at 0 the 121st packet throws, at 9 seconds the
    // 1201st.
    _position = static_cast<double>(std::max<int64_t>(_packet->dts, 0)) * av_q2d(_stream->time_base);
    // A file may put hundreds of thousands into a moment.
    if (static_cast<double>(++_packetCount) > MostFramesASecond * (_position + 1))
        throw Runtime::FormatException("The video has too many frames a second");
    // Packets passed over here have been counted above, so skipping does not get round the limit.
    if (_awaitsKeyFrame && !(_packet->flags & AV_PKT_FLAG_KEY)) return;
    _awaitsKeyFrame = false;
    Check(_ffmpeg.avcodec_send_packet(_decoder, _packet));
}

void MediaTrack::Check(int result) const {
    if (result >= 0) return;
    char reason[AV_ERROR_MAX_STRING_SIZE] = {};
    _ffmpeg.av_strerror(result, reason, sizeof(reason));
    throw Runtime::FormatException(std::string("The video cannot be read: ") + reason);
}

}  // namespace Engine
