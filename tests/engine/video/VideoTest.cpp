/*
 * Plays one short clip, whole, cut short or patched in memory, and checks pictures, colours,
 * sound, timing and failures. Most tests go through a player in a world: Prepare and Play are
 * requests, the outcome arrives while the world runs, and the listeners add a word for each event
 * to one string, so a single comparison covers order and repetition. The test of a slow device
 * drives the decoder itself, with a stream whose reads can be delayed.
 */
#include <doctest/doctest.h>

#include <algorithm>
#include <chrono>
#include <sstream>
#include <thread>

#include "engine/audio/AudioDevice.h"
#include "engine/files/TemporaryFolder.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/World.h"
#include "engine/ui/Image.h"
#include "engine/video/VideoDecoder.h"
#include "engine/video/VideoPlayer.h"

using namespace Engine;

namespace {

/// Eight seconds of 24 frames: a balloon in a blue sky, with a tune.
constexpr const char* SkyVideo = "content/app/AdSystem/skyhop.mp4";

// World is declared before Player because members are made in that order, and SceneObject::Create
// is given no world of its own. The listeners capture this, so a Cinema has to stay where it was
// made.
struct Cinema {
    Cinema() {
        Player->Prepared.Add({this, "prepared", [this] { Heard += "prepared "; }});
        Player->Ended.Add({this, "ended", [this] { Heard += "ended "; }});
        Player->Failed.Add({this, "failed", [this](const std::string&) { Heard += "failed "; }});
    }
    const Texture& Picture() const { return *Player->Owner().GetComponent<Image>()->Sprite->Texture; }

    Engine::World World;
    const Ref<VideoPlayer> Player = SceneObject::Create("Video")->AddComponent<VideoPlayer>();
    std::string Heard;
};

/// The video runs so many times faster.
std::string HurriedSky(uint32_t times) {
    std::string file = Files::ReadBytes(SkyVideo);
    const size_t scale = file.find("mdhd") + 16;  // units of time in a second
    uint32_t units = 0;
    // The number is stored with its highest byte first. The cast keeps bytes from 0x80 up from
    // turning negative and spoiling the bits above them.
    for (int i = 0; i < 4; ++i) units = units << 8 | static_cast<uint8_t>(file[scale + i]);
    // The time stamps stay as they are and only the unit shrinks: with 5 times the units, 24
    // frames a second become 120 and the eight seconds pass in 1.6.
    units *= times;
    for (int i = 0; i < 4; ++i) file[scale + i] = static_cast<char>(units >> (24 - 8 * i));
    return file;
}

/// Takes its time with each piece of the file.
struct SlowBytes : std::stringbuf {
    using std::stringbuf::stringbuf;
    std::streamsize xsgetn(char* bytes, std::streamsize count) override {
        std::this_thread::sleep_for(Delay);
        return std::stringbuf::xsgetn(bytes, count);
    }
    // Static, so that a test can change the pace after the decoder has taken its file out of
    // reach.
    static inline std::chrono::milliseconds Delay{0};
};
// The buffer is the first base, so it is complete before the stream is handed a pointer to it.
struct SlowFile : SlowBytes, std::istream {
    explicit SlowFile(const std::string& content)
        : SlowBytes(content), std::istream(static_cast<SlowBytes*>(this)) {}
};

}  // namespace

TEST_CASE("a video runs by the real clock, waits while paused, and keeps its last frame") {
    Cinema cinema;
    // Game time stands still for the whole test, so whatever moves the video on is not the scaled
    // clock.
    cinema.World.Clock.TimeScale = 0;
    cinema.Player->Prepare(SkyVideo);
    // Prepare tells nothing before it returns; the news needs the world to run.
    CHECK(cinema.Heard == "");
    cinema.World.Run(1);
    REQUIRE(cinema.Heard == "prepared ");
    CHECK(cinema.Player->Length() == doctest::Approx(8));
    CHECK(cinema.Player->Frame() == 0);
    CHECK(cinema.Picture().Size() == Vector2{540, 960});
    const Color sky = cinema.Picture().Pixel(530, 5);
    CHECK(std::abs(sky.R - 0x45 / 255.f) + std::abs(sky.B - 0xD6 / 255.f) < 0.06f);
    const std::vector<uint8_t> first = cinema.Picture().Pixels();

    cinema.Player->Play();
    cinema.World.Run(1.05);
    CHECK(cinema.Player->Frame() == 24);
    CHECK(cinema.Picture().Pixels() != first);
    cinema.Player->Pause();
    cinema.World.Run(3);
    CHECK(cinema.Player->Frame() == 24);

    cinema.Player->Play();
    // This step is longer than the clip, yet must not use it up: 1.05 + 6.8 = 7.85 of 8 seconds
    // are played when the end is still to come, and the next second reaches it.
    cinema.World.Step(60);  // that long the player was away
    cinema.World.Run(6.8);
    CHECK(cinema.Heard == "prepared ");
    cinema.World.Run(1);
    CHECK(cinema.Heard == "prepared ended ");
    // 8 × 24 = 192 frames, counted from 0.
    CHECK(cinema.Player->Frame() == 191);
}

