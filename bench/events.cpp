#include <benchmark/benchmark.h>

#include "Limits.h"
#include "engine/objects/World.h"
#include "ql/core/EventManager.h"

namespace {

struct Told {
    int Number = 1;
};

struct Listener : Engine::Component {
    virtual void OnTold(const Told& told) = 0;
};
template <int Kind>
struct Adder final : Listener {
    void OnTold(const Told& told) override { Sum += told.Number + Kind; }
    int64_t Sum = 0;
};

std::vector<Engine::Ref<Listener>> MakeListeners() {
    std::vector<Engine::Ref<Listener>> listeners;
    for (int i = 0; i < 50; ++i) {
        const auto object = Engine::SceneObject::Create("listener");
        listeners.push_back(object->AddComponent<Adder<1>>());
        listeners.push_back(object->AddComponent<Adder<2>>());
    }
    return listeners;
}

void VirtualCalls100(benchmark::State& state) {
    Engine::World world;
    std::vector<Listener*> listeners;
    for (const auto& listener : MakeListeners()) listeners.push_back(listener.Get());
    const Told told;
    for (auto _ : state) {
        for (Listener* listener : listeners) listener->OnTold(told);
    }
}
BENCHMARK(VirtualCalls100);

void FireEventTo100(benchmark::State& state) {
    Engine::World world;
    for (const auto& listener : MakeListeners())
        QL::EventManager::Subscribe<Told>(listener, {listener.Get(), &Listener::OnTold});
    for (auto _ : state) QL::EventManager::Fire(Told());
}
BENCHMARK(FireEventTo100);
const Limit events("FireEventTo100", 5, "VirtualCalls100");

}  // namespace
