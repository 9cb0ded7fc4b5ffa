/*
 * Checks how delegates compare, call and let go of their targets. A delegate is made from a free
 * function, from an object and its method, or from an object, a key and a lambda. Owners that live
 * in a shared_ptr are watched without being kept alive, and plain objects on the stack work as
 * well.
 */
#include "runtime/Delegate.h"

#include <doctest/doctest.h>

using namespace Runtime;

namespace {

// The base class lets a delegate find the shared owner behind a raw pointer.
struct Listener : std::enable_shared_from_this<Listener> {
    virtual ~Listener() = default;
    int Add(int number) { return Sum += number; }
    virtual int Subtract(int number) { return Sum -= number; }
    int Read(int) const { return Sum; }
    int Sum = 0;
};

int Double(int number) {
    return number * 2;
}
int Triple(int number) {
    return number * 3;
}

using Number = Delegate<int(int)>;

}  // namespace

TEST_CASE("delegates are equal when they name the same function of the same object") {
    Listener one, two;
    const Number all[] = {
        Number(),
        Number(&Double),
        Number(&Triple),
        Number(&one, &Listener::Add),
        Number(&two, &Listener::Add),
        Number(&one, &Listener::Subtract),
        Number(&one, &Listener::Read),
        Number(&one, "first", [](int number) { return number; }),
        Number(&one, "second", [](int number) { return number; }),
    };
    for (const Number& a : all) {
        // Two entries may be equal just when they are the same element, so the nine differ
        // pairwise.
        for (const Number& b : all) CHECK((a == b) == (&a == &b));
    }
    CHECK(Number(&one, &Listener::Add) == all[3]);
    // The key decides, not the body of the lambda.
    CHECK(Number(&one, "first", [](int) { return 0; }) == all[7]);
    CHECK_FALSE(all[0]);
    CHECK(all[1](4) == 8);
    CHECK(all[3](4) == 4);
    // The calls share one Sum: 4 after Add, 3 after Subtract, which Read then returns.
    CHECK(all[5](1) == 3);
    CHECK(all[6](0) == 3);
    CHECK(two.Sum == 0);
}

TEST_CASE("a delegate does not outlive its owner, nor keep it") {
    auto listener = std::make_shared<Listener>();
    const Number add(listener.get(), &Listener::Add);
    // Captures a raw pointer, since a shared_ptr in the lambda would keep the listener alive.
    const Number lambda(listener.get(), "key", [raw = listener.get()](int) { return raw->Sum; });
    CHECK(add(5) == 5);
    CHECK(lambda(0) == 5);
    listener.reset();
    // With the owner gone the method is not run, and the result is int's zero.
    CHECK(add(5) == 0);
    CHECK(lambda(0) == 0);
}

TEST_CASE("an object at the address of one that has ended is another owner") {
    alignas(Listener) std::byte place[sizeof(Listener)];
    const auto make = [&] {
        // The deleter ends the object but leaves its memory, so the second listener gets the same
        // address.
        return std::shared_ptr<Listener>(new (place) Listener, [](Listener* l) { l->~Listener(); });
    };
    auto listener = make();
    const Number first(listener.get(), &Listener::Add);
    CHECK(first == Number(listener.get(), &Listener::Add));
    listener.reset();
    listener = make();
    CHECK(first != Number(listener.get(), &Listener::Add));
}
