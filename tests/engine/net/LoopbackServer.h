#pragma once

#include <functional>
#include <memory>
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
    static constexpr const char* Stall = "stall";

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
    std::vector<int> _stalled;
    std::thread _thread;
};
