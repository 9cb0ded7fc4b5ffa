/*
 * Checks how sounds are asked for, timed, muted and loaded. The first three tests put a
 * SoundRecorder in the place of the player, so they compare the text of the requests and not what
 * is heard. Take hands over what was noted since the last Take, and Run moves the world's clock,
 * so a count after Run belongs to that stretch of time. The mixer tests read the volumes of the
 * groups instead, and the loader test settles its downloads by hand.
 */
#include <doctest/doctest.h>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"
#include "engine/bundles/Bundle.h"
#include "game/common_ui/SkeletonAnimationSoundPlayer.h"
#include "game/common_ui/SkeletonAnimationWrapper.h"
#include "game/config/sound/SoundConfig.h"
#include "game/core/sound/AudioContentLoader.h"
#include "game/core/sound/AudioSettings.h"
#include "game/core/sound/SoundController.h"
#include "game/core/sound/SoundControllerState.h"
#include "game/core/sound/SoundHelper.h"
#include "game/core/sound/UpgradesSounds.h"
#include "game/events/SceneEvents.h"
#include "game/events/ServiceEvents.h"
#include "game/kitchen/places/TapListener.h"
#include "game/kitchen/places/TapListenerSoundPlayer.h"
#include "game/state/TestGame.h"
#include "ql/core/EventManager.h"
#include "support/Archives.h"
#include "support/CloudPlayer.h"
#include "support/SoundRecorder.h"

// The asset comes first here and the bundle second; the recorder writes them the other way round,
// as (Common, Bell).
static const SoundId bell{"Bell", "Common"};

TEST_CASE("screens play sounds through whoever can play them") {
    const LogRecorder log;
    Engine::World world;
    // The first Take below expects one load and one play, those of the next call, so a request
    // made before there is a player must be dropped and not kept for later.
    SoundHelper::PlaySound(bell);  // nobody yet
    const auto manager = Engine::SceneObject::Create("Sounds")->AddComponent<SoundRecorder>();

    SoundHelper::PlaySound(bell);
    CHECK(manager->Take() == Texts{"load (Common, Bell)", "play (Common, Bell)"});
    SoundHelper::PlaySoundRepeatable(bell, 3, 0.5f);
    CHECK(manager->Take() == Texts{"load (Common, Bell)", "repeat (Common, Bell) 3 0.5"});
    SoundHelper::StopByIdInPool(bell, 1);
    SoundHelper::ChangeMusicVolumeTemporary(0.2f, 3);
    SoundHelper::PauseAll();
    CHECK(manager->Take() == Texts{"stop (Common, Bell) 1", "music 0.2 3", "pause"});

    CHECK(SoundId{"Bell", ""}.ToString() == "none");
    // Case counts in a bundle's name: "common" in lower case is not the common bundle.
    CHECK_FALSE(SoundId{"Bell", "common"}.IsCommon());
}

TEST_CASE("taps and upgrades have their sounds") {
    const LogRecorder log;
    Engine::World world;
    const auto manager = Engine::SceneObject::Create("Sounds")->AddComponent<SoundRecorder>();
    const auto object = Engine::SceneObject::Create("Object");
    object->AddComponent<UpgradesSounds>();
    // The object is off while its parts are added and their fields filled in, so the sound player
    // has its listener and its sound by the time it is switched on.
    object->SetActive(false);
    const auto taps = object->AddComponent<TapListener>();
    const auto player = object->AddComponent<TapListenerSoundPlayer>();
    player->TapListener = taps;
    player->Sound = bell;
    object->SetActive(true);
    world.Step();

    // Four events go out but three sounds are expected, in rising order, so one of these levels
    // must stay silent.
    for (const int level : {-1, 0, 1, 7}) QL::EventManager::Fire(UpgradePurchased{.UpgradeLevel = level});
    CHECK(manager->Take() == Texts{"load (Common, Upgrade_1)", "play (Common, Upgrade_1)",
                                   "load (Common, Upgrade_2)", "play (Common, Upgrade_2)",
                                   "load (Common, Upgrade_3)", "play (Common, Upgrade_3)"});

    const Texts tapped{"load (Common, Bell)", "pool (Common, Bell) False"};
    taps->Tap();
    // PlayDuration is still at its default here, and no stop may follow, even after three seconds.
    world.Run(3);
    CHECK(manager->Take() == tapped);
    player->PlayDuration = 1;
    taps->Tap();
    // Counted from the first tap, the second comes at 0.6 and moves the stop from 1.0 to 1.6.
    // Nothing may be noted up to 1.2, and the one stop falls before 1.8.
    world.Run(0.6);
    taps->Tap();  // the time begins anew
    manager->Take();
    world.Run(0.6);
    CHECK(manager->Take().empty());
    world.Run(0.6);
    CHECK(manager->Take() == Texts{"stop (Common, Bell) 0"});
}

