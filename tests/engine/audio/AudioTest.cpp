#include <doctest/doctest.h>
#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/assets/Assets.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/files/Files.h"
#include "engine/files/TemporaryFolder.h"
#include "engine/objects/Console.h"
#include "engine/objects/World.h"

using namespace Engine;

namespace {

/// A steady tone, after so many seconds of silence.
std::shared_ptr<AudioClip> MakeClip(double seconds, int channels = 1,
                                    int format = SF_FORMAT_OGG | SF_FORMAT_VORBIS, double silence = 0) {
    const TemporaryFolder folder;
    const std::string path = folder.Path + "/tone";
    SF_INFO info{.frames = 0,
                 .samplerate = AudioDevice::SampleRate,
                 .channels = channels,
                 .format = format,
                 .sections = 0,
                 .seekable = 0};
    SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
    std::vector<float> samples(static_cast<size_t>(std::lround(seconds * info.samplerate)) *
                               static_cast<size_t>(channels));
    const auto first = static_cast<size_t>(silence * info.samplerate) * static_cast<size_t>(channels);
    for (size_t i = first; i < samples.size(); ++i)
        samples[i] = 0.5f * std::sin(static_cast<float>(i / static_cast<size_t>(channels)) * 0.1f);
    sf_write_float(file, samples.data(), static_cast<sf_count_t>(samples.size()));
    sf_close(file);
    return std::make_shared<AudioClip>("tone", Files::ReadBytes(path));
}

struct Loudness {
    double Left = 0;
    double Right = 0;
    /// The greatest between neighbouring samples on the left: a tick's is far above the tone's own.
    double Step = 0;
};

/// What the device lets hear while the game runs on.
Loudness Listen(World& world, AudioDevice& device, double seconds = 0.1) {
    Loudness loudness;
    for (int frame = 0; frame < std::lround(seconds * 60); ++frame) {
        world.Step();
        const std::vector<int16_t> samples = device.Render(AudioDevice::SampleRate / 60);
        for (size_t i = 0; i < samples.size(); i += 2) {
            loudness.Left += std::abs(samples[i]) / 32768.0;
            loudness.Right += std::abs(samples[i + 1]) / 32768.0;
            if (i > 0)
                loudness.Step = std::max(loudness.Step, std::abs(samples[i] - samples[i - 2]) / 32768.0);
        }
    }
    const double count = seconds * AudioDevice::SampleRate;
    return {loudness.Left / count, loudness.Right / count, loudness.Step};
}

/// A source that has just begun with two seconds of silence, which two of a tone follow.
struct LateTone {
    LateTone() {
        Source->Clip = Clip;
        Source->Play();
        Hear();
        Playing = Clip.use_count();
    }
    double Hear(double seconds = 0.1) { return Listen(World, *Device, seconds).Left; }

    Engine::World World;
    std::unique_ptr<AudioDevice> Device = AudioDevice::OpenInMemory();
    const Ref<AudioSource> Source = SceneObject::Create("source")->AddComponent<AudioSource>();
    const std::shared_ptr<AudioClip> Clip = MakeClip(4, 1, SF_FORMAT_OGG | SF_FORMAT_VORBIS, 2);
    /// How many hold the clip while the device plays it once.
    long Playing = 0;
};

}  // namespace

TEST_CASE("a source keeps time without a device") {
    World world;
    const Ref<AudioSource> source = SceneObject::Create("source")->AddComponent<AudioSource>();
    source->Play();
    CHECK_FALSE(source->IsPlaying());  // nothing to play
    source->Clip = MakeClip(1);
    CHECK(source->Clip->Length() == doctest::Approx(1));

    source->Play();
    const Promise<> ended = source->Ended();
    world.Run(0.9);
    world.Clock.RealTime += 3600;  // while the machine sleeps, nothing plays
    world.Step();
    CHECK(source->IsPlaying());
    source->Pause();
    CHECK_FALSE(source->IsPlaying());
    world.Run(5);
    CHECK_FALSE(ended.IsSettled());
    source->UnPause();
    AudioSource::PauseAll(true);
    world.Run(5);
    CHECK(source->IsPlaying());
    AudioSource::PauseAll(false);
    world.Run(0.2);
    CHECK_FALSE(source->IsPlaying());
    CHECK(ended.IsSettled());

    source->Pitch = 2;
    world.Clock.TimeScale = 0;  // sound does not care
    source->Play();
    world.Run(0.4);
    CHECK(source->IsPlaying());
    world.Run(0.2);
    CHECK_FALSE(source->IsPlaying());

    source->Loop = true;
    source->Play();
    world.Run(10);
    CHECK(source->IsPlaying());
    source->Loop = false;
    world.Run(0.6);
    CHECK_FALSE(source->IsPlaying());

    source->Play();
    source->Ended().Then([&] { source->Play(); });
    source->Play();  // the waiting one has the last word
    CHECK(source->IsPlaying());
    source->Owner().SetActive(false);
    CHECK_FALSE(source->IsPlaying());
    CHECK(source->Ended().IsSettled());
}

