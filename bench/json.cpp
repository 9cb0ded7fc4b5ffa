#include <benchmark/benchmark.h>

#include <nlohmann/json.hpp>

#include "Limits.h"
#include "ql/docs/TimeDelta.h"
#include "ql/json/ObjectJsonSerializer.h"

namespace {

struct Level {
    std::string Name;
    int32_t Tries = 0;
    float Share = 0;
    bool IsOpen = false;
    Runtime::DateTime Finished;
    std::vector<int32_t> Scores;
};

struct Progress {
    Runtime::OrderedMap<std::string, Level> Levels;
};

/// A save of one megabyte.
const Progress& Save() {
    static const Progress progress = [] {
        Progress filled;
        for (int i = 0; i < 7'000; ++i) {
            const std::string name = "Level " + std::to_string(i);
            filled.Levels.Add(name, {name,
                                     i,
                                     i / 7.f,
                                     i % 2 == 0,
                                     Runtime::DateTime(2024, 1, 1).AddHours(i),
                                     {i, i + 1, i + 2, i + 3}});
        }
        return filled;
    }();
    return progress;
}

const QL::ObjectJsonSerializer& Serializer() {
    static const QL::ObjectJsonSerializer serializer;
    return serializer;
}

const std::string& SaveText() {
    static const std::string text = Serializer().ToJson(Save());
    return text;
}

void JsonWriteSave(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(Serializer().ToJson(Save()));
    state.SetBytesProcessed(static_cast<int64_t>(state.iterations() * SaveText().size()));
}
BENCHMARK(JsonWriteSave)->Unit(benchmark::kMillisecond);

void JsonReadSave(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(Serializer().ToObject<Progress>(SaveText()));
    state.SetBytesProcessed(static_cast<int64_t>(state.iterations() * SaveText().size()));
}
BENCHMARK(JsonReadSave)->Unit(benchmark::kMillisecond);

/// The same text and the library's own tree, without any class.
void JsonWriteLibraryTree(benchmark::State& state) {
    const auto tree = nlohmann::ordered_json::parse(SaveText());
    for (auto _ : state) benchmark::DoNotOptimize(tree.dump());
}
BENCHMARK(JsonWriteLibraryTree)->Unit(benchmark::kMillisecond);

void JsonReadLibraryTree(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(nlohmann::json::parse(SaveText()));
}
BENCHMARK(JsonReadLibraryTree)->Unit(benchmark::kMillisecond);

const Limit writing("JsonWriteSave", 3, "JsonWriteLibraryTree");
const Limit reading("JsonReadSave", 3, "JsonReadLibraryTree");

}  // namespace

DESCRIBE(Level, "Bench.Level") {
    type.member("Name", &Level::Name);
    type.member("Tries", &Level::Tries);
    type.member("Share", &Level::Share);
    type.member("IsOpen", &Level::IsOpen);
    type.member("Finished", &Level::Finished);
    type.member("Scores", &Level::Scores);
}
DESCRIBE(Progress, "Bench.Progress") {
    type.member("Levels", &Progress::Levels);
}
