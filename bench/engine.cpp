#include <benchmark/benchmark.h>

#include <coroutine>

#include "Limits.h"
#include "engine/objects/World.h"
#include "engine/tasks/Waits.h"

using namespace Engine;

namespace {

struct Idle : Component {
    void OnFrame() override {}
};

void VirtualCalls2000(benchmark::State& state) {
    World world;
    std::vector<Component*> components;
    for (int i = 0; i < 2000; ++i)
        components.push_back(SceneObject::Create("object")->AddComponent<Idle>().Get());
    for (auto _ : state) {
        for (Component* component : components) component->OnFrame();
    }
}
BENCHMARK(VirtualCalls2000);

void FrameOf2000Objects(benchmark::State& state) {
    World world;
    for (int i = 0; i < 2000; ++i) SceneObject::Create("object")->AddComponent<Idle>();
    for (auto _ : state) world.Step();
}
BENCHMARK(FrameOf2000Objects);
const Limit frame("FrameOf2000Objects", 5, "VirtualCalls2000");

struct Bare {
    struct promise_type {
        Bare get_return_object() { return {std::coroutine_handle<promise_type>::from_promise(*this)}; }
        std::suspend_never initial_suspend() const { return {}; }
        std::suspend_always final_suspend() const noexcept { return {}; }
        void return_void() const {}
        void unhandled_exception() const {}
    };
    std::coroutine_handle<promise_type> Handle;
};

void BareResumes10000(benchmark::State& state) {
    const auto loop = []() -> Bare {
        while (true) co_await std::suspend_always();
    };
    std::vector<Bare> coroutines;
    for (int i = 0; i < 10000; ++i) coroutines.push_back(loop());
    for (auto _ : state) {
        for (const Bare& coroutine : coroutines) coroutine.Handle.resume();
    }
    for (const Bare& coroutine : coroutines) coroutine.Handle.destroy();
}
BENCHMARK(BareResumes10000);

void Resume10000Tasks(benchmark::State& state) {
    World world;
    const auto loop = []() -> Task<> {
        while (true) co_await NextFrame();
    };
    for (int i = 0; i < 10000; ++i) loop().Forget();
    for (auto _ : state) world.Step();
}
BENCHMARK(Resume10000Tasks);
const Limit tasks("Resume10000Tasks", 4, "BareResumes10000");

}  // namespace
