#pragma once

#include "engine/xml/XmlDocument.h"
#include "runtime/Format.h"

namespace Engine {

/// A template or style file that cannot be used: "Windows/Shop.xml:12: Image has no member 'Colour'; did you
/// mean 'Color'?"
struct TemplateException : Runtime::Exception {
    TemplateException(const std::string& file, int line, const std::string& problem)
        : Exception(Runtime::Format("{0}:{1}: {2}", file, line, problem)) {}
};

/// The document in the text of a template or style file.
XmlDocument ParseTemplate(std::string_view text, const std::string& file);

/// Runs the action; what it throws comes out with the node's place in the file.
template <class Action>
decltype(auto) Locate(const std::string& file, const XmlNode& node, const Action& action) {
    try {
        return action();
    } catch (const TemplateException&) {
        throw;
    } catch (const std::exception& e) {
        throw TemplateException(file, node.Line(), e.what());
    }
}

}  // namespace Engine
