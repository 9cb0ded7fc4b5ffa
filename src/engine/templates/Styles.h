#pragma once

#include <map>
#include <string>
#include <string_view>

#include "runtime/TypeInfo.h"

namespace Engine {

/// The look that all screens share, as named values: colours, sizes, radii, spacings. They come from files
/// such as
///
///     <styles>
///         <color name="tomato" value="#E4572E"/>
///         <size name="button" value="300 120"/>
///         <text name="title-font" value="fonts/Round-Bold"/>
///         <color name="warning" value="$tomato"/>
///     </styles>
///
/// where <color> takes a colour, <text> any text, and every other element numbers. A value that comes later
/// replaces an earlier one of the same name. Texts use them as $tomato.
class Styles {
public:
    /// Throws a TemplateException when something in the file is wrong.
    void Add(std::string_view text, const std::string& file);

    /// The value as text; throws a KeyNotFoundException when there is none.
    const std::string& Get(std::string_view name) const;
    template <class T>
    T Get(std::string_view name) const {
        T value{};
        Read(name, Runtime::TypeOf<T>(), &value);
        return value;
    }
    /// The text with every $name replaced by its value, and $$ by a dollar sign.
    std::string Fill(std::string_view text) const;

private:
    void Read(std::string_view name, const Runtime::TypeInfo& type, void* value) const;

    std::map<std::string, std::string, std::less<>> _values;
};

}  // namespace Engine
