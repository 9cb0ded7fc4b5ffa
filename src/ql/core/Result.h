#pragma once

#include <concepts>
#include <utility>

#include "runtime/Exception.h"

namespace QL {

/// What an operation hands back instead of throwing: its value, or the exception that kept it from one.
template <class T>
class Result {
public:
    Result(T value) : _value(std::move(value)) {}
    /// Without an exception it is a success after all, with a default value.
    Result(Runtime::ExceptionPtr exception) : Exception(std::move(exception)), _value() {}

    bool Success() const { return !Exception; }

    T ValueOrDefault(T missing = T()) const { return Success() ? _value : std::move(missing); }
    /// Makes the default only when it is needed.
    template <std::invocable Factory>
        requires(!std::convertible_to<Factory, T>)
    T ValueOrDefault(const Factory& missing) const {
        return Success() ? _value : missing();
    }

    Runtime::ExceptionPtr Exception;

private:
    T _value;
};

/// The outcome of an operation without a value.
struct EmptyResult {
    static EmptyResult Ok() { return {}; }
    static EmptyResult Of(Runtime::ExceptionPtr exception) { return {std::move(exception)}; }

    bool Success() const { return !Exception; }

    Runtime::ExceptionPtr Exception;
};

/// The base of results that say more than success: an operation may have succeeded in spite of an exception.
class CustomResult {
public:
    CustomResult(bool success, Runtime::ExceptionPtr exception)
        : Exception(std::move(exception)), _success(success) {}

    bool Success() const { return _success; }

    Runtime::ExceptionPtr Exception;

private:
    bool _success;
};

}  // namespace QL
