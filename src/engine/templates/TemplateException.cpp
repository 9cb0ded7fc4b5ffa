/*
 * Parses template text and adds the file's name to a parse error, which knows only its line.
 */
#include "engine/templates/TemplateException.h"

namespace Engine {

XmlDocument ParseTemplate(std::string_view text, const std::string& file) {
    try {
        return XmlDocument::Parse(text);
    } catch (const XmlException& e) {
        throw TemplateException(file, e.Line, e.Message());
    }
}

}  // namespace Engine
