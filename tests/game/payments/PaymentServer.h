#pragma once

#include <algorithm>
#include <mutex>

#include "ql/docs/EncodingUtils.h"
#include "ql/json/JsonValue.h"
#include "runtime/Format.h"
#include "support/LoopbackServer.h"

/// Keeps payments as YooKassa does, for the shop "7" with the key "secret".
class PaymentServer {
public:
    struct Payment {
        std::string Key;
        std::string Request;
        std::string Status = "pending";
    };

    std::string Url() const { return _server.Url(""); }

    std::vector<Payment> Payments() {
        const std::lock_guard lock(_mutex);
        return _payments;
    }
    /// Of the latest: what the player did on its page. Empty when the service does not know it any more.
    void SetStatus(const std::string& status) {
        const std::lock_guard lock(_mutex);
        _payments.at(_payments.size() - 1).Status = status;
    }
    /// For every request; empty for the service's own.
    void AnswerWith(const std::string& answer) {
        const std::lock_guard lock(_mutex);
        _answer = answer;
    }

private:
    std::string Serve(const std::string& request) {
        const std::lock_guard lock(_mutex);
        if (!_answer.empty()) return _answer;
        if (Header(request, "Authorization") != "Basic " + QL::EncodingUtils::StringToBase64("7:secret"))
            return LoopbackServer::Answer("401 Unauthorized", "", "{}");
        const std::string get = "GET /v3/payments/order-";
        if (request.starts_with(get)) return Describe(std::stoul(request.substr(get.size())));

        const std::string key = Header(request, "Idempotence-Key");
        if (!request.starts_with("POST /v3/payments ") || key.empty())
            return LoopbackServer::Answer("400 Bad Request", "", "{}");
        const auto index =
            static_cast<size_t>(std::ranges::find(_payments, key, &Payment::Key) - _payments.begin());
        if (index == _payments.size())
            _payments.push_back({key, request.substr(request.find("\r\n\r\n") + 4)});
        return Describe(index);
    }

    std::string Describe(size_t index) const {
        using Object = QL::JsonValue::Object;
        const std::string id = Runtime::Format("order-{0}", index);
        const std::string& status = _payments.at(index).Status;
        if (status.empty())
            return LoopbackServer::Answer(
                "404 Not Found", "",
                R"({"type":"error","code":"not_found","description":"Payment doesn't exist"})");
        const Object page{{"type", "redirect"}, {"confirmation_url", "https://pay.example/" + id}};
        const Object payment{
            {"id", id}, {"status", status}, {"paid", status == "succeeded"}, {"confirmation", page}};
        return LoopbackServer::Answer("200 OK", "", QL::JsonValue(payment).ToString());
    }

    static std::string Header(const std::string& request, const std::string& name) {
        const size_t line = request.find(name + ": ");
        if (line == std::string::npos) return {};
        const size_t value = line + name.size() + 2;
        return request.substr(value, request.find('\r', value) - value);
    }

    std::mutex _mutex;
    std::vector<Payment> _payments;
    std::string _answer;
    LoopbackServer _server{[this](const std::string& request) { return Serve(request); }};
};
