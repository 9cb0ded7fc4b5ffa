#pragma once

#include <utility>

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

/// The place in a template or style file that is being read, for those who write about it to the console.
class TemplatePlace {
public:
    TemplatePlace(const std::string& file, const XmlNode& node) : _file(file), _node(node) {}
    TemplatePlace(const TemplatePlace&) = delete;
    ~TemplatePlace() { _current = _outer; }

    /// "Windows/Shop.xml:12: ", or nothing while no file is read.
    static std::string Prefix() {
        return _current ? Runtime::Format("{0}:{1}: ", _current->_file, _current->_node.Line()) : "";
    }

private:
    static inline const TemplatePlace* _current = nullptr;
    const TemplatePlace* const _outer = std::exchange(_current, this);
    const std::string& _file;
    const XmlNode& _node;
};

/// Runs the action; what it throws comes out with the node's place in the file.
template <class Action>
decltype(auto) Locate(const std::string& file, const XmlNode& node, const Action& action) {
    const TemplatePlace place(file, node);
    try {
        return action();
    } catch (const TemplateException&) {
        throw;
    } catch (const std::exception& e) {
        throw TemplateException(file, node.Line(), e.what());
    }
}

}  // namespace Engine
