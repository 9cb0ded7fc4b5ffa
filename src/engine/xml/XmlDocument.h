#pragma once

#include "engine/xml/XmlNode.h"

namespace Engine {

/// An XML document, which is itself the node around its root element. Copies of the handle share the
/// document; nodes that were taken out of it live as long as it does. Different documents may be used on
/// different threads at once.
class XmlDocument : public XmlNode {
public:
    /// An empty handle.
    XmlDocument() = default;

    static XmlDocument Create();
    /// Reads UTF-8 text, whatever encoding it declares. Comments and blank text are left out. Document types,
    /// and with them entities of one's own, are refused. Throws an XmlException for the first fault.
    static XmlDocument Parse(std::string_view text);

    /// The document element; empty when there is none yet.
    XmlNode Root() const;
    /// A new element outside the tree.
    XmlNode CreateElement(std::string_view name);
    /// A copy of another document's element, with all that is in it, outside the tree.
    XmlNode Import(const XmlNode& element);

private:
    friend class XmlNode;
    using XmlNode::XmlNode;
};

}  // namespace Engine
