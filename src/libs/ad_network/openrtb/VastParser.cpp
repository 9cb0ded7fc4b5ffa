/*
 * Gets the address of the one media file out of a VAST text. It walks down in two steps, first to
 * the single Creative and then to the single MediaFile in it, and checks that the file's text
 * looks like an absolute address. Each way to fail is logged and ends in an empty optional.
 */
#include "libs/ad_network/openrtb/VastParser.h"

#include <algorithm>

#include "engine/xml/XmlDocument.h"
#include "runtime/Text.h"

namespace Quenlor::Ostrel {

/// A scheme, "://", and then only characters that an address may have.
static bool IsAbsoluteUri(std::string_view text) {
    const auto consistsOf = [](std::string_view part, std::string_view signs) {
        // An empty part fails, so both a scheme and a rest are needed. The character is taken as
        // unsigned because std::isalnum is undefined for negative values.
        return !part.empty() && std::ranges::all_of(part, [&](unsigned char character) {
            return std::isalnum(character) || signs.find(static_cast<char>(character)) != signs.npos;
        });
    };
    // The first "://" divides the text: after the scheme "https" it is found at 5, and the rest
    // starts at 8. Only the characters of the rest are checked, not its structure.
    const size_t schemeEnd = text.find("://");
    return schemeEnd != text.npos && consistsOf(text.substr(0, schemeEnd), "+-.") &&
           consistsOf(text.substr(schemeEnd + 3), "-._~:/?#[]@!$&'()*+,;=%");
}

std::optional<VastVideoData> VastParser::TryParse(const NetworkContext& context, const std::string& text) {
    const QL::PrefixedLog log(context.Common.LogCallback, "Quenlor.VastParser");
    // No match and several matches are the same error; the empty node returned then tests as
    // false.
    const auto selectOnly = [&](const Engine::XmlNode& parent, const char* path, const char* name) {
        const std::vector<Engine::XmlNode> nodes = parent.SelectAll(std::string(path) + name);
        if (nodes.size() == 1) return nodes.front();
        log.Error("TryParse: invalid {0} nodes count = {1} (only 1 is supported)", name, nodes.size());
        return Engine::XmlNode();
    };
    try {
        const Engine::XmlNode creative =
            selectOnly(Engine::XmlDocument::Parse(text), "VAST/Ad/InLine/Creatives/", "Creative");
        // A missing creative is passed on as it is, so that one fault does not log a second error
        // for MediaFile.
        const Engine::XmlNode file =
            creative ? selectOnly(creative, "Linear/MediaFiles/", "MediaFile") : creative;
        if (!file) return {};
        // Line breaks or spaces around the address would fail IsAbsoluteUri, which allows no white
        // space, so they are cut off first.
        const std::string url(Runtime::Trim(file.Value()));
        log.Info("TryParse: MediaFile node found (inner text = {0})", url);
        if (IsAbsoluteUri(url)) return VastVideoData{url};
        log.Info("TryParse: invalid URL in MediaFile inner text = {0}", url);
    } catch (...) {
        log.Error("TryParse: unexpected error on VAST content = {0}, exception = {1}", text,
                  context.ReportCaught());
    }
    return {};
}

}  // namespace Quenlor::Ostrel
