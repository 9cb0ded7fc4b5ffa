#include "engine/xml/XmlTree.h"

#include "runtime/Exception.h"
#include "runtime/Text.h"

namespace Engine {

XmlTree::XmlTree(xmlDoc* document) : Document(document) {
    // All text is UTF-8 in memory; without this the writer would escape every letter beyond ASCII.
    xmlFree(const_cast<xmlChar*>(document->encoding));
    document->encoding = xmlStrdup(Chars("UTF-8"));
}

XmlTree::~XmlTree() {
    for (xmlNode* node : Detached) xmlFreeNode(node);
    xmlFreeDoc(Document);
}

xmlNode* XmlTree::Detach(xmlNode* node) {
    xmlUnlinkNode(node);
    Detached.insert(node);
    return node;
}

xmlNode* XmlTree::NewText(std::string_view value) {
    // The library keeps only valid UTF-8 that ends at its first zero.
    const std::string text =
        Runtime::ReplaceAll(Runtime::ToUtf8(Runtime::ToUtf16(value)), std::string_view("\0", 1), "\uFFFD");
    return xmlNewDocText(Document, Chars(text));
}

std::string CheckedXmlName(std::string_view name) {
    std::string checked(name);
    if (name.find('\0') != std::string_view::npos || xmlValidateQName(Chars(checked), 0) != 0)
        throw Runtime::ArgumentException("'" + checked + "' is no name for XML");
    return checked;
}

}  // namespace Engine