TEST_CASE("a broken or missing sound is silent and named once") {
    World world;
    ConsoleRecorder console;
    const Ref<AudioSource> source = SceneObject::Create("source")->AddComponent<AudioSource>();
    const std::string file = MakeClip(0.5)->File();
    std::string fast = MakeClip(0.1, 1, SF_FORMAT_WAV | SF_FORMAT_PCM_16)->File();
    fast.replace(24, 4, "\xFF\xFF\xFF\x7F");  // the rate
    const std::shared_ptr<AudioClip> clips[] = {
        std::make_shared<AudioClip>("fast.wav", fast),
        std::make_shared<AudioClip>("noise.ogg", "this is no sound"),
        std::make_shared<AudioClip>("half.ogg", file.substr(0, 40)),
        Assets::Get().Sound("lost.ogg"),
        Assets::Get().Sound("lost.ogg"),
    };
    const auto device = AudioDevice::OpenInMemory();
    for (const auto& clip : clips) {
        source->Clip = clip;
        source->Play();
        source->PlayOneShot(clip);
        world.Step();
        CHECK_FALSE(source->IsPlaying());
        CHECK(source->Ended().IsSettled());
    }
    CHECK(console.Lines.size() == 4);
    for (const char* name : {"fast.wav", "noise.ogg", "half.ogg", "lost.ogg"}) CHECK(console.Contains(name));
}

TEST_CASE("groups turn down what runs through them") {
    World world;
    const Ref<SceneObject> desk = SceneObject::Create("Mixer");
    const Ref<AudioMixer> mixer = desk->AddComponent<AudioMixer>();
    const Ref<SceneObject> master = SceneObject::Create("Master", desk);
    const Ref<AudioMixerGroup> all = master->AddComponent<AudioMixerGroup>();
    const Ref<AudioMixerGroup> music = SceneObject::Create("Music", master)->AddComponent<AudioMixerGroup>();
    music->VolumeParameter = "MusicVolume";

    CHECK(mixer->FindGroup("Master/Music") == music);
    CHECK_FALSE(mixer->FindGroup("Master/Voices"));
    CHECK(mixer->GetVolume("MusicVolume") == 0);
    CHECK(mixer->GetVolume("Volume") == std::nullopt);
    CHECK(mixer->GetVolume("") == std::nullopt);
    CHECK_FALSE(mixer->SetVolume("Volume", -80));

    CHECK(mixer->SetVolume("MusicVolume", -20));
    CHECK(music->Gain() == doctest::Approx(0.1));
    all->Volume = -20;
    CHECK(music->Gain() == doctest::Approx(0.01));
    mixer->SetVolume("MusicVolume", -80);
    CHECK(music->Gain() == 0);
}

TEST_CASE_FIXTURE(
    LateTone,
    "what is turned down to nothing gives the device no work, and is heard again where it is by then") {
    Source->Volume = 0;
    Source->PlayOneShot(Clip);
    World.Step();
    CHECK(Clip.use_count() == Playing - 1);
    World.Run(1.4);
    Source->Volume = 1;
    CHECK(Hear(0.4) < 0.001);
    Hear(0.2);
    CHECK(Hear() > 0.1);
    CHECK(Clip.use_count() == Playing);
    Hear(2);
    CHECK_FALSE(Source->IsPlaying());
}

TEST_CASE_FIXTURE(LateTone,
                  "sounds go on, where they are by then, on the device that takes a lost one's place") {
    Source->PlayOneShot(Clip);
    Device = AudioDevice::OpenInMemory();
    CHECK(Hear(1.5) < 0.001);
    CHECK(Clip.use_count() == Playing);  // nothing is left on the lost one
    Hear(0.6);
    CHECK(Hear() > 0.1);
    Device = nullptr;
    World.Run(1);
    CHECK(Source->IsPlaying());
    Device = AudioDevice::OpenInMemory();
    Hear();
    CHECK(Hear() > 0.1);
}

TEST_CASE("the device lets hear what sources play") {
    World world;
    const auto device = AudioDevice::OpenInMemory();
    const Ref<SceneObject> object = SceneObject::Create("source");
    const Ref<AudioSource> source = object->AddComponent<AudioSource>();
    const Ref<AudioMixerGroup> group = object->AddComponent<AudioMixerGroup>();
    source->Loop = true;

    for (const int channels : {1, 2}) {
        CAPTURE(channels);
        source->Clip = MakeClip(0.3, channels, SF_FORMAT_WAV | SF_FORMAT_PCM_16);
        for (int i = 0; i < 300; ++i) source->Play();  // more often than the device has sources
        const Loudness middle = Listen(world, *device);
        CHECK(middle.Left > 0.1);
        CHECK(middle.Right == doctest::Approx(middle.Left).epsilon(0.01));

        source->Pan = -1;
        Listen(world, *device);
        const Loudness left = Listen(world, *device);
        CHECK(left.Left > 0.1);
        CHECK(left.Right < left.Left / 10);
        source->Pan = 0;

        source->Output = group;
        group->Volume = -80;
        Listen(world, *device);
        CHECK(Listen(world, *device).Left < 0.001);
        source->Output = nullptr;
        CHECK(Listen(world, *device).Step < 2 * middle.Step);

        source->Pause();
        Listen(world, *device);
        CHECK(Listen(world, *device).Left < 0.001);
        source->UnPause();
        CHECK(Listen(world, *device, 5).Left > 0.1);  // many rounds of a short clip
        source->Stop();
        CHECK(Listen(world, *device).Step < 2 * middle.Step);
        CHECK(Listen(world, *device).Left < 0.001);
    }

    source->PlayOneShot(source->Clip);
    CHECK_FALSE(source->IsPlaying());
    CHECK(Listen(world, *device).Left > 0.1);
    Listen(world, *device, 0.4);
    CHECK(Listen(world, *device).Left < 0.001);
}
