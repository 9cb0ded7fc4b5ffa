#include "engine/xml/XmlNode.h"

#include <libxml/xmlsave.h>
#include <libxml/xpath.h>

#include <algorithm>
#include <utility>

#include "engine/xml/XmlDocument.h"
#include "engine/xml/XmlTree.h"
#include "runtime/Text.h"

namespace Engine {

namespace {

bool HasName(const xmlNode* node, std::string_view name) {
    if (node->ns && node->ns->prefix) {
        const std::string_view prefix = View(node->ns->prefix);
        if (!name.starts_with(prefix) || name.size() <= prefix.size() || name[prefix.size()] != ':')
            return false;
        name.remove_prefix(prefix.size() + 1);
    }
    return name == View(node->name);
}

xmlNode* FindAttribute(const xmlNode* node, std::string_view name) {
    if (node->type != XML_ELEMENT_NODE) return nullptr;
    auto* attribute = reinterpret_cast<xmlNode*>(node->properties);
    while (attribute && !HasName(attribute, name)) attribute = attribute->next;
    return attribute;
}

bool IsDocument(const xmlNode* node) {
    return node->type == XML_DOCUMENT_NODE;
}

bool IsXmlCharacter(char16_t unit) {
    return (unit >= ' ' && unit < 0xFFFE) || unit == '\t' || unit == '\n' || unit == '\r';
}

}  // namespace

_xmlNode* XmlNode::Raw() const {
    if (!_node) throw Runtime::NullReferenceException("The XML node is missing");
    return _node;
}

XmlDocument XmlNode::Document() const {
    return _node ? XmlDocument(_tree, reinterpret_cast<xmlNode*>(_tree->Document)) : XmlDocument();
}

XmlNode XmlNode::Parent() const {
    return {_tree, IsDocument(Raw()) ? nullptr : _node->parent};
}

bool XmlNode::IsElement() const {
    return Raw()->type == XML_ELEMENT_NODE;
}
bool XmlNode::IsAttribute() const {
    return Raw()->type == XML_ATTRIBUTE_NODE;
}

std::string XmlNode::Name() const {
    if (IsDocument(Raw())) return {};
    std::string name(View(_node->name));
    if (_node->ns && _node->ns->prefix) name = std::string(View(_node->ns->prefix)) + ":" + name;
    return name;
}

bool XmlNode::HasName(std::string_view name) const {
    return (IsElement() || IsAttribute()) && Engine::HasName(_node, name);
}

int XmlNode::Line() const {
    return static_cast<int>(std::max(xmlGetLineNo(Raw()), 0l));
}

std::optional<std::string_view> XmlNode::Attribute(std::string_view name) const {
    const xmlNode* attribute = FindAttribute(Raw(), name);
    if (!attribute) return {};
    return View(attribute->children ? attribute->children->content : nullptr);
}

XmlNodes XmlNode::Attributes() const {
    return {{_tree, IsElement() ? reinterpret_cast<xmlNode*>(_node->properties) : nullptr}, {}};
}

void XmlNode::SetAttribute(std::string_view name, std::string_view value) {
    if (!IsElement()) throw Runtime::InvalidOperationException("Only elements have attributes");
    xmlNode* attribute = FindAttribute(_node, name);
    if (!attribute) {
        attribute = reinterpret_cast<xmlNode*>(xmlNewProp(_node, Chars(CheckedXmlName(name)), nullptr));
    }
    XmlNode(_tree, attribute).SetValue(value);
}

bool XmlNode::RemoveAttribute(std::string_view name) {
    XmlNode attribute(_tree, FindAttribute(Raw(), name));
    if (attribute) attribute.Remove();
    return static_cast<bool>(attribute);
}

XmlNode XmlNode::Child(std::string_view name) const {
    xmlNode* child = Raw()->children;
    while (child && !(child->type == XML_ELEMENT_NODE && Engine::HasName(child, name))) child = child->next;
    return {_tree, child};
}

XmlNodes XmlNode::Children() const {
    return Children({});
}
XmlNodes XmlNode::Children(std::string_view name) const {
    return {{_tree, Raw()->children}, name};
}

XmlNode XmlNode::Append(std::string_view name) {
    const XmlNode child = Document().CreateElement(name);
    Append(child);
    return child;
}

void XmlNode::Append(const XmlNode& node) {
    const bool isOwn = node.IsElement() && node._tree == _tree;
    const bool isFull = IsDocument(Raw()) && xmlDocGetRootElement(_tree->Document);
    if (!isOwn || isFull || IsAttribute())
        throw Runtime::InvalidOperationException("The element cannot be put here: " + node.Name());
    for (const xmlNode* parent = _node; parent; parent = parent->parent) {
        if (parent == node._node)
            throw Runtime::InvalidOperationException("An element cannot move into itself: " + node.Name());
    }
    _tree->Detached.erase(node._node);
    xmlUnlinkNode(node._node);
    xmlAddChild(_node, node._node);
}

void XmlNode::Remove() {
    if (IsDocument(Raw())) throw Runtime::InvalidOperationException("A document is in no tree");
    _tree->Detach(_node);
}

void XmlNode::RemoveChildren() {
    while (xmlNode* child = Raw()->children) {
        _tree->Detach(child);
    }
}

std::string XmlNode::Value() const {
    const std::unique_ptr<xmlChar, decltype(xmlFree)> content(xmlNodeGetContent(Raw()), xmlFree);
    return std::string(View(content.get()));
}

void XmlNode::SetValue(std::string_view value) {
    if (IsDocument(Raw())) throw Runtime::InvalidOperationException("A document holds no text");
    xmlNode* text = _tree->NewText(value);
    if (IsAttribute())
        xmlFreeNodeList(std::exchange(_node->children, nullptr));
    else
        RemoveChildren();
    _node->children = _node->last = text;
    text->parent = _node;
}

XmlNode XmlNode::SelectFirst(std::string_view path) const {
    // Most paths are plain names.
    if (path.find_first_of("/@[]().:*|=<>+-$,'\" ") == std::string_view::npos) return Child(path);
    const std::vector<XmlNode> found = SelectAll(path);
    return found.empty() ? XmlNode() : found.front();
}

std::vector<XmlNode> XmlNode::SelectAll(std::string_view path) const {
    const std::unique_ptr<xmlXPathContext, decltype(&xmlXPathFreeContext)> context(
        xmlXPathNewContext(_tree->Document), &xmlXPathFreeContext);
    context->node = Raw();
    context->error = [](void*, auto*) {};
    const std::unique_ptr<xmlXPathObject, decltype(&xmlXPathFreeObject)> result(
        xmlXPathEvalExpression(Chars(std::string(path)), context.get()), &xmlXPathFreeObject);
    if (!result || result->type != XPATH_NODESET)
        throw Runtime::ArgumentException("'" + std::string(path) + "' is no path to XML nodes");

    std::vector<XmlNode> found;
    const int count = result->nodesetval ? result->nodesetval->nodeNr : 0;
    for (int i = 0; i < count; ++i) {
        const XmlNode node(_tree, result->nodesetval->nodeTab[i]);
        if (node.IsElement() || node.IsAttribute() || IsDocument(node._node)) found.push_back(node);
    }
    return found;
}

std::string XmlNode::ToMarkup(bool indented) const {
    if (IsDocument(Raw())) {
        std::string markup;
        for (const XmlNode& child : Children()) markup += child.ToMarkup(indented) + (indented ? "\n" : "");
        return markup;
    }
    const std::unique_ptr<xmlBuffer, decltype(&xmlBufferFree)> buffer(xmlBufferCreate(), &xmlBufferFree);
    xmlSaveCtxt* writer = xmlSaveToBuffer(
        buffer.get(), "UTF-8", XML_SAVE_NO_DECL | XML_SAVE_AS_XML | (indented ? XML_SAVE_FORMAT : 0));
    xmlSaveTree(writer, _node);
    xmlSaveClose(writer);
    std::string markup(View(xmlBufferContent(buffer.get())));
    if (!std::ranges::all_of(Runtime::ToUtf16(markup), &IsXmlCharacter))
        throw Runtime::ArgumentException("XML cannot carry a character in " + Name());
    return markup;
}

XmlNodes::Iterator::Iterator(XmlNode first, const std::string* name) : _node(std::move(first)), _name(name) {
    SkipOthers();
}

XmlNodes::Iterator& XmlNodes::Iterator::operator++() {
    _node._node = _node._node->next;
    SkipOthers();
    return *this;
}

void XmlNodes::Iterator::SkipOthers() {
    while (_node && !(_name->empty() ? _node.IsElement() || _node.IsAttribute() : _node.HasName(*_name)))
        _node._node = _node._node->next;
}

}  // namespace Engine
