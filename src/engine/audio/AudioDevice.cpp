#include "engine/audio/AudioDevice.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <dlfcn.h>
#include <fcntl.h>
#include <unistd.h>

#include <array>
#include <chrono>
#include <cmath>
#include <numbers>
#include <utility>

#include "engine/audio/AudioClip.h"
#include "engine/audio/SampleReader.h"
#include "engine/objects/Console.h"
#include "engine/tasks/AskOnThread.h"

namespace Engine {

namespace {

AudioDevice* current = nullptr;
int generations = 0;

// A frame may take as long as all of a voice's buffers together before the sound breaks off.
constexpr int BufferCount = 8;
constexpr int BuffersPerSecond = 4;
using Buffers = std::array<ALuint, BufferCount>;
constexpr std::chrono::seconds BetweenSearches{2};
// The system's libraries wait half a minute and more for a sound server that hangs, and the game no longer
// than this.
constexpr std::chrono::milliseconds Patience{1000};
constexpr std::chrono::milliseconds PatienceInPlay{200};

/// ALSA remembers what it found at its first call: a sound server that starts later would never be noticed.
void ForgetSystemSetup() {
    void* alsa = dlopen("libasound.so.2", RTLD_NOW | RTLD_NOLOAD);
    if (!alsa) return;
    if (void* forget = dlsym(alsa, "snd_config_update_free_global")) reinterpret_cast<int (*)()>(forget)();
    dlclose(alsa);
}

}  // namespace

class AudioContext {
public:
    AudioContext(ALCdevice* device, const ALCint* attributes)
        : Device(device), _context(alcCreateContext(device, attributes)) {}
    ~AudioContext() {
        if (IsCurrent()) alcMakeContextCurrent(nullptr);
        const auto close = [device = Device, context = _context] {
            alcDestroyContext(context);
            alcCloseDevice(device);
        };
        AskOnThread(close).wait_for(Patience);
    }
    AudioContext(const AudioContext&) = delete;

    void MakeCurrent() { alcMakeContextCurrent(_context); }
    bool IsCurrent() const { return alcGetCurrentContext() == _context; }
    bool IsConnected() const {
        ALCint isConnected = ALC_TRUE;
        alcGetIntegerv(Device, ALC_CONNECTED, 1, &isConnected);
        return isConnected != ALC_FALSE;
    }
    /// What is cut off ticks. So the device fades it, and keeps it, unheard, until some others have ended.
    void End(ALuint source, const Buffers& buffers) {
        alSourcef(source, AL_GAIN, 0);
        _ended.emplace_back(source, buffers);
        if (_ended.size() <= 8) return;
        alDeleteSources(1, &_ended.front().first);
        alDeleteBuffers(BufferCount, _ended.front().second.data());
        _ended.erase(_ended.begin());
    }

    ALCdevice* const Device;

private:
    ALCcontext* _context;
    std::vector<std::pair<ALuint, Buffers>> _ended;
};

namespace {

std::shared_ptr<AudioContext> OpenSystemDevice() {
    ForgetSystemSetup();
    ALCdevice* device = alcOpenDevice(nullptr);
    if (!device) return nullptr;
    auto context = std::make_shared<AudioContext>(device, nullptr);
    return context->IsConnected() ? context : nullptr;
}

/// Hands the clip to the device in short pieces.
class Voice final : public AudioVoice {
public:
    Voice(std::shared_ptr<AudioContext> context, std::shared_ptr<const AudioClip> clip, const AudioTone& tone,
          double from)
        : _context(std::move(context)), _clip(std::move(clip)), _reader(_clip->File()) {
        if (from > 0) _reader.Seek(std::lround(from * _reader.SampleRate()));
        alGenSources(1, &_source);
        alGenBuffers(BufferCount, _buffers.data());
        alSourcei(_source, AL_SOURCE_RELATIVE, AL_TRUE);
        _free.assign(_buffers.begin(), _buffers.end());
        SetTone(tone);
        Fill();
        if (from > 0) alSourcei(_source, AL_SAMPLE_OFFSET, 1);  // the device then fades it in
        alSourcePlay(_source);
    }

    ~Voice() override {
        if (!_context->IsCurrent()) return;  // a device that was lost ends with all that it played
        _context->End(_source, _buffers);
    }

    void SetTone(const AudioTone& tone) override {
        _loop = tone.Loop;
        alSourcef(_source, AL_GAIN, tone.Gain);
        alSourcef(_source, AL_PITCH, tone.Pitch);
        // Sounds of one channel are placed, those of two are turned.
        alSource3f(_source, AL_POSITION, tone.Pan, 0, -std::sqrt(1 - tone.Pan * tone.Pan));
        constexpr float speaker = std::numbers::pi_v<float> / 6;
        const float angles[] = {speaker * (1 - 2 * tone.Pan), speaker * (-1 - 2 * tone.Pan)};
        alSourcefv(_source, AL_STEREO_ANGLES, angles);
    }

    void SetPaused(bool paused) override {
        if (std::exchange(_isPaused, paused) == paused) return;
        paused ? alSourcePause(_source) : alSourcePlay(_source);
    }

