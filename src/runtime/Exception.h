#pragma once

#include <exception>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

namespace Runtime {

class Exception;

/// A caught exception, kept alive: it can be looked at, logged, stored and thrown again. Exceptions that are
/// not of this family (those of the standard library) are presented as an Exception that carries their
/// message, and come back as themselves when rethrown.
class ExceptionPtr {
public:
    ExceptionPtr() = default;

    /// The exception that the surrounding catch block handles.
    static ExceptionPtr Current();

    /// An exception that is made to be reported, not thrown.
    template <class E, class... Args>
    static ExceptionPtr Make(Args&&... args) {
        return ExceptionPtr(std::make_exception_ptr(E(std::forward<Args>(args)...)));
    }

    explicit operator bool() const { return _exception != nullptr; }
    const Exception& operator*() const { return *_exception; }
    const Exception* operator->() const { return _exception; }
    bool operator==(const ExceptionPtr& other) const { return _exception == other._exception; }

    /// The exception as an E, or null when it is something else.
    template <class E>
    const E* As() const {
        return dynamic_cast<const E*>(_exception);
    }

    [[noreturn]] void Rethrow() const;

private:
    explicit ExceptionPtr(std::exception_ptr thrown);

    std::exception_ptr _thrown;
    std::shared_ptr<const Exception> _foreign;
    const Exception* _exception = nullptr;
};

/// The base of the house's exceptions: a message, the exception that caused it, and the stack of its
/// creation, so that it can be logged without being thrown.
class Exception : public std::exception {
public:
    explicit Exception(std::string message = {}, ExceptionPtr inner = {});

    const std::string& Message() const { return _message; }
    const ExceptionPtr& Inner() const { return _inner; }
    const char* what() const noexcept override { return _message.c_str(); }

    /// The class name without its namespace, as logs and crash reports group by it.
    virtual std::string TypeName() const;
    /// The functions that led here, innermost first, one a line.
    virtual std::string StackTrace() const;
    /// Type, message, inner exceptions and stack.
    std::string ToString() const;

private:
    std::string _message;
    ExceptionPtr _inner;
    std::vector<void*> _frames;
};

struct ArgumentException : Exception {
    using Exception::Exception;
};
struct ArgumentNullException : ArgumentException {
    using ArgumentException::ArgumentException;
};
struct ArgumentOutOfRangeException : ArgumentException {
    using ArgumentException::ArgumentException;
};
struct FormatException : Exception {
    using Exception::Exception;
};
struct InvalidCastException : Exception {
    using Exception::Exception;
};
struct InvalidOperationException : Exception {
    using Exception::Exception;
};
struct IOException : Exception {
    using Exception::Exception;
};
struct KeyNotFoundException : Exception {
    using Exception::Exception;
};
struct NotSupportedException : Exception {
    using Exception::Exception;
};
struct NullReferenceException : Exception {
    using Exception::Exception;
};
struct ObjectDisposedException : InvalidOperationException {
    using InvalidOperationException::InvalidOperationException;
};
struct OperationCanceledException : Exception {
    using Exception::Exception;
};
struct OverflowException : Exception {
    using Exception::Exception;
};
struct TimeoutException : Exception {
    using Exception::Exception;
};

/// "Namespace.Class" and "Class" of a C++ type: the described name when the type is described.
/// The name in the source of what a compiled symbol stands for, as far as it tells.
std::string Demangle(const char* symbol);
std::string FullTypeName(const std::type_info& type);
std::string ShortTypeName(const std::type_info& type);

template <class T>
std::string FullTypeName() {
    return FullTypeName(typeid(T));
}
template <class T>
std::string ShortTypeName() {
    return ShortTypeName(typeid(T));
}

}  // namespace Runtime
