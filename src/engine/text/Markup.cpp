/*
 * Turns marked-up text into a flat list of characters, each with its own copy of the format that
 * holds at its place. The reader walks the text once; an opening tag changes the current format
 * and is remembered in a list, and a closing tag removes it there and builds the format anew from
 * those that are left. What cannot be read as a tag stays in the text as plain characters.
 * Positions in the source are counted along the way, tags included.
 */
#include "engine/text/Markup.h"

#include <algorithm>
#include <string>
#include <utility>

#include "runtime/Numbers.h"
#include "runtime/Text.h"

namespace Engine {
namespace {

constexpr std::pair<std::string_view, Color> NamedColors[] = {
    {"black", {0, 0, 0}},
    {"white", {1, 1, 1}},
    {"grey", {0.5f, 0.5f, 0.5f}},
    {"red", {1, 0, 0}},
    {"green", {0, 1, 0}},
    {"blue", {0, 0, 1}},
    {"yellow", {1, 0.92f, 0.016f}},
    {"orange", {1, 0.5f, 0}},
    {"purple", {0.63f, 0.13f, 0.94f}},
    {"lightblue", {0.68f, 0.85f, 0.9f}},
};

constexpr std::pair<std::string_view, FontStyle> StyleTags[] = {
    {"b", FontStyle::Bold},
    {"i", FontStyle::Italic},
    {"u", FontStyle::Underline},
    {"s", FontStyle::Strikethrough},
    {"uppercase", FontStyle::UpperCase},
};

/// What stands between the angle brackets: name="value" attribute="value".
struct Tag {
    std::string Name;
    std::string Value;
    std::string Attributes;

    explicit Tag(std::string_view text) {
        // A bare colour such as <#ff0000> is stored under the name "color", so </color> ends it.
        if (text.starts_with('#')) {
            Name = "color";
            Value = text;
            return;
        }
        const size_t nameEnd = std::min(text.find_first_of("= "), text.size());
        Name = Runtime::ToLower(text.substr(0, nameEnd));
        Attributes = text.substr(nameEnd);
        // For sprite="a" name="b" the value is a, and what remains in Attributes is name="b" with
        // its leading space, where Attribute finds it later.
        Value = TakeValue(Attributes);
    }

    std::string Attribute(std::string_view name) const {
        const size_t start = Attributes.find(std::string(name) + "=");
        if (start == std::string::npos) return {};
        std::string rest = Attributes.substr(start + name.size());
        return TakeValue(rest);
    }

private:
    /// Cuts ="value" or =value from the front.
    static std::string TakeValue(std::string& text) {
        if (!text.starts_with('=')) return {};
        const bool isQuoted = text.size() > 1 && text[1] == '"';
        const size_t start = isQuoted ? 2 : 1;
        // A missing closing quote makes the value run to the end of the tag.
        const size_t end = std::min(text.find(isQuoted ? '"' : ' ', start), text.size());
        std::string value = text.substr(start, end - start);
        text.erase(0, end + 1);
        return value;
    }
};

std::optional<Color> ReadColor(std::string_view text) {
    for (const auto& [name, color] : NamedColors) {
        if (Runtime::EqualsIgnoreCase(text, name)) return color;
    }
    return Color::Parse(text);
}

/// False when the tag is none that changes the format, or its value makes no sense.
bool Apply(const Tag& tag, CharacterFormat& format) {
    for (const auto& [name, style] : StyleTags) {
        if (tag.Name != name) continue;
        format.Style = format.Style | style;
        return true;
    }
    if (tag.Name == "nobr") {
        format.IsUnbroken = true;
        return true;
    }
    if (tag.Name == "color") {
        const auto color = ReadColor(tag.Value);
        if (color) format.Color = *color;
        return color.has_value();
    }
    if (tag.Name == "alpha") {
        // Two digits after a '#' are the opacity: "#80" is read as the colour "#00000080", of
        // which only A is used.
        const auto color =
            tag.Value.size() == 3 ? Color::Parse("#000000" + tag.Value.substr(1)) : std::nullopt;
        if (color) format.Color.A = color->A;
        return color.has_value();
    }
    if (tag.Name == "size") {
        const bool isShare = tag.Value.ends_with('%');
        const auto number = Runtime::ParseLenient<float>(tag.Value.substr(0, tag.Value.size() - isShare));
        // Written this way round, the test also turns away a value that is not a number.
        if (!number || !(*number >= 0)) return false;
        // Either field is reset when the other is set. Shares do not multiply: "50%" inside "200%"
        // gives half the text's size, not the whole.
        format.FixedSize = isShare ? -1 : *number;
        format.SizeShare = isShare ? *number / 100 : 1;
        return true;
    }
    return false;
}

// Must name the same tags as Apply. One that is missing here could be opened but its closing tag
// would show up as text.
bool IsFormatTag(std::string_view name) {
    const auto isSame = [name](const auto& tag) { return tag.first == name; };
    return std::ranges::any_of(StyleTags, isSame) || name == "nobr" || name == "color" || name == "alpha" ||
           name == "size";
}

class MarkupReader {
public:
    // The colour starts fully opaque because the layout multiplies the style's opacity in later;
    // keeping it here would count it twice. _plain copies _format and therefore has to be declared
    // after it.
    MarkupReader(std::string_view text, const TextStyle& style)
        : _text(Runtime::ToUtf32(text)),
          _style(style),
          _format{.Style = style.Style, .Color = style.Color.WithAlpha(1)},
          _plain(_format) {}

