/*
 * Checks what can be heard by looking at the audio sources of the running game rather than at
 * calls to the sound code. Music has a source of its own that changes with the scene, while
 * effects share a pool, and volume, muting and pausing treat the two apart. The later tests edit
 * the music configuration in the launch's Prepare step, before the game starts, to get two tracks,
 * none, or one that cannot be loaded.
 */
#include "game/core/sound/SoundManager.h"

#include "engine/audio/AudioClip.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/LevelController.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/sound/AudioSourceWrapper.h"
#include "game/core/sound/SoundController.h"
#include "game/core/sound/SoundHelper.h"
#include "game/events/ServiceEvents.h"
#include "ql/core/EventManager.h"
#include "support/Player.h"

using namespace Rerorod;

namespace {

const SoundId Win{"Level_win", "Common"};
const SoundId Ticking{"Clock", "Common"};

Engine::AudioSource& MusicSource() {
    return *SoundManager::Find()->MusicAudioSource->AudioSource();
}

/// The sources on which that clip sounds.
std::vector<Engine::Ref<Engine::AudioSource>> Sounding(const std::string& clip) {
    auto sources = Engine::World::Get().FindComponents<Engine::AudioSource>();
    // A silent source is dropped by the first condition, so the clip is read only from those that
    // play. The name must match exactly, including its case.
    std::erase_if(sources,
                  [&](const auto& source) { return !source->IsPlaying() || source->Clip->Name() != clip; });
    return sources;
}

}  // namespace

TEST_CASE("each scene has its music, and its effects sound the first time") {
    Player player(Progress::AfterWins(1));
    CHECK(Sounding("Main_Theme").size() == 1);
    CHECK(MusicSource().Loop);
    QL::EventManager::Fire(UpgradePurchased{.UpgradeLevel = 1});
    CHECK(Sounding("upgrade_2").size() == 1);

    Player::State().LevelController->StartLevel({{{"Rido"}, 1}});
    player.WaitForScene("Level");
    CHECK(Sounding("Level_Theme").size() == 1);
    SoundHelper::PlaySound(Win);
    REQUIRE(Sounding("level_win").size() == 1);

    Player::State().SoundController->SetSoundsEnabled(false);
    // Switching effects off turns down their output but does not stop the source, which is why it
    // is still found among those that sound. The music's output keeps its full gain.
    CHECK(Sounding("level_win")[0]->Output->Gain() < 0.001);
    CHECK(MusicSource().Output->Gain() == 1);

    // The factor applies to the usual volume of 0.5, so halfway through the two seconds it is 0.5
    // * 0.2 = 0.1. After 1.9 seconds it is back at 0.5.
    SoundHelper::ChangeMusicVolumeTemporary(0.2f, 2);
    player.Wait(1);
    CHECK(MusicSource().Volume == doctest::Approx(0.5 * 0.2));
    player.Wait(0.9);
    CHECK(MusicSource().Volume == doctest::Approx(0.5));

    // Even when the change is too short to fade, the volume must not get stuck at zero.
    SoundHelper::ChangeMusicVolumeTemporary(0, 0.1f);  // no time for the way down and up
    player.Wait(0.5);
    CHECK(MusicSource().Volume == doctest::Approx(0.5));
}

