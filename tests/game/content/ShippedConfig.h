#pragma once

#include <doctest/doctest.h>

#include "engine/files/Files.h"
#include "engine/xml/XmlDocument.h"

/// The root element of a config document that ships with the game: "Main/DefsConfig".
inline Engine::XmlNode ShippedConfig(const std::string& name) {
    return Engine::XmlDocument::Parse(Engine::Files::ReadText("content/app/Configs/" + name + ".xml")).Root();
}

template <class Config>
Config ReadShipped(const std::string& name) {
    CAPTURE(name);
    Config config;
    CHECK(config.Load(ShippedConfig(name)));
    return config;
}
