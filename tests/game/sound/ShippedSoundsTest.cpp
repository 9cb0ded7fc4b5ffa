/*
 * Walks through the sounds and music tracks that the configs name, decodes their files and checks
 * the samples. Both kinds go into one list, so a long track meets the same limits of loudness, and
 * of near silence at its two ends, as a short sound does.
 */
#include <doctest/doctest.h>

#include <cmath>

#include "engine/audio/SampleReader.h"
#include "engine/files/Files.h"
#include "game/config/ReadConfig.h"
#include "game/config/sound/SoundConfig.h"

using namespace Rerorod;

TEST_CASE("every sound of the configs ships, and neither clicks nor is too loud") {
    const auto read = [](auto config, const char* name) {
        const std::string path = Runtime::Format("content/app/Configs/Main/{0}.xml", name);
        return Read<decltype(config)>(Engine::Files::ReadText(path).c_str());
    };
    SoundInfos sounds = read(SoundConfig(), "SoundConfig").Sounds;
    const MusicConfig music = read(MusicConfig(), "MusicConfig");
    for (const auto& [scene, tracks] : music.CommonMusic.TracksBySceneType)
        sounds.insert(sounds.end(), tracks.begin(), tracks.end());
    // An empty list would let the loop below pass without checking anything.
    REQUIRE(sounds.size() > 2);

    for (const auto& sound : sounds) {
        CAPTURE(sound->AssetName);
        const std::string file = Engine::Files::ReadBytes(
            Runtime::Format("content/bundles/{0}/{1}.ogg", sound->BundleName, sound->AssetName));
        Engine::SampleReader reader(file);
        // Holds a float per channel and frame, while Read is told the frames: 1000 frames of two
        // channels need 2000 floats.
        std::vector<float> samples(static_cast<size_t>(reader.Frames() * reader.Channels()));
        CHECK(reader.Read(samples.data(), static_cast<size_t>(reader.Frames())) > 0);
        float loudest = 0;
        for (const float sample : samples) loudest = std::max(loudest, std::abs(sample));
        CHECK(loudest > 0.1f);
        CHECK(loudest < 0.6f);
        // Loops, too, begin and end where they meet silence.
        CHECK(std::abs(samples.front()) < 0.02f);
        CHECK(std::abs(samples.back()) < 0.02f);
    }
}
