#include <doctest/doctest.h>

#include "engine/objects/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "game/common_ui/SkeletonAnimationWrapper.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "support/LogRecorder.h"

using namespace Rerorod;
using Engine::Ref;
using Engine::SceneObject;

namespace {

struct Cook {
    Cook() {
        Graphic->Data = Engine::SkeletonData::Parse(R"(
            <skeleton>
                <bone name="body"/>
                <part name="body" bone="body" sprite="body"/>
                <skin name="golden"><part name="body" sprite="gold"/></skin>
                <animation name="wave" length="1"/>
                <animation name="jump" length="0.5"/>
            </skeleton>)",
                                                    &Engine::Sprite::Substitute);
        const auto listen = [&](QL::EventBus<>& bus, const char* name) {
            bus.Subscribe(this, {this, name, [this, name] { Heard += name; }});
        };
        listen(Wrapper->OnStartAnimation, "start ");
        listen(Wrapper->OnCompleteAnimation, "end ");
    }
    std::string After(double seconds) {
        World.Run(seconds, 0.05);
        return std::exchange(Heard, {});
    }

    Engine::World World;
    Ref<SceneObject> Object = SceneObject::Create("Cook");
    Ref<Engine::SkeletonRenderer> Graphic = Object->AddComponent<Engine::SkeletonRenderer>();
    Ref<SkeletonAnimationWrapper> Wrapper = Object->AddComponent<SkeletonAnimationWrapper>();
    std::string Heard;
};

}  // namespace

TEST_CASE("each animation says once when it begins and when it is through") {
    Cook cook;
    cook.Wrapper->Initialize(true);
    cook.Wrapper->PlayFirstAnimation(true);
    CHECK(cook.Wrapper->Animation()->Skeleton().Current()->Name() == "wave");
    CHECK(cook.After(0.9) == "start ");
    CHECK(cook.After(3) == "end ");  // of a loop, the first round only

    cook.Wrapper->PlayAnimation("");
    CHECK(cook.After(0.1) == "");
    cook.Wrapper->SetupAnimation("jump");
    cook.Wrapper->AddAnimation("wave", false, 0, 0.5f);
    CHECK(cook.After(0.6) == "end ");
    cook.Wrapper->RewindToStartFrame();
    CHECK(cook.Wrapper->GetCurrentTime() == 0);
    cook.Wrapper->RewindToEndFrame();
    CHECK(cook.Wrapper->GetCurrentTime() == 0.5f);
    CHECK(cook.After(0.1) == "end ");
}

TEST_CASE("a pause keeps the speed") {
    Cook cook;
    cook.Wrapper->SetupTimeScale(0.5f);
    cook.Wrapper->SetupAnimation("wave");
    cook.Wrapper->SetupPause(true);
    cook.Wrapper->SetupPause(true);
    CHECK(cook.After(1) == "");
    CHECK(cook.Wrapper->GetCurrentTime() == 0);
    cook.Wrapper->SetupPause(false);
    CHECK(cook.Graphic->TimeScale == 0.5f);
    CHECK(cook.After(1) == "start ");  // nobody has seen it begin before

    cook.Wrapper->SetupPause(true);
    cook.Wrapper->SetupTimeScale(2);
    CHECK(cook.Graphic->TimeScale == 2);
    cook.Wrapper->SetupPause(false);
    CHECK(cook.Graphic->TimeScale == 2);
}

TEST_CASE("skins, data and tracks") {
    Cook cook;
    LogRecorder log;
    SkeletonAnimationWrapper& wrapper = *cook.Wrapper;
    wrapper.Initialize(true);
    wrapper.SetupSkin("golden");
    CHECK(cook.Graphic->Skeleton().SkinName() == "golden");
    CHECK(log.Take().empty());
    wrapper.SetupSkin("silver");
    CHECK(cook.Graphic->Skeleton().SkinName() == "golden");
    CHECK(log.Take() == Texts{"Error: There is no skin silver"});

    CHECK(wrapper.GetMaxTime() == -1);
    wrapper.SetupAnimation("wave");
    wrapper.RewindToTime(7);
    CHECK(wrapper.GetCurrentTime() == 1);
    wrapper.SetupSkeletonData(cook.Graphic->Data);
    CHECK(wrapper.GetCurrentTime() == 1);
    wrapper.SetupSkeletonData(nullptr);
    CHECK(wrapper.GetCurrentTime() == -1);

    cook.Graphic->Destroy();
    CHECK(wrapper.GetCurrentTime() == -1);
    CHECK(log.Take() == Texts{"Error: AnimationState is null"});
}

TEST_CASE("an animation may stand for a picture, or still while nobody sees it") {
    Cook cook;
    cook.Wrapper->SetupAnimation("wave", true);
    cook.Wrapper->EnablePrecisePauseAtTime = true;
    cook.After(2);
    CHECK(cook.Wrapper->GetCurrentTime() == 0.5f);

    const auto camera = SceneObject::Create("Camera")->AddComponent<Engine::Camera>();
    cook.Object->Transform.SetSize({4, 4});
    cook.Wrapper->DisableWhenOffscreen = true;
    const auto isEnabledAt = [&](float x) {
        cook.Object->Transform.SetPosition({x, 0});
        cook.World.Step();
        return cook.Graphic->IsEnabled();
    };
    CHECK(isEnabledAt(0));
    CHECK_FALSE(isEnabledAt(20));
    CHECK(isEnabledAt(camera->WorldRect().XMax() + 1.9f));
    cook.Graphic->SetEnabled(false);  // by somebody else
    CHECK_FALSE(isEnabledAt(0));
}

TEST_CASE("a wrapper without a skeleton starts nothing") {
    LogRecorder log;
    Cook cook;
    cook.Graphic->Destroy();
    cook.Wrapper->PlayAnimation("wave");
    CHECK(cook.After(0.1) == "");
    CHECK(log.Take() == Texts{"Error: AnimationState is null"});
}

TEST_CASE("a skeleton among widgets sorts its canvas, and may stay while they fade") {
    Engine::World world;
    const auto panel = SceneObject::Create("Panel");
    const auto canvas = panel->AddComponent<Engine::Canvas>();
    panel->AddComponent<Engine::CanvasGroup>()->Alpha = 0.5f;
    panel->SetActive(false);
    const auto wrapper = AddComponentToChild<SkeletonGraphicsWrapper>("Cook", panel);
    wrapper->IgnoreParentCanvasGroupAlpha = true;
    panel->SetActive(true);
    CHECK(Engine::CanvasGroup::Of(wrapper->Owner()).Alpha == 1);
    wrapper->SetupSortingLayer("UI", 7);
    CHECK(canvas->SortingOrder == 7);
}

TEST_CASE("a skeleton says how long it blends one animation into the next") {
    Engine::World world;
    const Ref<SceneObject> object = SceneObject::Create("Cook");
    const auto wrapper = object->AddComponent<SkeletonGraphicsWrapper>();
    CHECK(wrapper->DefaultMixDuration() == 0);
    object->AddComponent<Engine::SkeletonGraphic>()->Data =
        Engine::SkeletonData::Parse(R"(<skeleton mix="0.25"/>)", &Engine::Sprite::Substitute);
    CHECK(wrapper->DefaultMixDuration() == 0.25f);
}
