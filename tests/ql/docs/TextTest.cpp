#include <doctest/doctest.h>

#include "ql/docs/EncodingUtils.h"
#include "ql/docs/FileUtils.h"
#include "ql/docs/StringComparator.h"
#include "ql/docs/StringFormatter.h"
#include "ql/docs/StringSanitizer.h"
#include "support/LogRecorder.h"

using namespace QL;

TEST_CASE("excerpts say which part of a text they show") {
    LogRecorder log;
    const struct {
        std::string Excerpt, Expected;
    } cases[] = {
        {StringFormatter::GetSpan("0123456789", 2, 20), "[2-9]: '...23456789'"},
        {StringFormatter::GetSpan("0123456789", -5, 3), "[0-3]: '0123...'"},
        {StringFormatter::GetSpan("Жираф и кот", 1, 2), "[1-2]: '...ир...'"},
        {StringFormatter::GetPartAtStart(std::string(101, 'x'), 100),
         "[0-100]: '" + std::string(101, 'x') + "'"},
        {StringFormatter::GetPartAround("a\tb\\c\n", 2, 3), "[0-5]: 'a\\tb\\\\c\\n'"},
    };
    for (const auto& [excerpt, expected] : cases) CHECK(excerpt == expected);
    CHECK(log.Take().empty());
    CHECK(StringFormatter::GetSpan("abc", 9, 20) == "internal_error");
    CHECK(log.Take().size() == 1);
}

TEST_CASE("a sanitized text has only characters that documents can hold") {
    LogRecorder log;
    CHECK(StringSanitizer::Sanitize("a\x01"
                                    "b",
                                    "name") == "ab");
    CHECK(log.Take() == Texts{"Error: Invalid char with code point 1 at pos 1 found (name)."});
    CHECK(StringSanitizer::Sanitize("Ёж 🦔\t\n", "name") == "Ёж 🦔\t\n");
    CHECK(log.Take().empty());
    CHECK(StringSanitizer::Sanitize("\uFFFDx\uFFFD", "name") == "\uFFFDx\uFFFD");
    CHECK(StripQuotes("'a\"b'") == "ab");
    const std::string halfPair = "x\xED\xA0\xBD";
    CHECK(StringSanitizer::Sanitize(halfPair, "name") == "x");
    CHECK_FALSE(log.Take().empty());
}

TEST_CASE("half a character passes only beside its other half") {
    LogRecorder log;
    const std::u16string pair = u"🦔";
    CHECK(StringSanitizer::CheckHighSurrogate(pair[0], 0, pair[1], "name"));
    CHECK(StringSanitizer::CheckLowSurrogate(pair[1], 1, pair[0], "name"));
    CHECK_FALSE(StringSanitizer::CheckHighSurrogate(pair[0], 4, 0, "name"));
    CHECK_FALSE(StringSanitizer::CheckLowSurrogate(pair[1], 5, pair[1], "name"));
    CHECK(log.Take() ==
          Texts{"Error: Invalid char with code point D83E at pos 4 found: missing surrogate tail (name)!",
                "Error: Invalid char with code point DD94 at pos 5 found: missing surrogate head (name)!"});
}

TEST_CASE("a comparison tells the first difference") {
    const Engine::ConsoleRecorder console;
    using Text = std::optional<std::string>;
    const struct {
        Text Expected, Actual;
        bool IgnoreCase;
        std::string Message;  // its start; empty for equal texts
    } cases[] = {
        {"ABC", "abc", true, ""},
        {Text(), Text(), false, ""},
        {"ABC", "abc", false, "at position 0 expected char is 'A', but got 'a' (expected [0-2]: 'ABC'"},
        {"ab", "abc", false, "expected value length is 2, but actual length is 3"},
        {"", Text(), false, "expected value is not null, but actual value is null"},
    };
    for (const auto& [expected, actual, ignoreCase, message] : cases) {
        const StringComparator::Result result = StringComparator::Compare(expected, actual, ignoreCase);
        CHECK(result.Equal == message.empty());
        CHECK(result.Message.substr(0, message.size()) == message);
    }
    CHECK(console.Lines.size() == 3);
}

TEST_CASE("Base64 takes every text there and back") {
    const struct {
        std::string Text, Base64;
    } cases[] = {{"", ""}, {"A", "QQ=="}, {"AB", "QUI="}, {"ABC", "QUJD"}, {"Ж?>", "0JY/Pg=="}};
    for (const auto& [text, base64] : cases) {
        CHECK(EncodingUtils::StringToBase64(text) == base64);
        CHECK(EncodingUtils::SafeDecodeStringFromBase64(base64, "?") == text);
    }
    CHECK(EncodingUtils::SafeDecodeStringFromBase64(" QU\r\nJD ", "?") == "ABC");
    for (const char* broken : {"QUJ", "QU=D", "Q===", "====", "<a/>", "QUJD=", "Жук!"}) {
        CAPTURE(broken);
        CHECK(EncodingUtils::SafeDecodeStringFromBase64(broken, "?") == "?");
    }

    const std::pair<const char*, int64_t> positions[] = {
        {"", 0}, {"QUJD", -1}, {"QU=D", 2}, {"QUI=", -1}, {"==", 0}};
    for (const auto& [base64, position] : positions)
        CHECK(EncodingUtils::GetInvalidBase64CharIndex(base64) == position);
}

TEST_CASE("checksums are those of the files that players have") {
    CHECK(HashUtils::Crc32String("") == 0);
    CHECK(HashUtils::Crc32String("a") == 0x7B6C4331);
    CHECK(HashUtils::Crc32String("abc") == 515302078);
}

TEST_CASE("sizes are written in the largest fitting unit") {
    const std::pair<uint64_t, const char*> cases[] = {
        {1023, "1023 B"}, {1024, "1 KB"}, {1536, "1.5 KB"}, {1'048'575, "1 MB"}, {5ull << 40, "5120 GB"}};
    for (const auto& [size, text] : cases) CHECK(FileUtils::FormatSize(size, 2) == text);
    CHECK(FileUtils::ConvertToMb(1'572'864, 1) == 1.5);
    CHECK(FileUtils::ConvertToMb(-1'572'864, 1) == -1.5);
    CHECK(FileUtils::ConvertToMbStrict(1'572'864) == 1);
    CHECK(FileUtils::GetBytesFromMb(21) == 22'020'096);
}