TEST_CASE("animations play their sounds at the times set") {
    const LogRecorder log;
    Engine::World world;
    const auto manager = Engine::SceneObject::Create("Sounds")->AddComponent<SoundRecorder>();
    const auto object = Engine::SceneObject::Create("Object");
    const auto animation = object->AddComponent<SkeletonAnimationWrapper>();
    object->SetActive(false);
    const auto player = object->AddComponent<SkeletonAnimationSoundPlayer>();
    player->Animation = animation;
    player->Sound = bell;
    // These are times since the start of the animation, not gaps between sounds: both sounds at
    // 0.5 are out by 0.55. A time that stands twice plays twice.
    player->PlaySoundSequence = {0.5f, 0.5f, 1};
    object->SetActive(true);
    const auto countAfter = [&](double seconds) {
        world.Run(seconds);
        return manager->Take().size() / 2;  // each is loaded and played
    };

    animation->OnStartAnimation.Fire();
    CHECK(countAfter(0.45) == 0);
    CHECK(countAfter(0.1) == 2);
    // The new round starts at about 0.55. The old round's last sound would be due at 1.0, inside
    // the next 0.48 seconds, while the new round's first is due at 0.5 and so just outside. A
    // count of 0 therefore shows that the old round was dropped; the three that follow are the new
    // round.
    animation->OnStartAnimation.Fire();  // the last sound of the first round is not played
    CHECK(countAfter(0.48) == 0);
    CHECK(countAfter(2) == 3);

    player->PlaySoundSequence.clear();
    // With the list empty, the two sounds expected have to come from the sequence type.
    player->SequenceType = AnimSoundSequenceType::DusterWithoutFirstSound;
    player->PlaySound();
    CHECK(countAfter(2) == 2);

    animation->OnCompleteAnimation.Fire();
    // Once the object is off, a start must play nothing. A subscription left behind would show as
    // a count above 0.
    object->SetActive(false);
    animation->OnStartAnimation.Fire();
    CHECK(countAfter(2) == 0);
}

TEST_CASE("channels are on when the player wants them and is there") {
    TestGame game;
    const auto desk = Engine::SceneObject::Create("Mixer");
    const auto music = Engine::SceneObject::Create("Music", desk)->AddComponent<Engine::AudioMixerGroup>();
    const auto sound = Engine::SceneObject::Create("Sound", desk)->AddComponent<Engine::AudioMixerGroup>();
    music->Volume = -6;
    sound->Volume = -3;
    // Keeps both groups through scene loads, as the test reads them to its end while the settings
    // objects come and go.
    desk->SurviveSceneLoads();
    const auto start = [&] {
        const auto settings = Engine::SceneObject::Create("Settings")->AddComponent<AudioSettings>();
        // The groups are handed over before the step, so the settings know them when the world
        // first runs.
        settings->MusicMixerGroup = music;
        settings->SoundMixerGroup = sound;
        game.World.Step();
        return settings;
    };
    const auto volumes = [&] { return std::pair(music->Volume, sound->Volume); };
    using Volumes = std::pair<float, float>;
    // A reference into the live state, so a change to it is what the settings see. Writing the
    // wish tells nobody, which is why the event is fired by hand after it. The cast throws if the
    // save is of another type.
    auto& wishes = dynamic_cast<SoundControllerState&>(*game.State().SoundController->LocalSave());

    const auto first = start();
    CHECK(volumes() == Volumes{-6, -3});
    wishes.MusicEnabled = false;
    QL::EventManager::Fire(SettingsMusicChanged{false});
    // -80 is the volume of a channel that is off; -6 and -3 are those to come back to.
    CHECK(volumes() == Volumes{-80, -3});
    QL::EventManager::Fire(AppFocusChanged{false});
    CHECK(volumes() == Volumes{-80, -80});
    // With the focus back, sound returns to -3, but music stays off because the player's wish is
    // still no.
    QL::EventManager::Fire(AppFocusChanged{true});
    CHECK(volumes() == Volumes{-80, -3});

    first->Owner().Destroy();
    CHECK_FALSE(AudioSettings::Instance());
    // There is no instance at this moment, so the mute has to be remembered for the settings made
    // next.
    AudioSettings::UpdateVideoAdMute(true);
    // These settings start with both channels off, yet the test ends at -6 and -3. A muted volume
    // must not be taken for the full one.
    const auto second = start();  // while music is off and a video plays
    CHECK(AudioSettings::Instance() == second);
    CHECK(volumes() == Volumes{-80, -80});
    wishes.MusicEnabled = true;
    QL::EventManager::Fire(SettingsMusicChanged{true});
    // The wish alone is not enough: the video still keeps both channels off.
    CHECK(volumes() == Volumes{-80, -80});
    AudioSettings::UpdateVideoAdMute(false);
    CHECK(volumes() == Volumes{-6, -3});
}

