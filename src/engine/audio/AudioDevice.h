#pragma once

#include <chrono>
#include <cstdint>
#include <memory>
#include <vector>

namespace Engine {

class AudioClip;

/// How a playing sound is heard.
struct AudioTone {
    float Gain = 1;
    float Pitch = 1;
    /// -1 is left, 1 is right.
    float Pan = 0;
    bool Loop = false;
};

/// One sound that the device is playing. Ending the object ends the sound.
class AudioVoice {
public:
    virtual ~AudioVoice() = default;
    virtual void SetTone(const AudioTone& tone) = 0;
    virtual void SetPaused(bool paused) = 0;
    /// Unpacks what comes next: call it every frame. False when the sound has died away.
    virtual bool Update() = 0;
};

/// Where sounds are heard. One device lives at a time; while there is none, the game is silent and all else
/// goes on as usual, for sources keep their own time.
class AudioDevice {
public:
    /// Null when the machine has no sound; the console says so.
    static std::unique_ptr<AudioDevice> Open();
    /// Keeps what would be heard, for Render.
    static std::unique_ptr<AudioDevice> OpenInMemory();
    /// When there was none, the sound server has ended or a headset was pulled out, takes the device that the
    /// system has by now, as soon as there is one. Call it every frame.
    static void ReplaceIfLost(std::unique_ptr<AudioDevice>& device);
    static AudioDevice* Current();
    /// Another number for each device of this run, 0 while there is none: voices end with theirs.
    static int Generation();

    AudioDevice(const AudioDevice&) = delete;
    ~AudioDevice();

    /// From so many seconds after the clip's start.
    std::unique_ptr<AudioVoice> Play(std::shared_ptr<const AudioClip> clip, const AudioTone& tone,
                                     double from = 0);

    static constexpr int SampleRate = 44100;
    /// Of a device in memory: the next so many pairs of left and right samples.
    std::vector<int16_t> Render(int pairs);

private:
    explicit AudioDevice(std::shared_ptr<class AudioContext> context);
    /// Null also when that takes longer: then a later call gives what has been found.
    static std::unique_ptr<AudioDevice> Find(std::chrono::milliseconds patience);

    // Voices keep it too, so that the order in which all of them end does not matter.
    std::shared_ptr<class AudioContext> _context;
};

}  // namespace Engine
