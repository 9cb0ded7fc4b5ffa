#pragma once

#include <arpa/inet.h>
#include <openssl/ssl.h>
#include <signal.h>
#include <sys/socket.h>
#include <unistd.h>

#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

/// A web server on this machine, for as long as it lives: it reads each request whole, sends what the handler
/// makes of it, byte for byte, and closes the connection. With a certificate of its own making it speaks
/// https.
class LoopbackServer {
public:
    enum class Security { Plain, SelfSigned };
    /// Gets the request as it came; the answer Stall keeps the connection open without a word.
    using Handler = std::function<std::string(const std::string& request)>;
    // Compared with the handler's whole answer, so nothing may stand before or after it.
    static constexpr const char* Stall = "stall";
    // The headers go in just before Content-Length, so each of them must bring its own line end.
    // Status "200 OK", no headers and body "hi" give a Content-Length of 2, a blank line and "hi".
    static std::string Answer(const std::string& status, const std::string& headers,
                              const std::string& body) {
        return "HTTP/1.1 " + status + "\r\n" + headers + "Content-Length: " + std::to_string(body.size()) +
               "\r\n\r\n" + body;
    }

    explicit LoopbackServer(Handler handler, Security security = Security::Plain);
    ~LoopbackServer();

    std::string Url(const std::string& path) const;
    /// The certificate in its binary form.
    std::string Certificate() const;

private:
    struct Tls;

    void Run();
    void Serve(int connection);

    Handler _handler;
    std::unique_ptr<Tls> _tls;
    int _listener = -1;
    int _port = 0;
    // Filled by the server's thread and read by the destructor after the join, which is why it has
    // no lock.
    std::vector<int> _stalled;
    std::thread _thread;
};

// The certificate signs itself: issuer and subject are the same name, and the key that signs is
// the one it carries. The context keeps references of its own to both, so the destructor can free
// all three.
struct LoopbackServer::Tls {
    Tls() : Context(SSL_CTX_new(TLS_server_method())), Key(EVP_EC_gen("P-256")), Certificate(X509_new()) {
        X509_set_pubkey(Certificate, Key);
        // Both times count in seconds from now, so the certificate is valid for one hour.
        X509_gmtime_adj(X509_getm_notBefore(Certificate), 0);
        X509_gmtime_adj(X509_getm_notAfter(Certificate), 3600);
        X509_NAME* name = X509_get_subject_name(Certificate);
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("test"),
                                   -1, -1, 0);
        X509_set_issuer_name(Certificate, name);
        // The signature covers the fields above, so whatever changes the certificate must come
        // before it.
        X509_sign(Certificate, Key, EVP_sha256());
        SSL_CTX_use_certificate(Context, Certificate);
        SSL_CTX_use_PrivateKey(Context, Key);
    }
    ~Tls() {
        X509_free(Certificate);
        EVP_PKEY_free(Key);
        SSL_CTX_free(Context);
    }

    SSL_CTX* Context;
    EVP_PKEY* Key;
    X509* Certificate;
};

inline LoopbackServer::LoopbackServer(Handler handler, Security security) : _handler(std::move(handler)) {
    signal(SIGPIPE, SIG_IGN);  // clients hang up early in some tests
    if (security == Security::SelfSigned) _tls = std::make_unique<Tls>();
    _listener = socket(AF_INET, SOCK_STREAM, 0);
    // The port stays 0, which lets the system choose a free one; getsockname below finds out
    // which.
    sockaddr_in address = {};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t length = sizeof(address);
    if (bind(_listener, reinterpret_cast<sockaddr*>(&address), length) != 0 || listen(_listener, 16) != 0) {
        throw std::runtime_error("no port for the test's server");
    }
    getsockname(_listener, reinterpret_cast<sockaddr*>(&address), &length);
    _port = ntohs(address.sin_port);
    // Starts last, since Run uses the listener and the certificate. Clients may connect from here
    // on, as the socket is listening already.
    _thread = std::thread(&LoopbackServer::Run, this);
}

// On Linux the shutdown makes the waiting accept fail, which ends Run. The listener is closed
// after the join, so that its number can't pass to another file while the thread still uses it.
inline LoopbackServer::~LoopbackServer() {
    shutdown(_listener, SHUT_RDWR);
    _thread.join();
    close(_listener);
    for (const int connection : _stalled) close(connection);
}

inline std::string LoopbackServer::Url(const std::string& path) const {
    return (_tls ? "https://127.0.0.1:" : "http://127.0.0.1:") + std::to_string(_port) + path;
}

// For a SelfSigned server; a Plain one has no _tls to read from.
inline std::string LoopbackServer::Certificate() const {
    unsigned char* bytes = nullptr;
    const int length = i2d_X509(_tls->Certificate, &bytes);
    std::string certificate(reinterpret_cast<char*>(bytes), length);
    OPENSSL_free(bytes);
    return certificate;
}

inline void LoopbackServer::Run() {
    for (int connection; (connection = accept(_listener, nullptr, nullptr)) >= 0;) Serve(connection);
}

inline void LoopbackServer::Serve(int connection) {
    const std::unique_ptr<SSL, void (*)(SSL*)> ssl(_tls ? SSL_new(_tls->Context) : nullptr, SSL_free);
    // The descriptor stays open when ssl is freed, so a stalled connection outlives this method.
    if (ssl) SSL_set_fd(ssl.get(), connection);
    const auto receive = [&](char* data, int size) {
        return ssl ? SSL_read(ssl.get(), data, size) : static_cast<int>(recv(connection, data, size, 0));
    };
    const auto send = [&](const char* data, int size) {
        return ssl ? SSL_write(ssl.get(), data, size) : static_cast<int>(::send(connection, data, size, 0));
    };

    std::string request;
    // Stands for "not known yet" until the headers have ended; a client that hangs up before that
    // gets no answer.
    size_t wanted = std::string::npos;
    if (!ssl || SSL_accept(ssl.get()) == 1) {
        char buffer[4096];
        for (int count; request.size() < wanted && (count = receive(buffer, sizeof(buffer))) > 0;) {
            request.append(buffer, count);
            const size_t end = request.find("\r\n\r\n");
            if (end == std::string::npos) continue;
            const size_t length = request.find("Content-Length: ");
            // Headers that end at 60 with a Content-Length of 5 make 60 + 4 + 5 = 69 bytes. The
            // name is 16 characters long with its space, and counts only when it stands before the
            // end of the headers.
            wanted = end + 4 + (length < end ? std::stoul(request.substr(length + 16)) : 0);
        }
    }
    if (request.size() >= wanted) {
        const std::string answer = _handler(request);
        if (answer == Stall) {
            _stalled.push_back(connection);
            return;
        }
        // One send may take just a part of the answer, so the rest follows until all is out or the
        // client is gone.
        for (size_t sent = 0; sent < answer.size();) {
            const int count = send(answer.data() + sent, static_cast<int>(answer.size() - sent));
            if (count <= 0) break;
            sent += count;
        }
        if (ssl) SSL_shutdown(ssl.get());
    }
    close(connection);
}
