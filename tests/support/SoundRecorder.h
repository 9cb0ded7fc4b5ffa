#pragma once

#include <string>
#include <utility>
#include <vector>

#include "game/basics/ids/SoundId.h"
#include "game/core/sound/ISoundManager.h"
#include "runtime/Text.h"

/// Stands in for whoever plays the game's sounds: put it on any object, and it writes down what it is asked
/// to do, as "play (Common, Window_Open)".
struct SoundRecorder : Rerorod::ISoundManager {
    using SoundId = Rerorod::SoundId;

    void Caching(const SoundId& id) override { Add("load", id); }
    void Play(const SoundId& id) override { Add("play", id); }
    void PlayDelayed(const SoundId& id, float delay) override { Add("delay", id, delay); }
    void PlayRepeatable(const SoundId& id, int count, float time) override { Add("repeat", id, count, time); }
    void PlayWithPitch(const SoundId& id, float time) override { Add("pitch", id, time); }
    void PlayBySoundIdInPool(const SoundId& id, bool loop) override { Add("pool", id, loop); }
    void StopAllEmittersBySoundIdInPool(const SoundId& id, float time) override { Add("stop", id, time); }
    void ChangeMusicVolume(float volume) override { Add("music", volume); }
    void ChangeMusicVolumeTemporary(float volume, float time) override { Add("music", volume, time); }
    void Pause() override { Add("pause"); }
    void UnPause() override { Add("go on"); }

    /// Since the last time.
    std::vector<std::string> Take() { return std::exchange(Calls, {}); }
    std::vector<std::string> Calls;

private:
    template <class... Args>
    void Add(const char* operation, const Args&... args) {
        Calls.push_back(Runtime::Join(" ", {operation, Runtime::ToText(args)...}));
    }
};
