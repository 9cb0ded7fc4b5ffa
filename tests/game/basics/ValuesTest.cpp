/*
 * Checks small value types and formatters at their edges: rounding, limits, unreadable text and
 * default settings. None of the cases needs an engine world.
 */
#include <doctest/doctest.h>

#include <cmath>

#include "game/basics/PriceInfo.h"
#include "game/basics/ids/StringModel.h"
#include "game/basics/motion/AnimationFrames.h"
#include "game/basics/text/BigNumberParser.h"
#include "game/basics/text/FileSizeFormatter.h"
#include "game/core/environment/NetUtils.h"
#include "runtime/Format.h"

using namespace Rerorod;

TEST_CASE("big numbers are shortened") {
    // Shortening starts at 1000 and also needs the number to reach MinNumber, so 5000 stays whole
    // under a minimum of 10000. The unit is chosen before rounding: 999999 becomes 999.999
    // thousand and is shown as 1000K, not 1M. Negative numbers and a full billion are written out.
    const struct {
        int32_t Number, MinNumber;
        const char* Text;
    } cases[] = {
        {0, 0, "0"},
        {-5000, 0, "-5000"},
        {999, 0, "999"},
        {1000, 0, "1K"},
        {1250, 0, "1.2K"},  // halves go to the even digit
        {12345, 0, "12.3K"},
        {999'999, 0, "1000K"},
        {2'500'000, 0, "2.5M"},
        {5000, 10'000, "5000"},
        {1'000'000'000, 0, "1000000000"},
    };
    for (const auto& [number, minNumber, text] : cases)
        CHECK(BigNumberParser::ToBigNumberString(number, minNumber) == text);
}

TEST_CASE("prices and sizes") {
    // 3 << 19 is 1572864, one and a half times 1048576.
    CHECK(NetUtils::BytesToMegabytes(3 << 19) == 1.5f);
    const struct {
        const char* Text;
        bool IsPrice;
        int32_t Points;
    } cases[] = {
        {"150", true, 150}, {",150,", true, 150}, {"1,2", false, 0}, {"abc", false, 0}, {"", false, 0}};
    for (const auto& [text, isPrice, points] : cases) {
        CAPTURE(text);
        // Starting from 7 shows that a failed parse sets the points to 0 and does not leave the
        // old value.
        PriceInfo price{7};
        CHECK(PriceInfo::TryParse(text, price) == isPrice);
        CHECK(price.ImprovementPoints == points);
    }

    using Size = FileSizeFormatter;
    CHECK(Size::ToMegabytes(1'572'864) == 1.5);
    CHECK(Size::FromKilobytes(2) == 2048);
    CHECK(Size::ToGigabytes(Size::FromTerabytes(1)) == 1024);
    CHECK(Size::ToKilobytes(Size::FromGigabytes(1)) == 1024 * 1024);
    CHECK(Size::ToTerabytes(std::pow(1024, 4)) == 1);
    CHECK(Runtime::ToText(Size::Kinds::Megabytes) == "Megabytes");  // part of text ids
}

TEST_CASE("models and frames as designers set them") {
    struct Dish : StringModel {
    } dish;
    CHECK(StringModel::IsNullOrEmpty(nullptr));
    CHECK(StringModel::IsNullOrEmpty(&dish));
    dish.Name = "none";
    // "none" is an ordinary name and not a sign for an empty model.
    CHECK_FALSE(dish.IsEmpty());
    CHECK(dish == "none");

    FloatAnimationFrames frames;
    frames.StartFrame = 15;
    frames.EndFrame = 45;
    // Rates that are zero, negative or not a number are ignored. The default of 30 stays: 15 / 30
    // gives the delay of 0.5 and (45 - 15) / 30 the duration of 1.
    for (const float wrong : {0.0f, -1.0f, std::nanf("")}) frames.SetFps(wrong);
    CHECK(frames.StartDelay() == 0.5f);
    CHECK(frames.Duration() == 1);
}
