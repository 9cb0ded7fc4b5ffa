#pragma once

#include <doctest/doctest.h>

#include "engine/xml/XmlDocument.h"
#include "game/config/ConfigParser.h"

/// A config record read from its XML text; what the reading throws goes to the caller.
template <class Record>
Record Read(const char* xml) {
    Record record;
    const bool wasRead = Rerorod::ConfigParser().ParseConfig(record, Engine::XmlDocument::Parse(xml).Root());
    CHECK(wasRead);
    return record;
}
