#include <map>

#include "ShippedConfig.h"

namespace {

std::map<std::string, std::string> ShippedTexts() {
    std::map<std::string, std::string> texts;
    for (const Engine::XmlNode& locale :
         ShippedConfig("Locales/LocaleConfig_English").SelectAll("locales/locale")) {
        const std::string id(locale.Attribute("id").value_or(""));
        CHECK_MESSAGE(texts.emplace(id, locale.Attribute("text").value_or("")).second, id, " comes twice");
    }
    return texts;
}

}  // namespace

TEST_CASE("no text is empty or comes twice") {
    for (const auto& [id, text] : ShippedTexts()) CHECK_MESSAGE(!text.empty(), id);
}

TEST_CASE("everything on sale and every event has its name") {
    const std::map<std::string, std::string> texts = ShippedTexts();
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
