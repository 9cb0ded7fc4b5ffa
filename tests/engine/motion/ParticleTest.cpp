/*
 * Follows an effect of two nested particle systems through its whole life by counting particles.
 * The outer one ends by itself and the inner one loops, yet the effect is done only when both have
 * run out.
 */
#include <doctest/doctest.h>

#include "engine/motion/ParticleSystem.h"
#include "engine/objects/World.h"

using namespace Engine;

TEST_CASE("particles come at their rate, fade after the stop and report the end of the whole effect") {
    World world;
    const Ref<SceneObject> object = SceneObject::Create("sparks");
    // The object sleeps while it is set up, because activating it starts the effect and fires the
    // burst at once.
    object->SetActive(false);
    const Ref<ParticleSystem> sparks = object->AddComponent<ParticleSystem>();
    const Ref<ParticleSystem> smoke = SceneObject::Create("smoke", object)->AddComponent<ParticleSystem>();
    int done = 0;
    sparks->Rate = 10;
    sparks->Burst = 3;
    sparks->Lifetime = {1, 1};
    sparks->DeactivateWhenDone = true;
    sparks->OnDone = [&] { ++done; };
    smoke->Rate = 4;
    smoke->IsLooping = true;
    smoke->Lifetime = {2, 2};

    object->SetActive(true);
    CHECK(sparks->Count() == 3);
    world.Run(0.5, 0.1);
    CHECK(sparks->Count() == 8);
    CHECK(smoke->Count() == 2);
    world.Run(0.6, 0.1);
    CHECK_FALSE(sparks->IsPlaying());
    CHECK(sparks->Count() == 9);  // the burst is gone, and the first of the others
    world.Run(2, 0.1);
    CHECK(sparks->Count() == 0);
    // A looping system levels off at rate times lifetime, here 4 * 2 = 8.
    CHECK(smoke->Count() == 8);
    CHECK(sparks->IsAlive());

    // Stopping the outer system also stops the looping one inside it. Smoke already in the air
    // lives out its 2 seconds, so the end is reported between 1.9 and 2.2 seconds later.
    sparks->Stop();
    CHECK(sparks->IsAlive());
    world.Run(1.9, 0.1);
    CHECK(done == 0);
    world.Run(0.3, 0.1);
    CHECK(done == 1);
    CHECK_FALSE(object->IsActive());

    object->SetActive(true);
    CHECK(sparks->Count() == 3);
    sparks->Clear();
    CHECK(sparks->Count() == 0);
}
