#pragma once

#include <cstdint>
#include <string_view>

namespace Engine {

/// The languages that a device can be set to. Saved files and servers know them by these numbers.
enum class SystemLanguage : int32_t {
    Afrikaans,
    Arabic,
    Basque,
    Belarusian,
    Bulgarian,
    Catalan,
    Chinese,
    Czech,
    Danish,
    Dutch,
    English,
    Estonian,
    Faroese,
    Finnish,
    French,
    German,
    Greek,
    Hebrew,
    Hungarian,
    Icelandic,
    Indonesian,
    Italian,
    Japanese,
    Korean,
    Latvian,
    Lithuanian,
    Norwegian,
    Polish,
    Portuguese,
    Romanian,
    Russian,
    SerboCroatian,
    Slovak,
    Slovenian,
    Spanish,
    Swedish,
    Thai,
    Turkish,
    Ukrainian,
    Vietnamese,
    ChineseSimplified,
    ChineseTraditional,
    Hindi,
    Unknown,
};

/// Reads a code or locale ("ru", "zh-TW", "pt_BR.UTF-8") or an English name; Unknown for any other text.
SystemLanguage ParseLanguage(std::string_view text);

}  // namespace Engine
