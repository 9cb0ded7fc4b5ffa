/*
 * Prepares text for logs: it shortens personal ids, drops URL queries, and splits long text into
 * numbered entries. These are sent only after the whole text is split, as each header names the
 * total.
 */
#include "libs/ad_network/LogUtility.h"

#include "ql/core/PlatformDetector.h"
#include "runtime/Text.h"

namespace Quenlor::Ostrel {

std::string Shortened(std::string_view personal) {
    if (personal.empty()) return {};
    // For ASCII text at most half is shown: 6 letters give 3 and the dots, a 36-character id gives
    // 4, a single letter only the dots.
    return Runtime::Utf16Substring(personal, 0, std::min<size_t>(4, personal.size() / 2)) + "...";
}

std::string WithoutQuery(std::string_view url) {
    return std::string(url.substr(0, url.find('?')));
}

void LogUtility::LogWithoutTruncation(const AdCommonSettings& common, QL::LogType type,
                                      std::string_view header, std::string_view text) {
    constexpr size_t maxLines = 390;
    const size_t maxLength = QL::PlatformDetector::GetPlatform() == Engine::Platform::Android ? 800 : 15000;

    std::vector<std::vector<std::string>> chunks;
    size_t length = 0;
    for (std::string& line : Runtime::Split(text, "\n")) {
        const size_t lineLength = Runtime::Utf16Length(line);
        if (lineLength > maxLength) break;
        // Line breaks are not counted. On Android, lines of 500 and 400 make two chunks, as 900
        // exceeds 800.
        if (chunks.empty() || chunks.back().size() == maxLines || length + lineLength > maxLength) {
            chunks.emplace_back();
            length = 0;
        }
        chunks.back().push_back(std::move(line));
        length += lineLength;
    }
    for (size_t i = 0; i < chunks.size(); ++i)
        common.LogFormatCallback(type, "{0} ({1}/{2}):\n{3}", header, i + 1, chunks.size(),
                                 Runtime::Join("\n", chunks[i]));
}

}  // namespace Quenlor::Ostrel
