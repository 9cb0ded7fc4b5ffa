#pragma once

#include <string>

#include "ql/log/Log.h"
#include "runtime/Exception.h"
#include "runtime/Format.h"
#include "services/store/IStore.h"

namespace QL {
class Args;
}  // namespace QL

namespace QL::Store {

// None of these is thrown: they are made to be logged, and crash reports group by their names.

struct InitializationFailedException : Runtime::Exception {
    explicit InitializationFailedException(Services::InitializationFailureReason reason)
        : Exception(Runtime::Format("Can't initialize IAP. Reason: {0}", reason)) {}
};

struct NotInitializedException : Runtime::Exception {
    NotInitializedException() : Exception("IAP isn't initialized") {}
};

struct ProductNotFoundException : Runtime::Exception {
    explicit ProductNotFoundException(const std::string& productId)
        : Exception("Product '" + productId + "' not found") {}
};

struct TransactionAlreadyPendingException : Runtime::Exception {
    explicit TransactionAlreadyPendingException(const std::string& productId)
        : Exception("Product '" + productId + "' can't be purchased now. Transaction is already pending") {}
};

struct ReceiptParseException : Runtime::Exception {
    ReceiptParseException(const std::string& productId, Runtime::ExceptionPtr inner)
        : Exception("Failed to parse receipt for '" + productId + "'", std::move(inner)) {}
};

struct PurchaseFailedException : Runtime::Exception {
    explicit PurchaseFailedException(const Services::StoreFailure& failure)
        : Exception(Runtime::Format("Can't purchase '{0}': reason: {1}, error: {2}, "
                                    "product: {0}, short reason: {1}, description: '{3}'",
                                    failure.ProductId, failure.Reason, failure.ErrorCode, failure.Message)) {}
};

template <class E, class... Args>
void Report(Args&&... args) {
    Log::TraceException(Runtime::ExceptionPtr::Make<E>(std::forward<Args>(args)...), true);
}

}  // namespace QL::Store
