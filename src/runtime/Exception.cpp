/*
 * Records the call stack when an exception is created and turns it into text only when a trace is
 * asked for. A caught exception of another family is wrapped so that callers can read it as an
 * Exception, while the original object stays held for rethrowing. For a trace, each recorded
 * address goes through the dynamic linker's symbol lookup and the demangler; the full text then
 * follows the chain of inner exceptions.
 */
#include "runtime/Exception.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

#include <cstdio>
#include <cstdlib>
#include <iterator>

namespace Runtime {

std::string Demangle(const char* symbol) {
    int status = 0;
    // The demangler allocates its result with malloc, hence free as the deleter. It returns null
    // for a name it cannot read, which then comes back unchanged.
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(symbol, nullptr, nullptr, &status),
                                                      std::free);
    return name ? name.get() : symbol;
}

namespace {

/// Stands for an exception of another family; its stack is that of the place which caught it.
class ForeignException : public Exception {
public:
    ForeignException(const std::type_info& type, std::string message)
        : Exception(std::move(message)), _typeName(ShortTypeName(type)) {}
    std::string TypeName() const override { return _typeName; }

private:
    std::string _typeName;
};

std::string FunctionName(void* address) {
    Dl_info info{};
    const bool found = dladdr(address, &info) != 0;
    if (found && info.dli_sname) return Demangle(info.dli_sname);
    // The place within its program or library, as symbol readers take it.
    char text[32];
    const auto base = reinterpret_cast<uintptr_t>(info.dli_fbase);
    // Without a symbol the offset is printed: 0x5010 in a library loaded at 0x5000 gives +0x10. If
    // the lookup fails, the base is zero and the whole address appears.
    std::snprintf(text, sizeof(text), "+0x%zx",
                  static_cast<size_t>(reinterpret_cast<uintptr_t>(address) - base));
    return (found && info.dli_fname ? info.dli_fname : "") + std::string(text);
}

}  // namespace

ExceptionPtr::ExceptionPtr(std::exception_ptr thrown) : _thrown(std::move(thrown)) {
    if (!_thrown) return;
    try {
        std::rethrow_exception(_thrown);
    } catch (const Exception& exception) {
        // The pointer stays valid after the catch block because _thrown shares ownership of this
        // object.
        _exception = &exception;
        return;
    } catch (const std::exception& exception) {
        _foreign = std::make_shared<ForeignException>(typeid(exception), exception.what());
    } catch (...) {
        const std::type_info& type = *abi::__cxa_current_exception_type();
        _foreign = std::make_shared<ForeignException>(type, "Thrown without a message");
    }
    _exception = _foreign.get();
}

ExceptionPtr ExceptionPtr::Current() {
    return ExceptionPtr(std::current_exception());
}

void ExceptionPtr::Rethrow() const {
    if (!_thrown) throw NullReferenceException("There is no exception to throw again");
    std::rethrow_exception(_thrown);
}

Exception::Exception(std::string message, ExceptionPtr inner)
    : _message(std::move(message)), _inner(std::move(inner)) {
    void* frames[48];
    const int count = backtrace(frames, static_cast<int>(std::size(frames)));
    _frames.assign(frames, frames + count);
}

std::string Exception::TypeName() const {
    return ShortTypeName(typeid(*this));
}

std::string Exception::StackTrace() const {
    std::string text;
    for (void* const frame : _frames) {
        // A frame holds the address behind the call, which may belong to the next function already.
        const std::string name = FunctionName(static_cast<char*>(frame) - 1);
        // Leading constructor frames are left out, judged by the name before its parenthesis. Once
        // a line is written, later frames are kept whatever their name.
        const bool ownConstructor = text.empty() && name.substr(0, name.find('(')).ends_with("Exception");
        if (ownConstructor) continue;
        if (!text.empty()) text += '\n';
        text += name;
    }
    return text;
}

std::string Exception::ToString() const {
    std::string text = TypeName() + ": " + _message + '\n' + StackTrace();
    if (_inner) text += "\nCaused by " + _inner->ToString();
    return text;
}

}  // namespace Runtime
