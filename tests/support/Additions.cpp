/*
 * Takes certain purchases, enabled tests and events out of the game's configuration files and puts
 * the shortened files back into the shared resources. The configurations must be loaded
 * beforehand, as a missing one throws.
 */
#include "support/Additions.h"

#include "engine/files/Resources.h"
#include "engine/xml/XmlDocument.h"

std::string WithoutAdditions(const std::string& config) {
    // The bars around each name make whole names match, not parts of them. An event stays if its
    // id contains its start, with 2024-05-01 written as 2024_05_01.
    constexpr const char* Additions =
        "//purchase[@pack_type='Sale' and not(contains('|starter|weekly|coins_for_ad|gift|second_wind|', "
        "concat('|', @name, '|')))]"
        "|//testing[@enabled='true']"
        // The calendar's own rounds have their first day in their ids.
        "|//event[@start_time and not(contains(@id, translate(@start_time, '-', '_')))]";
    const auto document = Engine::XmlDocument::Parse(config);
    const std::vector<Engine::XmlNode> additions = document.SelectAll(Additions);
    for (Engine::XmlNode addition : additions) addition.Remove();
    // Without a removal the original text is returned, not a rewritten copy.
    return additions.empty() ? config : document.ToMarkup();
}

void WithdrawAdditions() {
    Engine::Resources& files = Engine::Resources::Shared();
    for (const std::string config : {"Events/CascadeEventConfig", "Events/TournamentConfig",
                                     "Main/AbTestConfig", "Main/PurchasesConfig"}) {
        const std::string file = "Configs/" + config + ".xml";
        files.Add(file, WithoutAdditions(files.Text(file).value()));
    }
}
