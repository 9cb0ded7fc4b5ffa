/*
 * Decodes a clip directly to show that its sound is unpacked as far as the pictures advance, then
 * plays the same clip through a player, stepping the world while an in-memory device renders what
 * would be heard.
 */
#include <doctest/doctest.h>

#include <algorithm>
#include <fstream>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioDevice.h"
#include "engine/objects/World.h"
#include "engine/video/VideoDecoder.h"
#include "engine/video/VideoPlayer.h"

using namespace Engine;

TEST_CASE("a video's sound is unpacked along with its pictures, and heard to the end") {
    const std::string path = "content/app/AdSystem/skyhop.mp4";  // eight seconds
    VideoDecoder video([&] { return std::make_unique<std::ifstream>(path, std::ios::binary); });
    // Cuts the sound file into eighths, one per second, and looks for a byte other than zero in
    // one of them. If only zeros follow, the search gives npos and the answer is false.
    const auto isReady = [&](size_t second) {
        const std::string& file = video.Sound()->File();
        return file.find_first_not_of('\0', file.size() / 8 * second) < file.size() / 8 * (second + 1);
    };
    CHECK(isReady(1));
    CHECK_FALSE(isReady(6));
    video.AdvanceTo(4);
    CHECK(isReady(6));

    const auto device = AudioDevice::OpenInMemory();
    World world;
    const Ref<VideoPlayer> player = SceneObject::Create("Video")->AddComponent<VideoPlayer>();
    player->Prepare(path);
    player->Play();
    for (int second = 0; second < 8; ++second) {
        int loudest = 0;
        for (int frame = 0; frame < 60; ++frame) {
            world.Step();
            loudest = std::max<int>(loudest, std::ranges::max(device->Render(AudioDevice::SampleRate / 60)));
        }
        CAPTURE(second);
        CHECK(loudest > 500);
    }
}
