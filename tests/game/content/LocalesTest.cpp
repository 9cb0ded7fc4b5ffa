#include <map>
#include <set>

#include "ShippedConfig.h"

namespace {

std::map<std::string, std::string> Texts(const std::string& language) {
    std::map<std::string, std::string> texts;
    for (const Engine::XmlNode& locale :
         ShippedConfig("Locales/LocaleConfig_" + language).SelectAll("locales/locale")) {
        const std::string id(locale.Attribute("id").value_or(""));
        CHECK_MESSAGE(texts.emplace(id, locale.Attribute("text").value_or("")).second, id, " comes twice");
    }
    return texts;
}

/// "{0}" and the like, each once: a language may repeat or reorder them.
std::set<std::string> Placeholders(const std::string& text) {
    std::set<std::string> placeholders;
    for (size_t from = 0; (from = text.find('{', from)) != std::string::npos; ++from)
        placeholders.insert(text.substr(from, text.find('}', from) - from + 1));
    return placeholders;
}

}  // namespace

TEST_CASE("both languages have the same texts with the same placeholders") {
    const std::map<std::string, std::string> english = Texts("English"), russian = Texts("Russian");
    CHECK(english.size() == russian.size());
    for (const auto& [id, text] : english) {
        CAPTURE(id);
        REQUIRE(russian.contains(id));
        CHECK_FALSE(text.empty());
        CHECK_FALSE(russian.at(id).empty());
        CHECK(Placeholders(text) == Placeholders(russian.at(id)));
    }
}

TEST_CASE("everything on sale and every event has its name") {
    const std::map<std::string, std::string> texts = Texts("English");
    const struct {
        const char *Document, *Values;
        std::vector<std::string> Prefixes;
    } cases[] = {
        {"Main/PurchasesConfig",
         "//view[@name = //purchase[@pack_type != 'Sale']/views/view/@name]/@title",
         {"Windows.ShopWindow.Bundles."}},
        {"Main/PurchasesConfig",
         "//view[@name = //purchase[@pack_type = 'Sale']/views/view/@name]/@title",
         {"Windows.ShopWindow.Sales.", "Windows.SaleWindow.Titles."}},
        {"Events/CascadeEventConfig", "//event/@view_id", {"Windows.CascadeEventWindow.Titles."}},
        {"Events/TournamentConfig", "//event/@view_id", {"Windows.TournamentWindow.Titles."}},
    };
    for (const auto& test : cases) {
        const std::vector<Engine::XmlNode> values = ShippedConfig(test.Document).SelectAll(test.Values);
        CHECK_FALSE(values.empty());
        for (const Engine::XmlNode& value : values)
            for (const std::string& prefix : test.Prefixes)
                CHECK_MESSAGE(texts.contains(prefix + value.Value()), prefix, value.Value());
    }
}
