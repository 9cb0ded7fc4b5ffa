#include "engine/templates/Styles.h"

#include <algorithm>

#include "engine/math/Color.h"
#include "engine/templates/TemplateException.h"
#include "engine/xml/XmlDocument.h"
#include "runtime/Numbers.h"

namespace Engine {

namespace {

using Runtime::Format;

void Check(const XmlNode& style, const std::string& value) {
    if (style.HasName("text")) return;
    if (style.HasName("color")) {
        if (!Color::Parse(value)) throw Runtime::FormatException(Format("'{0}' is no colour", value));
        return;
    }
    for (const std::string& number : Runtime::Split(value, " ", Runtime::EmptyParts::Skip)) {
        if (!Runtime::ParseLenient<float>(number))
            throw Runtime::FormatException(Format("'{0}' is no number", number));
    }
}

bool IsNameLetter(char c) {
    return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_' || c == '-';
}

}  // namespace

void Styles::Add(std::string_view text, const std::string& file) {
    const XmlDocument document = ParseTemplate(text, file);
    for (const XmlNode& style : document.Root().Children()) {
        Locate(file, style, [&] {
            const std::string name(style.Attribute("name").value_or(""));
            if (name.empty() || !std::all_of(name.begin(), name.end(), IsNameLetter))
                throw Runtime::FormatException("A style needs a name of letters, digits, '-' and '_'");
            const std::string value = Fill(style.Attribute("value").value_or(""));
            Check(style, value);
            _values[name] = value;
        });
    }
}

const std::string& Styles::Get(std::string_view name) const {
    const auto value = _values.find(name);
    if (value == _values.end()) throw Runtime::KeyNotFoundException(Format("There is no style '{0}'", name));
    return value->second;
}

void Styles::Read(std::string_view name, const Runtime::TypeInfo& type, void* value) const {
    const std::string& text = Get(name);
    if (!type.FromText(text, value)) {
        throw Runtime::FormatException(
            Format("The style '{0}' is '{1}', no {2}", name, text, type.ShortName()));
    }
}

std::string Styles::Fill(std::string_view text) const {
    std::string filled;
    for (size_t i = 0; i < text.size();) {
        if (text[i] != '$') {
            filled += text[i++];
            continue;
        }
        const auto end =
            std::find_if_not(text.begin() + static_cast<std::ptrdiff_t>(i) + 1, text.end(), &IsNameLetter);
        const std::string_view name(text.begin() + static_cast<std::ptrdiff_t>(i) + 1, end);
        i += 1 + name.size();
        if (!name.empty()) {
            filled += Get(name);
        } else {
            filled += '$';
            if (i < text.size() && text[i] == '$') ++i;
        }
    }
    return filled;
}

}  // namespace Engine
