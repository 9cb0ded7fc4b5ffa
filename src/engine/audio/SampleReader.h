#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>

namespace Engine {

/// Unpacks a sound file piece by piece. The file's bytes must outlast the reader.
class SampleReader {
public:
    /// Throws a FormatException when the file is no sound, or has more than two channels.
    explicit SampleReader(const std::string& file);
    ~SampleReader();
    SampleReader(const SampleReader&) = delete;

    int Channels() const;
    int SampleRate() const;
    /// Samples of each channel in the whole file.
    int64_t Frames() const;

    /// Samples of both channels in turn. Gives how many frames there were: fewer than asked at the end.
    size_t Read(float* samples, size_t frames);
    void Seek(int64_t frame);

private:
    struct Stream;
    std::unique_ptr<Stream> _stream;
};

}  // namespace Engine
