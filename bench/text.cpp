#include <benchmark/benchmark.h>

#include "Limits.h"
#include "engine/files/Files.h"
#include "engine/text/Font.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/TextLayout.h"

using namespace Engine;

namespace {

std::shared_ptr<Font> OpenFont() {
    return std::make_shared<Font>(Files::ReadBytes("content/app/fonts/OrvantaRound-Bold.ttf"),
                                  std::make_shared<GlyphAtlas>());
}

/// A letter that a text needs for the first time.
void TextNewLetter(benchmark::State& state) {
    const auto font = OpenFont();
    char32_t letter = 0xC0;
    for (auto _ : state) benchmark::DoNotOptimize(&font->Get(letter++));
}
BENCHMARK(TextNewLetter)->Iterations(200);
const Limit newLetter("TextNewLetter", 1);

/// What a counter or a window's message costs when its text changes.
void TextLayOut(benchmark::State& state, const char* text, bool autoSize) {
    TextStyle style;
    style.Font = OpenFont();
    style.AutoSize = autoSize;
    for (auto _ : state) benchmark::DoNotOptimize(TextLayout(text, style, {0, 0, 900, 200}));
}
constexpr const char* Message =
    "Collect <b>5 stars</b> to unlock the <color=#C83C28>kitchen</color> and get a gift from the chef. "
    "Come back tomorrow for more phrases, and do not forget to feed the cat!";
BENCHMARK_CAPTURE(TextLayOut, counter, "1 250", false);
BENCHMARK_CAPTURE(TextLayOut, message, Message, false);
BENCHMARK_CAPTURE(TextLayOut, messageAutoSize, Message, true);
const Limit message("TextLayOut/messageAutoSize", 0.3);

}  // namespace
