#pragma once

#include <string_view>

namespace Engine {
class XmlDocument;
}

namespace QL {

/// Looks at what is about to be saved, and logs what will not load again. It stops nothing: the fault is the
/// caller's, and the text may still be of use. The context names the document.
struct XmlGuard {
    static void ValidateXmlDocument(const Engine::XmlDocument& xmlDoc, std::string_view context);
    static void ValidateOuterXml(std::string_view outerXml, std::string_view context);
    static void ValidateBase64String(std::string_view base64String, std::string_view context);
};

}  // namespace QL