TEST_CASE("music that was off is heard again when its player signs out and the switch is on") {
    const SharedCloud cloud;
    CloudPlayer player(3, cloud.Start());
    player.SignIn("Facebook");
    player.TakeReward();
    // Asks for the instance anew at each call, since the one from before the sign-out may be gone
    // after the new start.
    const auto volume = [] { return AudioSettings::Instance()->MusicMixerGroup->Volume; };
    const float full = volume();
    player.Tap("SettingsWindow/Content/Music");
    CHECK(volume() < full);

    player.OpenAccount();
    player.Tap("FacebookOut");
    player.Tap("Yes");
    player.Tap("OK");
    player.WaitForNewStart("Level");
    CHECK(player.State().SoundController->MusicEnabled());
    CHECK(volume() == full);
}

TEST_CASE("clips come out of their bundles") {
    LogRecorder log;
    Engine::World world;
    using Bundle = BundleDownloadManager::Bundle;
    // Holds a promise for each download the loader begins, in order. The loader gets a copy that
    // shares its state, so the test can settle a download later by its index, and the size tells
    // how many were begun.
    std::vector<Engine::Promise<Bundle>> downloads;
    const auto loader =
        std::make_shared<AudioContentLoader>([&](const std::string&) { return downloads.emplace_back(); });
    const auto info = [](const char* asset) {
        return std::make_shared<const SoundInfo>(SoundInfo{.BundleName = "sounds", .AssetName = asset});
    };
    const auto bellInfo = info("bell"), gongInfo = info("gong"), lostInfo = info("lost");
    const auto bundle = std::make_shared<Engine::Bundle>(
        "sounds", Engine::Archive::FromMemory(MakeArchive({{"bell.ogg", "?"}, {"gong.ogg", "?"}})));
    const Engine::ConsoleRecorder console;  // hears that these are no sounds

    SUBCASE("once for all who ask; the others of the bundle wait their turn") {
        // Four requests for three clips of one bundle. The two for the bell share one load, and
        // the gong and the lost clip wait behind it, so one download is begun.
        const auto first = loader->AsyncLoad(bellInfo), second = loader->AsyncLoad(bellInfo),
                   other = loader->AsyncLoad(gongInfo), lost = loader->AsyncLoad(lostInfo);
        world.Step();
        REQUIRE(downloads.size() == 1);
        // The failure hits both bell requests but is logged once, as they share the load. It does
        // not reach those waiting: the gong begins download 1.
        downloads[0].Reject(Runtime::ExceptionPtr::Make<Runtime::Exception>("no network"));
        world.Run(0.1);
        CHECK(first.IsRejected());
        CHECK(second.IsRejected());
        CHECK(log.Take() ==
              Texts{"Exception: WrapperException: Can't load clip: 'bell' from 'sounds' (no network)"});

        REQUIRE(downloads.size() == 2);
        downloads[1].Resolve(bundle);
        world.Run(0.1);
        // The archive holds no real sound, yet the clip is handed out under its name. The bundle
        // from download 1 also answers for the lost clip, which is rejected because the archive
        // has no such entry, without a third download.
        CHECK(other.Value()->Name() == "gong");
        CHECK(downloads.size() == 2);
        CHECK(lost.IsRejected());
        CHECK(log.Take() ==
              Texts{"Exception: WrapperException: AudioContentLoader: Clip lost (sounds) not found"});
    }
    SUBCASE("not out of a download that ends without a bundle") {
        const auto bell = loader->AsyncLoad(bellInfo);
        // A download may succeed and still bring no bundle. That has to end as a clip not found,
        // not as a request that hangs.
        downloads.at(0).Resolve(nullptr);
        world.Run(0.1);
        CHECK(bell.IsRejected());
        CHECK(log.Take() ==
              Texts{"Exception: WrapperException: AudioContentLoader: Clip bell (sounds) not found"});
    }
    SUBCASE("not later than after ten seconds") {
        const auto late = loader->AsyncLoad(bellInfo);
        // The limit lies between the two checks: still open at 9.9 seconds, rejected by 10.1.
        world.Run(9.9);
        CHECK_FALSE(late.IsSettled());
        world.Run(0.2);
        CHECK(late.IsRejected());
        CHECK(log.Take() == Texts{"Exception: WrapperException: Clip loading timed out (clip: 'bell' bundle: "
                                  "'sounds')"});
        // The first download was never settled, but after the timeout it must no longer hold up
        // the bundle: a new request begins a second one at once.
        loader->AsyncLoad(bellInfo);
        CHECK(downloads.size() == 2);
    }
}
