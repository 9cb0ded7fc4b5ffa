#include "engine/audio/SampleReader.h"

#include <sndfile.h>

#include <algorithm>
#include <cstring>

#include "runtime/Exception.h"

namespace Engine {

struct SampleReader::Stream {
    explicit Stream(const std::string& file) : File(file) {}
    ~Stream() { sf_close(Sound); }

    const std::string& File;
    sf_count_t Position = 0;
    SF_INFO Info{};
    SNDFILE* Sound = nullptr;

    sf_count_t Size() const { return static_cast<sf_count_t>(File.size()); }
    static Stream& Of(void* stream) { return *static_cast<Stream*>(stream); }
};

SampleReader::SampleReader(const std::string& file) : _stream(std::make_unique<Stream>(file)) {
    SF_VIRTUAL_IO memory{
        .get_filelen = [](void* stream) { return Stream::Of(stream).Size(); },
        .seek =
            [](sf_count_t offset, int whence, void* stream) {
                Stream& self = Stream::Of(stream);
                const sf_count_t from =
                    whence == SEEK_SET ? 0 : (whence == SEEK_CUR ? self.Position : self.Size());
                return self.Position = std::clamp<sf_count_t>(from + offset, 0, self.Size());
            },
        .read =
            [](void* to, sf_count_t count, void* stream) {
                Stream& self = Stream::Of(stream);
                count = std::min(count, self.Size() - self.Position);
                std::memcpy(to, self.File.data() + self.Position, static_cast<size_t>(count));
                self.Position += count;
                return count;
            },
        .write = [](const void*, sf_count_t, void*) -> sf_count_t { return 0; },
        .tell = [](void* stream) { return Stream::Of(stream).Position; },
    };
    _stream->Sound = sf_open_virtual(&memory, SFM_READ, &_stream->Info, _stream.get());
    if (!_stream->Sound) throw Runtime::FormatException(sf_strerror(nullptr));
    if (Channels() > 2) throw Runtime::FormatException("More than two channels");
    constexpr int lowestRate = 1'000, highestRate = 384'000;  // buffers are measured in seconds
    if (SampleRate() < lowestRate || SampleRate() > highestRate)
        throw Runtime::FormatException("No sound has " + std::to_string(SampleRate()) + " samples a second");
}

SampleReader::~SampleReader() = default;

int SampleReader::Channels() const {
    return _stream->Info.channels;
}
int SampleReader::SampleRate() const {
    return _stream->Info.samplerate;
}
int64_t SampleReader::Frames() const {
    return _stream->Info.frames;
}

size_t SampleReader::Read(float* samples, size_t frames) {
    return static_cast<size_t>(
        std::max<sf_count_t>(0, sf_readf_float(_stream->Sound, samples, static_cast<sf_count_t>(frames))));
}

void SampleReader::Seek(int64_t frame) {
    sf_seek(_stream->Sound, frame, SEEK_SET);
}

}  // namespace Engine