    bool Update() override {
        // A lost device takes every sample at once, for ever.
        if (!_context->IsConnected()) return false;
        ALint played = 0;
        alGetSourcei(_source, AL_BUFFERS_PROCESSED, &played);
        for (; played > 0; --played) alSourceUnqueueBuffers(_source, 1, &_free.emplace_back());
        if (!_free.empty()) Fill();

        ALint state = 0;
        alGetSourcei(_source, AL_SOURCE_STATE, &state);
        if (state != AL_STOPPED) return true;
        if (_free.size() == BufferCount) return false;
        if (!_isPaused) alSourcePlay(_source);  // a long frame had left it without samples
        return true;
    }

private:
    void Fill() {
        const auto channels = static_cast<size_t>(_reader.Channels());
        const auto wanted = static_cast<size_t>(_reader.SampleRate() / BuffersPerSecond);
        _samples.resize(wanted * channels);
        size_t frames = _reader.Read(_samples.data(), wanted);
        while (_loop && frames < wanted) {
            _reader.Seek(0);
            const size_t more = _reader.Read(_samples.data() + frames * channels, wanted - frames);
            if (more == 0) break;
            frames += more;
        }
        if (frames == 0) return;
        alBufferData(_free.back(), channels == 1 ? AL_FORMAT_MONO_FLOAT32 : AL_FORMAT_STEREO_FLOAT32,
                     _samples.data(), static_cast<ALsizei>(frames * channels * sizeof(float)),
                     _reader.SampleRate());
        alSourceQueueBuffers(_source, 1, &_free.back());
        _free.pop_back();
    }

    std::shared_ptr<AudioContext> _context;
    std::shared_ptr<const AudioClip> _clip;
    SampleReader _reader;
    bool _loop = false;
    bool _isPaused = false;
    ALuint _source = 0;
    Buffers _buffers{};
    std::vector<ALuint> _free;
    std::vector<float> _samples;
};

}  // namespace

AudioDevice::AudioDevice(std::shared_ptr<AudioContext> context) : _context(std::move(context)) {
    _context->MakeCurrent();
    current = this;
    ++generations;
}

AudioDevice::~AudioDevice() {
    if (current == this) current = nullptr;
}

AudioDevice* AudioDevice::Current() {
    return current;
}

int AudioDevice::Generation() {
    return current ? generations : 0;
}

std::unique_ptr<AudioDevice> AudioDevice::Find(std::chrono::milliseconds patience) {
    static std::future<std::shared_ptr<AudioContext>> search;
    if (!search.valid()) {
        // The system's sound libraries write a line to the console for every device that they do not find.
        const int console = dup(STDERR_FILENO), nowhere = open("/dev/null", O_WRONLY);
        dup2(nowhere, STDERR_FILENO);
        search = AskOnThread(OpenSystemDevice);
        search.wait_for(patience);
        dup2(console, STDERR_FILENO);
        close(nowhere);
        close(console);
    }
    if (search.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return nullptr;
    std::shared_ptr<AudioContext> context = search.get();
    return std::unique_ptr<AudioDevice>(context ? new AudioDevice(std::move(context)) : nullptr);
}

std::unique_ptr<AudioDevice> AudioDevice::Open() {
    std::unique_ptr<AudioDevice> device = Find(Patience);
    if (!device) Console::Warning("No sound device: the game is silent");
    return device;
}

void AudioDevice::ReplaceIfLost(std::unique_ptr<AudioDevice>& device) {
    using Time = std::chrono::steady_clock;
    static Time::time_point nextSearch;
    if ((device && device->_context->IsConnected()) || Time::now() < nextSearch) return;
    nextSearch = Time::now() + BetweenSearches;
    if (std::unique_ptr<AudioDevice> next = Find(PatienceInPlay)) device = std::move(next);
}

std::unique_ptr<AudioDevice> AudioDevice::OpenInMemory() {
    constexpr ALCint attributes[] = {ALC_FORMAT_CHANNELS_SOFT,
                                     ALC_STEREO_SOFT,
                                     ALC_FORMAT_TYPE_SOFT,
                                     ALC_SHORT_SOFT,
                                     ALC_FREQUENCY,
                                     SampleRate,
                                     ALC_HRTF_SOFT,
                                     ALC_FALSE,
                                     0};
    return std::unique_ptr<AudioDevice>(
        new AudioDevice(std::make_shared<AudioContext>(alcLoopbackOpenDeviceSOFT(nullptr), attributes)));
}

std::unique_ptr<AudioVoice> AudioDevice::Play(std::shared_ptr<const AudioClip> clip, const AudioTone& tone,
                                              double from) {
    if (clip->Length() == 0) return nullptr;
    return std::make_unique<Voice>(_context, std::move(clip), tone, from);
}

std::vector<int16_t> AudioDevice::Render(int pairs) {
    std::vector<int16_t> samples(static_cast<size_t>(pairs) * 2);
    alcRenderSamplesSOFT(_context->Device, samples.data(), pairs);
    return samples;
}

}  // namespace Engine
