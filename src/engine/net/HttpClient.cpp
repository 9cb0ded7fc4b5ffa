#include "engine/net/HttpClient.h"

#include <curl/curl.h>
#include <openssl/ssl.h>

#include "engine/net/Certificate.h"
#include "runtime/Numbers.h"
#include "runtime/Text.h"

namespace Engine {

namespace {

std::string ErrorText(CURLcode code, const char* detail) {
    switch (code) {
        case CURLE_COULDNT_RESOLVE_HOST:
        case CURLE_COULDNT_RESOLVE_PROXY:
            return "Cannot resolve destination host";
        case CURLE_COULDNT_CONNECT:
            return "Cannot connect to destination host";
        case CURLE_OPERATION_TIMEDOUT:
            return "Request timeout";
        case CURLE_GOT_NOTHING:
            return "Received no data in response";
        case CURLE_SSL_CONNECT_ERROR:
        case CURLE_SSL_CERTPROBLEM:
        case CURLE_SSL_CIPHER:
        case CURLE_SSL_CACERT_BADFILE:
        case CURLE_PEER_FAILED_VERIFICATION:
            return std::string("SSL error: ") + detail;
        default:
            return *detail ? detail : curl_easy_strerror(code);
    }
}

int TrustOnlyKey(X509_STORE_CTX* context, void* publicKey) {
    unsigned char* bytes = nullptr;
    const int length = i2d_X509(X509_STORE_CTX_get0_cert(context), &bytes);
    if (length <= 0) return 0;
    const std::string key = PublicKeyText({reinterpret_cast<char*>(bytes), static_cast<size_t>(length)});
    OPENSSL_free(bytes);
    const bool trusted = key == *static_cast<const std::string*>(publicKey);
    X509_STORE_CTX_set_error(context, trusted ? X509_V_OK : X509_V_ERR_CERT_UNTRUSTED);
    return trusted;
}

}  // namespace

/// One request inside libcurl, from Send until the call is done.
class HttpClient::Transfer {
public:
    Transfer(CURLM* multi, std::shared_ptr<HttpCall> call) : _multi(multi), _call(std::move(call)) {
        Set(CURLOPT_PRIVATE, this);
        Set(CURLOPT_ERRORBUFFER, _errorDetail);
        Set(CURLOPT_NOSIGNAL, 1L);
        Set(CURLOPT_QUICK_EXIT, 1L);  // an aborted request does not wait for its name look-up
        SetRequest(_call->Request());
        SetAnswer();
        curl_multi_add_handle(_multi, _easy);
    }
    ~Transfer() {
        _call->Abort();
        curl_multi_remove_handle(_multi, _easy);
        curl_easy_cleanup(_easy);
        curl_slist_free_all(_headers);
    }

    bool IsDone() const { return _call->IsDone(); }

    void Finish(CURLcode code) {
        if (code == CURLE_OK)
            _call->Complete();
        else
            _call->Fail(HttpResult::ConnectionError, ErrorText(code, _errorDetail));
    }

private:
    template <class T>
    void Set(CURLoption option, T value) {
        curl_easy_setopt(_easy, option, value);
    }

    void SetRequest(const HttpRequest& request) {
        Set(CURLOPT_URL, request.Url.c_str());
        Set(CURLOPT_PROTOCOLS_STR, "http,https");
        Set(CURLOPT_FOLLOWLOCATION, 1L);
        Set(CURLOPT_MAXREDIRS, 5L);
        const bool secure = Runtime::ToLower(request.Url).starts_with("https:");
        Set(CURLOPT_REDIR_PROTOCOLS_STR, secure ? "https" : "http,https");
        Set(CURLOPT_TIMEOUT, static_cast<long>(request.TimeoutSeconds));

        if (request.Method == HttpMethod::Head) Set(CURLOPT_NOBODY, 1L);
        if (request.Method == HttpMethod::Post || request.Method == HttpMethod::Put) {
            Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.Body.size()));
            Set(CURLOPT_POSTFIELDS, request.Body.data());
            if (request.Method == HttpMethod::Put) Set(CURLOPT_CUSTOMREQUEST, "PUT");
            AddHeader("Expect:");  // no extra round trip before the body
            if (request.Headers.Get("Content-Type").empty() && !request.Body.empty()) {
                AddHeader("Content-Type: application/octet-stream");
            }
        }
        for (const auto& [name, value] : request.Headers)
            AddHeader(value.empty() ? name + ";" : name + ": " + value);
        Set(CURLOPT_HTTPHEADER, _headers);