    std::vector<FormattedCharacter> Read() {
        _result.reserve(_text.size());
        size_t position = 0;
        while (position < _text.size()) {
            const size_t start = position;
            if (_style.RichText && _text[position] == '<') position = ReadTag(position);
            if (position == start) Add(_text[position++]);
            // Counts after the characters are added, so a picture or a <br> points at the '<' of
            // its tag. In "<b>a" the letter gets index 3; a character above 0xFFFF takes two
            // units.
            for (size_t i = start; i < position; ++i) _index += _text[i] > 0xFFFF ? 2 : 1;
        }
        return std::move(_result);
    }

private:
    /// Where the text goes on after the tag: at the same place, when it is none.
    size_t ReadTag(size_t position) {
        // Another '<' before the next '>' means that this one is plain text, as the first in "1 <
        // 2 <b>".
        const size_t end = _text.find_first_of(U"<>", position + 1);
        if (end == std::u32string::npos || _text[end] == '<') return position;
        const std::string text =
            Runtime::ToUtf8(std::u32string_view(_text).substr(position + 1, end - position - 1));
        // Closing tags are looked at even in verbatim text, since </noparse> has to end it.
        const bool isTag =
            text.starts_with('/') ? Close(Runtime::ToLower(text.substr(1))) : !_isVerbatim && Open(Tag(text));
        return isTag ? end + 1 : position;
    }

    bool Open(const Tag& tag) {
        if (tag.Name == "br") {
            Add('\n');
        } else if (tag.Name == "noparse") {
            _isVerbatim = true;
        } else if (tag.Name == "sprite") {
            AddSprite(tag.Value, tag.Attribute("name"));
        } else {
            // The format is left as it was when Apply refuses, and the tag is then shown as
            // written.
            if (!Apply(tag, _format)) return false;
            _open.push_back(tag);
        }
        return true;
    }

    /// Ends the latest tag of that name, and an opacity that was set inside a colour with the colour.
    bool Close(const std::string& name) {
        // In verbatim text any other closing tag is kept as text. A </noparse> without its opening
        // tag just vanishes.
        if (_isVerbatim || name == "noparse") {
            _isVerbatim = _isVerbatim && name != "noparse";
            return name == "noparse";
        }
        if (!IsFormatTag(name)) return false;
        const auto isSame = [&name](const Tag& tag) { return tag.Name == name; };
        const auto latest = std::find_if(_open.rbegin(), _open.rend(), isSame);
        // A closing tag of a known name with nothing to close is swallowed.
        if (latest == _open.rend()) return true;
        auto rest = _open.erase(std::next(latest).base());
        if (name == "color") {
            _open.erase(std::remove_if(rest, _open.end(), [](const Tag& tag) { return tag.Name == "alpha"; }),
                        _open.end());
        }
        // Replaying the open tags in their order lets them overlap: after <b><i></b> the text is
        // still italic. Order matters, as a colour also replaces the opacity set before it.
        _format = _plain;
        for (const Tag& tag : _open) Apply(tag, _format);
        return true;
    }

    void AddSprite(const std::string& asset, const std::string& name) {
        constexpr int mostSprites = 200;  // each is looked for in every bundle
        // Pictures beyond the limit are left out, but their tags still do not appear as text.
        if (++_spriteCount > mostSprites) return;
        auto sprite = _style.Sprites ? _style.Sprites->Find(asset, name.empty() ? asset : name) : nullptr;
        if (!sprite) sprite = Sprite::Substitute(name);
        _result.push_back({0xFFFC, _index, _format, std::move(sprite)});
    }

    void Add(char32_t code) {
        // Makes one new line of "\r\n"; the dropped character still counts in _index.
        if (code == '\r') return;
        if (code == '\v' || code == 0x2028 || code == 0x2029) code = '\n';
        if (_format.Style & FontStyle::UpperCase) code = Runtime::ToUpper(code);
        _result.push_back({code, _index, _format, nullptr});
    }

    const std::u32string _text;
    const TextStyle& _style;
    int _index = 0;
    int _spriteCount = 0;
    CharacterFormat _format;
    const CharacterFormat _plain;
    std::vector<Tag> _open;
    bool _isVerbatim = false;
    std::vector<FormattedCharacter> _result;
};

}  // namespace

std::vector<FormattedCharacter> ReadMarkup(std::string_view text, const TextStyle& style) {
    return MarkupReader(text, style).Read();
}

}  // namespace Engine