TEST_CASE("effects share the pool, of which the oldest gives way") {
    Player player(Progress::AfterWins(1));
    SoundHelper::PlayByIdInPool(Ticking, true);
    // The ticking has to last this long, and is then the oldest sound in the pool when the others
    // come.
    player.Wait(6);
    REQUIRE(Sounding("clock").size() == 1);

    SUBCASE("a full pool") {
        // Sixteen effects fill the pool, so the ticking loses its place to one of them.
        for (int i = 0; i < 16; ++i) SoundHelper::PlaySound(Win);
        CHECK(Sounding("clock").empty());
        CHECK(Sounding("level_win").size() == 16);
        // The ticking no longer has a source. Stopping it must not silence the effect that took
        // over its place.
        SoundHelper::StopByIdInPool(Ticking, 0);
        CHECK(Sounding("level_win").size() == 16);
    }
    SUBCASE("a pause and a fade") {
        SoundHelper::PauseAll();
        player.Wait(0.1);
        CHECK(Sounding("clock").empty());
        // PauseAll holds the effects only, and the music goes on.
        CHECK(MusicSource().IsPlaying());
        SoundHelper::UnPauseAll();
        // The fade takes half a second: after 0.3 seconds the sound is quieter but still there,
        // after 0.6 it is gone.
        SoundHelper::StopByIdInPool(Ticking, 0.5f);
        player.Wait(0.3);
        CHECK(Sounding("clock").at(0)->Volume < 0.5f);
        player.Wait(0.3);
        CHECK(Sounding("clock").empty());
    }
    SUBCASE("a sound that is fitted to a time") {
        SoundHelper::PlaySoundWithPitch(Win, 0.25f);
        const double length = Sounding("level_win").at(0)->Clip->Length();
        // To last a quarter of a second the clip must run at length / 0.25, which is length * 4; a
        // clip of one second would get pitch 4.
        CHECK(Sounding("level_win").at(0)->Pitch == doctest::Approx(length * 4));
        player.Wait(0.4);

        // Five repeats are asked for, but the time allows two and a half. At 1.5 lengths the
        // second is sounding; at 1.5 + 0.75 = 2.25 there is silence, so a third that would not fit
        // is not begun.
        SoundHelper::PlaySoundRepeatable(Win, 5, static_cast<float>(2.5 * length));
        player.Wait(1.5 * length);
        CHECK(Sounding("level_win").size() == 1);
        player.Wait(0.75 * length);
        CHECK(Sounding("level_win").empty());
    }
    SUBCASE("an unknown one") {
        player.ExpectError("No sound infos found for id (Common, Gong)");
        SoundHelper::PlaySound({"Gong", "Common"});
    }
}

TEST_CASE("tracks follow each other") {
    const auto twoTracks = [] {
        // The new track is put in before the closing tag, which gives the main screen two. A
        // single track loops, but here the first must end for the second to follow.
        EditConfig("Main/MusicConfig", "</restaurant>",
                   R"(<track asset_name="Level_Theme" scene_type="Start"/></restaurant>)");
    };
    Player player(Progress::AfterWins(1), {.Prepare = twoTracks});
    CHECK_FALSE(MusicSource().Loop);
    player.LetPass(Runtime::TimeSpan::FromSeconds(MusicSource().Clip->Length()));
    CHECK(Sounding("Level_Theme").size() == 1);
}

TEST_CASE("a scene without music is silent") {
    // Without its scene type the track no longer belongs to the level, so the music has to stop
    // there and come back on the main screen.
    const auto oneTrack = [] { EditConfig("Main/MusicConfig", R"(scene_type="Level")", ""); };
    Player player(Progress::AfterWins(1), {.Prepare = oneTrack});
    CHECK(MusicSource().IsPlaying());
    Player::State().LevelController->StartLevel({{{"Rido"}, 1}});
    player.WaitForScene("Level");
    CHECK_FALSE(MusicSource().IsPlaying());
    OrvantaContext::Instance().LoadingService->GoToStart();
    player.WaitForScene("Start");
    CHECK(Sounding("Main_Theme").size() == 1);
}

TEST_CASE("a track that cannot be loaded does not hold the game up") {
    const auto lostTrack = [] { EditConfig("Main/MusicConfig", "Main_Theme", "Lost_Theme"); };
    // The missing track is reported as an error, which the test expects. The main screen stays
    // silent, but the game starts, and the level's own track still plays.
    Player player(Progress::AfterWins(1), {.Prepare = lostTrack, .ExpectedErrors = {"lost_theme"}});
    CHECK_FALSE(MusicSource().IsPlaying());
    Player::State().LevelController->StartLevel({{{"Rido"}, 1}});
    player.WaitForScene("Level");
    CHECK(MusicSource().IsPlaying());
}
