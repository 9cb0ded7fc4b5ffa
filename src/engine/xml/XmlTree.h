#pragma once

#include <libxml/tree.h>

#include <string>
#include <string_view>
#include <unordered_set>

namespace Engine {

/// What all handles of a document share. Only this folder includes it.
struct XmlTree {
    explicit XmlTree(xmlDoc* document);
    ~XmlTree();
    XmlTree(const XmlTree&) = delete;

    /// Takes the node out of the tree, or keeps a new one: handles may still use it.
    xmlNode* Detach(xmlNode* node);
    xmlNode* NewText(std::string_view value);

    xmlDoc* const Document;
    std::unordered_set<xmlNode*> Detached;
};

/// Throws an ArgumentException when XML allows no such name.
std::string CheckedXmlName(std::string_view name);

inline const xmlChar* Chars(const std::string& text) {
    return reinterpret_cast<const xmlChar*>(text.c_str());
}
inline std::string_view View(const xmlChar* text) {
    return text ? reinterpret_cast<const char*>(text) : "";
}

}  // namespace Engine
