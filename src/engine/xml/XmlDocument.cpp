#include "engine/xml/XmlDocument.h"

#include <libxml/parser.h>
#include <libxml/parserInternals.h>
#include <libxml/xmlschemastypes.h>

#include <algorithm>

#include "engine/xml/XmlTree.h"
#include "runtime/Format.h"
#include "runtime/Text.h"

namespace Engine {

namespace {

/// The library's first start must happen on the main thread. No document of ours may load another one.
const bool isLibraryReady = [] {
    xmlInitParser();
    xmlSchemaInitTypes();
    xmlSetExternalEntityLoader(
        [](const char*, const char*, xmlParserCtxt*) -> xmlParserInput* { return nullptr; });
    return true;
}();

struct Fault {
    std::string Problem;
    size_t Position = 0;
};

void Report(xmlParserCtxt* parser, std::string_view problem) {
    Fault& fault = *static_cast<Fault*>(parser->_private);
    if (!fault.Problem.empty()) return;
    fault.Problem = Runtime::Trim(problem);
    fault.Position = static_cast<size_t>(std::max(xmlByteConsumed(parser), 0l));
}

void RefuseDocumentType(void* parser, const xmlChar*, const xmlChar*, const xmlChar*) {
    Report(static_cast<xmlParserCtxt*>(parser), "Document types are not accepted");
    xmlStopParser(static_cast<xmlParserCtxt*>(parser));
}

XmlException At(const Fault& fault, std::string_view text) {
    const std::string_view before = text.substr(0, std::min(fault.Position, text.size()));
    const size_t lineStart = before.rfind('\n') + 1;
    return {fault.Problem, static_cast<int>(std::count(before.begin(), before.end(), '\n')) + 1,
            static_cast<int>(Runtime::Utf16Length(before.substr(lineStart))) + 1};
}

/// A tree takes up to forty times the room of its text.
constexpr size_t LongestText = 4 << 20;

/// The parser compares each attribute with all before it, and no callback comes until it is through.
void RefuseCrowdedElements(std::string_view text) {
    constexpr int mostAttributes = 200;
    int attributes = 0;
    bool isInTag = false;
    char quote = 0;
    const char* const start = text.data();
    for (const char *at = start, *end = start + text.size(); at != end; ++at) {
        const char c = *at;
        if (c == '<') {
            isInTag = true;
            attributes = quote = 0;
        } else if (!isInTag || quote) {
            if (c == quote) quote = 0;
        } else if (c == '"' || c == '\'') {
            quote = c;
        } else if (c == '>') {
            isInTag = false;
        } else if (c == '=' && at[-1] != '=' && ++attributes > mostAttributes) {
            throw At({"An element has too many attributes", static_cast<size_t>(at - start)}, text);
        }
    }
}

}  // namespace

XmlException::XmlException(const std::string& problem, int line, int column)
    : Exception(Runtime::Format("{0} (line {1}, column {2})", problem, line, column)),
      Line(line),
      Column(column) {}

XmlDocument XmlDocument::Create() {
    const auto tree = std::make_shared<XmlTree>(xmlNewDoc(nullptr));
    return {tree, reinterpret_cast<xmlNode*>(tree->Document)};
}

XmlDocument XmlDocument::Parse(std::string_view text) {
    if (text.size() > LongestText) throw XmlException("The text is too long", 1, 1);
    if (const size_t zero = text.find('\0'); zero != text.npos)
        throw At({"This is no UTF-8 text", zero}, text);
    RefuseCrowdedElements(text);
    const std::unique_ptr<xmlParserCtxt, decltype(&xmlFreeParserCtxt)> parser(xmlNewParserCtxt(),
                                                                              &xmlFreeParserCtxt);
    Fault fault;
    parser->_private = &fault;
    parser->sax->comment = nullptr;
    parser->sax->internalSubset = &RefuseDocumentType;
    parser->sax->serror = [](void* context, auto* error) {
        if (error->level >= XML_ERR_ERROR) Report(static_cast<xmlParserCtxt*>(context), error->message);
    };

    // The only entities that can occur are the predefined ones, so replacing them is safe.
    const int options = XML_PARSE_NOENT | XML_PARSE_NOBLANKS | XML_PARSE_NOCDATA | XML_PARSE_NONET |
                        XML_PARSE_COMPACT | XML_PARSE_IGNORE_ENC;
    xmlDoc* document = xmlCtxtReadMemory(parser.get(), text.data(), static_cast<int>(text.size()), nullptr,
                                         nullptr, options);
    if (!document && fault.Problem.empty()) fault.Problem = "The text holds no document";
    if (!fault.Problem.empty()) {
        xmlFreeDoc(document);
        throw At(fault, text);
    }
    return {std::make_shared<XmlTree>(document), reinterpret_cast<xmlNode*>(document)};
}

XmlNode XmlDocument::Root() const {
    return {_tree, Raw() ? xmlDocGetRootElement(_tree->Document) : nullptr};
}

XmlNode XmlDocument::CreateElement(std::string_view name) {
    return {_tree,
            _tree->Detach(xmlNewDocNode(_tree->Document, nullptr, Chars(CheckedXmlName(name)), nullptr))};
}

XmlNode XmlDocument::Import(const XmlNode& element) {
    if (!element.IsElement()) throw Runtime::ArgumentException("Only elements can be imported");
    return {_tree, _tree->Detach(xmlDocCopyNode(element._node, _tree->Document, 1))};
}

}  // namespace Engine
