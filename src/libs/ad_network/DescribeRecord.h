#pragma once

#include "runtime/Describe.h"

/// Describes a record whose members, up to 64, stand in documents under their own names and in this order.
#define DESCRIBE_RECORD(Class, area, ...)                         \
    DESCRIBE(Class, "Quenlor.OstrelAdNetwork." area "." #Class) { \
        using Record = Class;                                     \
        OSTREL_RESCAN(OSTREL_MEMBERS(__VA_ARGS__))                \
    }

// A macro cannot call itself, but it can leave a call for the next scan.
#define OSTREL_MEMBERS(name, ...)      \
    type.member(#name, &Record::name); \
    __VA_OPT__(OSTREL_MORE_MEMBERS OSTREL_PARENTHESES(__VA_ARGS__))
#define OSTREL_MORE_MEMBERS() OSTREL_MEMBERS
#define OSTREL_PARENTHESES ()
#define OSTREL_RESCAN(...) OSTREL_SCAN16(OSTREL_SCAN16(OSTREL_SCAN16(OSTREL_SCAN16(__VA_ARGS__))))
#define OSTREL_SCAN16(...) OSTREL_SCAN4(OSTREL_SCAN4(OSTREL_SCAN4(OSTREL_SCAN4(__VA_ARGS__))))
#define OSTREL_SCAN4(...) OSTREL_SCAN(OSTREL_SCAN(OSTREL_SCAN(OSTREL_SCAN(__VA_ARGS__))))
#define OSTREL_SCAN(...) __VA_ARGS__
