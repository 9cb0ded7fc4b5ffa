/*
 * Carries the outcome of loading or saving a document as a success flag and an exception in the
 * base class and, for loads, a finer type and the document itself. Load results are made by named
 * factories through a private constructor that derives the flag from the type, so the two agree
 * from the start.
 */
#pragma once

#include "ql/core/Result.h"
#include "runtime/Format.h"

namespace QL {

/// What became of loading a document: the document, or why there is none.
template <class ResultType, class DocumentType>
struct DocumentLoadResult : CustomResult {
    static DocumentLoadResult Loaded(DocumentType document) {
        return {ResultType::Loaded, std::move(document), {}};
    }
    static DocumentLoadResult Failed(Runtime::ExceptionPtr exception = {}) {
        return {ResultType::Failed, {}, std::move(exception)};
    }
    static DocumentLoadResult NotFound(Runtime::ExceptionPtr exception = {}) {
        return {ResultType::NotFound, {}, std::move(exception)};
    }
    /// The text is not of the document's format.
    static DocumentLoadResult Invalid(Runtime::ExceptionPtr exception = {}) {
        return {ResultType::Invalid, {}, std::move(exception)};
    }

    std::string ToString() const {
        return Runtime::Format("Type: {0}, Document: {1}, Exception: {2}", Type, DocumentName(), Exception);
    }

    ResultType Type;
    DocumentType Document;

private:
    DocumentLoadResult(ResultType type, DocumentType document, Runtime::ExceptionPtr exception)
        : CustomResult(type == ResultType::Loaded, std::move(exception)),
          Type(type),
          Document(std::move(document)) {}

    // Names the type only, for ToString. A document held by pointer is dereferenced, so a
    // polymorphic one shows its actual class; the null test must come first, since results other
    // than Loaded hold an empty document.
    std::string DocumentName() const {
        if (!Document) return {};
        if constexpr (requires { *Document; })
            return Runtime::ShortTypeName(typeid(*Document));
        else
            return Runtime::ShortTypeName(typeid(Document));
    }
};

struct DocumentSaveResult : CustomResult {
    static DocumentSaveResult Saved() { return {true, {}}; }
    static DocumentSaveResult Failed(Runtime::ExceptionPtr exception) {
        return {false, std::move(exception)};
    }

private:
    using CustomResult::CustomResult;
};

}  // namespace QL
