#pragma once

#include "engine/files/Resources.h"
#include "support/Player.h"

/// In place of the shipped "<cross_promos/>".
inline constexpr const char* GardenPromo = R"(<cross_promos>
        <cross_promo promo_id="garden" promo_project="Garden" promo_url="market://details?id=com.rerorod.garden"
                     min_level="10" duration="2d" timeout_to_next_promo="1d" platforms="ios,google" action_type="Install">
            <rewards>
                <reward name="Soft" type="Currency" value="70"/>
                <reward name="LetterClue" type="Booster" value="2"/>
            </rewards>
        </cross_promo></cross_promos>)";

inline void AddGardenPictures() {
    Engine::Resources& files = Engine::Resources::Shared();
    files.Add("CrossPromo/garden_window.svg", files.Bytes("Sales/sale_gift_background").value());
    files.Add("CrossPromo/garden_button.svg", files.Bytes("Sales/sale_gift_icon").value());
}

/// For Launch::Prepare: another game to promote, with its pictures.
inline void AdvertiseGarden() {
    EditConfig("Main/ExternalPromoConfig", "<cross_promos/>", GardenPromo);
    AddGardenPictures();
}