        if (!request.PublicKey.empty()) TrustOnly(request.PublicKey);
    }

    void AddHeader(const std::string& line) { _headers = curl_slist_append(_headers, line.c_str()); }

    /// The key alone decides, so the connection must not be shared with requests that trust otherwise.
    void TrustOnly(const std::string& publicKey) {
        Set(
            CURLOPT_SSL_CTX_FUNCTION, +[](CURL*, void* context, void* key) {
                SSL_CTX_set_cert_verify_callback(static_cast<SSL_CTX*>(context), &TrustOnlyKey, key);
                return CURLE_OK;
            });
        Set(CURLOPT_SSL_CTX_DATA, &publicKey);
        Set(CURLOPT_SSL_VERIFYHOST, 0L);
        Set(CURLOPT_SSL_SESSIONID_CACHE, 0L);
        Set(CURLOPT_FRESH_CONNECT, 1L);
        Set(CURLOPT_FORBID_REUSE, 1L);
    }

    void SetAnswer() {
        Set(CURLOPT_SUPPRESS_CONNECT_HEADERS, 1L);
        Set(CURLOPT_HEADERDATA, _call.get());
        Set(
            CURLOPT_HEADERFUNCTION, +[](char* data, size_t, size_t length, void* call) {
                ReceiveLine(*static_cast<HttpCall*>(call), Runtime::Trim({data, length}));
                return length;
            });
        Set(CURLOPT_WRITEDATA, _call.get());
        Set(
            CURLOPT_WRITEFUNCTION, +[](char* data, size_t, size_t length, void* call) -> size_t {
                return static_cast<HttpCall*>(call)->ReceiveBody({data, length}) ? length
                                                                                 : CURL_WRITEFUNC_ERROR;
            });
    }

    static void ReceiveLine(HttpCall& call, std::string_view line) {
        const size_t colon = line.find(':');
        if (line.starts_with("HTTP/")) {
            const std::string_view code = line.substr(std::min(line.size(), line.find(' ') + 1)).substr(0, 3);
            call.ReceiveStatus(Runtime::ParseStrictInteger(code).value_or(0), std::string(line));
        } else if (colon != std::string_view::npos) {
            try {
                call.ReceiveHeader(std::string(line.substr(0, colon)),
                                   std::string(Runtime::Trim(line.substr(colon + 1))));
            } catch (const Runtime::ArgumentException&) {
                // A malformed line says nothing that anybody could ask for.
            }
        }
    }

    CURLM* _multi;
    CURL* _easy = curl_easy_init();
    curl_slist* _headers = nullptr;
    char _errorDetail[CURL_ERROR_SIZE] = "";
    std::shared_ptr<HttpCall> _call;
};

HttpClient::HttpClient() {
    static const CURLcode initialised = curl_global_init(CURL_GLOBAL_DEFAULT);
    _multi = initialised == CURLE_OK ? curl_multi_init() : nullptr;
    if (!_multi) throw Runtime::InvalidOperationException("The network library cannot start");
}

HttpClient::~HttpClient() {
    _transfers.clear();
    curl_multi_cleanup(_multi);
}

std::shared_ptr<HttpCall> HttpClient::Send(HttpRequest request) {
    auto call = std::make_shared<HttpCall>(std::move(request));
    _transfers.push_back(std::make_unique<Transfer>(_multi, call));
    return call;
}

void HttpClient::Poll() {
    // One turn may take in as little as 160 KB, and a still screen has only a few frames a second.
    int count = 0, ready = 1;
    for (int turn = 0; turn < 10 && ready > 0; ++turn) {
        curl_multi_perform(_multi, &count);
        curl_multi_poll(_multi, nullptr, 0, 0, &ready);
    }
    while (const CURLMsg* message = curl_multi_info_read(_multi, &count)) {
        Transfer* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        transfer->Finish(message->data.result);
    }
    std::erase_if(_transfers, [](const auto& transfer) { return transfer->IsDone(); });
}

}  // namespace Engine
