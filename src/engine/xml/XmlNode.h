#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "runtime/Exception.h"

struct _xmlNode;

namespace Engine {

class XmlDocument;
class XmlNodes;
struct XmlTree;

/// Text that is no XML. Line and column start at 1; columns count 16-bit units.
struct XmlException : Runtime::Exception {
    XmlException(const std::string& problem, int line, int column);
    int Line = 0;
    int Column = 0;
};

/// A handle to an element, an attribute or a whole document. It is cheap to copy, reads as empty until it is
/// set, and keeps its document alive. Names are qualified ("xs:element") and compared exactly. A node that
/// was taken out of the tree stays usable, and can be put in again elsewhere in the same document. Using an
/// empty handle throws a NullReferenceException.
class XmlNode {
public:
    XmlNode() = default;
    explicit operator bool() const { return _node != nullptr; }
    bool operator==(const XmlNode& other) const { return _node == other._node; }

    XmlDocument Document() const;
    /// Empty for documents and for nodes outside the tree.
    XmlNode Parent() const;
    bool IsElement() const;
    bool IsAttribute() const;
    std::string Name() const;
    bool HasName(std::string_view name) const;
    /// The line of the parsed text on which the element's start tag ends; 0 for new elements.
    int Line() const;

    /// Nothing when it is missing, or the node is no element. Valid until the attribute changes.
    std::optional<std::string_view> Attribute(std::string_view name) const;
    XmlNodes Attributes() const;
    /// Adds the attribute or replaces its value.
    void SetAttribute(std::string_view name, std::string_view value);
    bool RemoveAttribute(std::string_view name);

    /// The first child element of that name; empty when there is none.
    XmlNode Child(std::string_view name) const;
    /// The child elements, in order.
    XmlNodes Children() const;
    XmlNodes Children(std::string_view name) const;
    /// Adds a new element as the last child.
    XmlNode Append(std::string_view name);
    /// Moves the node to the end of the children. A document takes only one element.
    void Append(const XmlNode& node);
    /// Takes the node out of the tree.
    void Remove();
    /// Takes out everything inside, but not the attributes.
    void RemoveChildren();

    /// An attribute's value, or all text inside the element.
    std::string Value() const;
    /// Replaces an attribute's value, or everything inside the element.
    void SetValue(std::string_view value);

    /// What an XPath expression selects from this node: "items/item[2]", "@name". Throws an ArgumentException
    /// when the path is wrong.
    XmlNode SelectFirst(std::string_view path) const;
    std::vector<XmlNode> SelectAll(std::string_view path) const;

    /// The markup of the element or the document, without a declaration. Throws an ArgumentException when a
    /// value holds a character that XML cannot carry.
    std::string ToMarkup(bool indented = false) const;
    std::string ToString() const { return _node ? ToMarkup() : std::string(); }

private:
    friend class XmlDocument;
    friend class XmlNodes;
    friend class XmlSchema;

    XmlNode(std::shared_ptr<XmlTree> tree, _xmlNode* node) : _tree(std::move(tree)), _node(node) {}
    _xmlNode* Raw() const;

    std::shared_ptr<XmlTree> _tree;
    _xmlNode* _node = nullptr;
};

/// The children or attributes of a node, for a range-for loop that does not change them.
class XmlNodes {
public:
    class Iterator {
    public:
        using value_type = XmlNode;
        using difference_type = std::ptrdiff_t;
        const XmlNode& operator*() const { return _node; }
        const XmlNode* operator->() const { return &_node; }
        Iterator& operator++();
        bool operator==(const Iterator& other) const { return _node == other._node; }

    private:
        friend class XmlNodes;
        Iterator(XmlNode first, const std::string* name);
        void SkipOthers();

        XmlNode _node;
        const std::string* _name;
    };

    Iterator begin() const { return Iterator(_first, &_name); }
    Iterator end() const { return Iterator({}, &_name); }

private:
    friend class XmlNode;
    XmlNodes(XmlNode first, std::string_view name) : _first(std::move(first)), _name(name) {}

    XmlNode _first;
    std::string _name;  // empty for all
};

}  // namespace Engine
