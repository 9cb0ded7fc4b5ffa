#include "engine/xml/XmlSchema.h"

#include <libxml/xmlschemas.h>

#include "engine/xml/XmlTree.h"
#include "runtime/Format.h"

namespace Engine {

namespace {

using Faults = std::vector<std::string>;

void Collect(void* faults, const xmlError* error) {
    constexpr size_t mostFaults = 20;  // they end up in a line of the log
    Faults& all = *static_cast<Faults*>(faults);
    if (error->level < XML_ERR_ERROR || all.size() == mostFaults) return;
    const std::string place = error->line > 0 ? Runtime::Format("line {0}: ", error->line) : "";
    all.push_back(place + std::string(Runtime::Trim(error->message)));
}

}  // namespace

/// The compiled form keeps pointing into the document that it was made from.
struct XmlSchema::Compiled {
    XmlDocument Source = XmlDocument::Create();
    xmlSchema* Schema = nullptr;
    ~Compiled() { xmlSchemaFree(Schema); }
};

XmlSchema::XmlSchema(const XmlDocument& schema, const XmlDocument& base) {
    const auto compiled = std::make_shared<Compiled>();
    XmlDocument& source = compiled->Source;
    XmlNode root = source.Import(schema.Root());
    if (base) {
        root.RemoveChildren();
        for (const XmlDocument& part : {base, schema}) {
            for (const XmlNode& definition : part.Root().Children()) root.Append(source.Import(definition));
        }
    }
    source.Append(root);

    Faults faults;
    const std::unique_ptr<xmlSchemaParserCtxt, decltype(&xmlSchemaFreeParserCtxt)> parser(
        xmlSchemaNewDocParserCtxt(source._tree->Document), &xmlSchemaFreeParserCtxt);
    xmlSchemaSetParserStructuredErrors(
        parser.get(), [](void* all, auto* error) { Collect(all, error); }, &faults);
    compiled->Schema = xmlSchemaParse(parser.get());
    if (!compiled->Schema || !faults.empty())
        throw Runtime::InvalidOperationException("This is no valid schema: " + Runtime::Join("; ", faults));
    _compiled = compiled;
}

std::vector<std::string> XmlSchema::Validate(const XmlDocument& document) const {
    Faults faults;
    const std::unique_ptr<xmlSchemaValidCtxt, decltype(&xmlSchemaFreeValidCtxt)> validator(
        xmlSchemaNewValidCtxt(_compiled->Schema), &xmlSchemaFreeValidCtxt);
    xmlSchemaSetValidStructuredErrors(
        validator.get(), [](void* all, auto* error) { Collect(all, error); }, &faults);
    const int result = xmlSchemaValidateDoc(validator.get(), document._tree->Document);
    if (result != 0 && faults.empty()) faults.push_back("line 1: The document cannot be validated");
    return faults;
}

}  // namespace Engine
