/*
 * Recognises a language in a locale, a short code or an English name. ParseLanguage brings the
 * text into one spelling, walks the table of codes from the top, and turns to the names of the
 * enumeration only when no code fits. The order of the table is part of the rule: the longer
 * Chinese codes must stand before "zh", which would otherwise take their locales.
 */
#include "engine/device/SystemLanguage.h"

#include "runtime/Describe.h"
#include "runtime/Text.h"

namespace Engine {

// ParseLanguage finds English names through this description.
DESCRIBE_ENUM(SystemLanguage, "Engine.SystemLanguage", Afrikaans, Arabic, Basque, Belarusian, Bulgarian,
              Catalan, Chinese, Czech, Danish, Dutch, English, Estonian, Faroese, Finnish, French, German,
              Greek, Hebrew, Hungarian, Icelandic, Indonesian, Italian, Japanese, Korean, Latvian, Lithuanian,
              Norwegian, Polish, Portuguese, Romanian, Russian, SerboCroatian, Slovak, Slovenian, Spanish,
              Swedish, Thai, Turkish, Ukrainian, Vietnamese, ChineseSimplified, ChineseTraditional, Hindi,
              Unknown)

namespace {

// Codes have to be written in lower case with underscores, since the text is brought into that
// form before it is compared. An entry "zh-TW" would never match.
struct LanguageCode {
    std::string_view Code;
    SystemLanguage Language;
};

/// The first code that begins the locale counts.
constexpr LanguageCode Codes[] = {
    {"zh_cn", SystemLanguage::ChineseSimplified},
    {"zh_sg", SystemLanguage::ChineseSimplified},
    {"zh_hans", SystemLanguage::ChineseSimplified},
    {"zh_tw", SystemLanguage::ChineseTraditional},
    {"zh_hk", SystemLanguage::ChineseTraditional},
    {"zh_hant", SystemLanguage::ChineseTraditional},
    {"zh", SystemLanguage::Chinese},
    {"af", SystemLanguage::Afrikaans},
    {"ar", SystemLanguage::Arabic},
    {"eu", SystemLanguage::Basque},
    {"be", SystemLanguage::Belarusian},
    {"bg", SystemLanguage::Bulgarian},
    {"ca", SystemLanguage::Catalan},
    {"cs", SystemLanguage::Czech},
    {"da", SystemLanguage::Danish},
    {"nl", SystemLanguage::Dutch},
    {"en", SystemLanguage::English},
    {"et", SystemLanguage::Estonian},
    {"fo", SystemLanguage::Faroese},
    {"fi", SystemLanguage::Finnish},
    {"fr", SystemLanguage::French},
    {"de", SystemLanguage::German},
    {"el", SystemLanguage::Greek},
    {"he", SystemLanguage::Hebrew},
    {"hu", SystemLanguage::Hungarian},
    {"is", SystemLanguage::Icelandic},
    {"id", SystemLanguage::Indonesian},
    {"it", SystemLanguage::Italian},
    {"ja", SystemLanguage::Japanese},
    {"ko", SystemLanguage::Korean},
    {"lv", SystemLanguage::Latvian},
    {"lt", SystemLanguage::Lithuanian},
    {"no", SystemLanguage::Norwegian},
    {"nb", SystemLanguage::Norwegian},
    {"nn", SystemLanguage::Norwegian},
    {"pl", SystemLanguage::Polish},
    {"pt", SystemLanguage::Portuguese},
    {"ro", SystemLanguage::Romanian},
    {"ru", SystemLanguage::Russian},
    {"sr", SystemLanguage::SerboCroatian},
    {"hr", SystemLanguage::SerboCroatian},
    {"bs", SystemLanguage::SerboCroatian},
    {"sk", SystemLanguage::Slovak},
    {"sl", SystemLanguage::Slovenian},
    {"es", SystemLanguage::Spanish},
    {"sv", SystemLanguage::Swedish},
    {"th", SystemLanguage::Thai},
    {"tr", SystemLanguage::Turkish},
    {"uk", SystemLanguage::Ukrainian},
    {"vi", SystemLanguage::Vietnamese},
    {"hi", SystemLanguage::Hindi},
};

}  // namespace

SystemLanguage ParseLanguage(std::string_view text) {
    // "zh-TW" becomes "zh_tw" and gives ChineseTraditional, as does "zh-Hant-HK" through
    // "zh_hant". "zh_MO" fits none of the longer codes and falls to "zh".
    const std::string locale = Runtime::ReplaceAll(Runtime::ToLower(text), "-", "_");
    for (const auto& [code, language] : Codes) {
        if (!locale.starts_with(code)) continue;
        // A code must end where the text ends or before something that is no letter. "pt_BR.UTF-8"
        // passes for "pt", while "russian" begins with "ru" but goes on with a letter, so it is
        // left for the search by name.
        if (locale.size() == code.size() || !Runtime::IsLetter(locale[code.size()])) return language;
    }
    const auto named = Runtime::TypeOf<SystemLanguage>().EnumValue(text, true);
    // Unknown is an answer, not an error: UserLanguage replaces it with English, and --language
    // refuses it.
    return named ? static_cast<SystemLanguage>(*named) : SystemLanguage::Unknown;
}

}  // namespace Engine
