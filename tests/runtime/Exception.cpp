/*
 * Checks that exceptions carry their type name, message, stack and cause, whether they were thrown
 * or just made. Catch turns a thrown value into an ExceptionPtr, which can be asked for its type
 * and thrown again with that type intact. This holds for the runtime's own exceptions, the
 * standard ones and types outside both families.
 */
#include "runtime/Exception.h"

#include <doctest/doctest.h>

#include <stdexcept>

using namespace Runtime;

// Outside any unnamed namespace: only exported functions have names in a stack.
[[gnu::noinline]] ExceptionPtr MakeReportedException() {
    return ExceptionPtr::Make<FormatException>("never thrown");
}

// Has no base class, so there is no message to ask for, just a type.
struct Oddity {};

template <class Thrown>
static ExceptionPtr Catch(const Thrown& thrown) {
    try {
        throw thrown;
    } catch (...) {
        // Current finds an exception only while a handler is running, so it must be called inside
        // the catch.
        return ExceptionPtr::Current();
    }
}

TEST_CASE("an exception remembers its stack and its cause without being thrown") {
    const ExceptionPtr reported = MakeReportedException();
    CHECK(reported->TypeName() == "FormatException");
    CHECK(reported->StackTrace().find("MakeReportedException") != std::string::npos);

    const ArgumentNullException outer("outer", reported);
    CHECK(outer.Inner() == reported);
    const std::string text = outer.ToString();
    CHECK(text.starts_with("ArgumentNullException: outer\n"));
    CHECK(text.find("Caused by FormatException: never thrown\n") != std::string::npos);
}

TEST_CASE("caught exceptions of every family can be looked at and thrown again") {
    const ExceptionPtr own = Catch(ArgumentOutOfRangeException("own"));
    CHECK(own->Message() == "own");
    // As accepts a base class of the held exception and gives null for an unrelated type.
    CHECK(own.As<ArgumentException>() != nullptr);
    CHECK(own.As<FormatException>() == nullptr);
    CHECK_THROWS_AS(own.Rethrow(), ArgumentOutOfRangeException);

    const ExceptionPtr standard = Catch(std::out_of_range("standard"));
    CHECK(standard->Message() == "standard");
    CHECK(standard->TypeName() == "out_of_range");
    CHECK_THROWS_AS(standard.Rethrow(), std::out_of_range);

    const ExceptionPtr other = Catch(Oddity());
    CHECK(other->TypeName() == "Oddity");
    CHECK_THROWS_AS(other.Rethrow(), Oddity);

    CHECK_FALSE(ExceptionPtr::Current());
    CHECK_THROWS_AS(ExceptionPtr().Rethrow(), NullReferenceException);
}
