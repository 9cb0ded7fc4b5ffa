#pragma once

#include <doctest/doctest.h>

/// Every test includes this first: failed checks then show texts where they would show addresses.
template <>
struct doctest::StringMaker<const char*> {
    static String convert(const char* text) { return text ? text : "null"; }
};