TEST_CASE("a video's numbers are read as the colours that it says they are") {
    const struct {
        char Matrix, Range;
        float Sky[3];
    } cases[] = {{6, 0, {68, 168, 212}}, {1, 0, {59, 161, 215}}, {1, '\x80', {65, 155, 202}}};
    for (const auto& [matrix, range, sky] : cases) {
        std::string file = Files::ReadBytes(SkyVideo);
        // The length is given because the text holds zeros, at the first of which a plain
        // conversion would stop.
        const std::string colors = std::string("colrnclx\0\1\0\1\0", 13) + matrix + range + '\0';
        // As many bytes are replaced as are put in, so nothing behind them moves and positions
        // stored in the file still hold.
        file.replace(file.find("btrt"), colors.size(), colors);  // a record that nobody needs
        Cinema cinema;
        cinema.Player->Prepare(std::make_shared<VideoClip>(VideoClip{"sky", file}));
        cinema.World.Run(0.1);
        const Color seen = cinema.Picture().Pixel(530, 5);
        INFO(seen.R * 255, " ", seen.G * 255, " ", seen.B * 255);
        // The three differences are added up. The closest two cases lie 9 + 7 + 3 = 19 apart, so a
        // tolerance of 6 cannot take one for another.
        CHECK(std::abs(seen.R * 255 - sky[0]) + std::abs(seen.G * 255 - sky[1]) +
                  std::abs(seen.B * 255 - sky[2]) <
              6);
    }
}

TEST_CASE("a video that the device is too slow for takes no more than half of the time") {
    VideoDecoder decoder([] { return std::make_unique<SlowFile>(HurriedSky(5)); });
    // Set after the decoder is built, so opening the file costs no delay. A single read now takes
    // longer than half of the second that is asked for.
    SlowBytes::Delay = std::chrono::milliseconds(600);
    CHECK(decoder.AdvanceTo(1));
    SlowBytes::Delay = {};
    CHECK(decoder.Frame() > 0);
    CHECK(decoder.Frame() < 100);  // of 120
    // With the delay gone the decoder has to catch up; the limit turns an endless loop into a
    // failure.
    for (int calls = 0; decoder.AdvanceTo(2); ++calls) REQUIRE(calls < 1000);
}

TEST_CASE("a video is heard, unless it is muted") {
    const auto device = AudioDevice::OpenInMemory();
    Cinema cinema;
    const auto loudest = [&] {
        cinema.World.Run(0.1);
        // This tenth of a second is thrown away, so that the fade does not count as loudness.
        device->Render(AudioDevice::SampleRate / 10);  // a change of volume fades in
        return std::ranges::max(device->Render(AudioDevice::SampleRate / 2));
    };
    cinema.Player->Prepare(std::make_shared<VideoClip>(VideoClip{"sky", Files::ReadBytes(SkyVideo)}));
    cinema.Player->Play();
    CHECK(loudest() > 2000);
    cinema.Player->SetMuted(true);
    CHECK(loudest() < 10);
}

TEST_CASE("what is no whole video on this device fails once") {
    const TemporaryFolder folder;
    const std::string video = Files::ReadBytes(SkyVideo);
    Files::Write(folder / "empty", "");
    Files::Write(folder / "half", video.substr(0, video.size() / 2));
    Files::Write(folder / "list", "ffconcat version 1.0\nfile whole\n");
    Files::Write(folder / "whole", video);
    // Only the half file has enough at its start to be prepared, and it fails later, while
    // playing. The list names a good video beside it, and the last path leads to one through a
    // prefix, yet both must be refused.
    for (const std::string& path :
         {folder / "empty", folder / "half", folder / "list", folder / "missing", folder.Path,
          std::string("content/app/AdSystem/fernly.jpg"), "file:" + folder / "whole"}) {
        INFO(path);
        Cinema cinema;
        cinema.Player->Prepare(path);
        cinema.Player->Play();
        cinema.World.Run(10, 1);
        // The whole string is compared, so a failure told twice, or an end after it, would show.
        CHECK(cinema.Heard == (path.ends_with("half") ? "prepared failed " : "failed "));
    }

    Cinema cinema;  // 2,400 frames a second
    cinema.Player->Prepare(std::make_shared<VideoClip>(VideoClip{"sky", HurriedSky(100)}));
    cinema.Player->Play();
    cinema.World.Run(10, 1);
    CHECK(cinema.Heard == "prepared failed ");
}
