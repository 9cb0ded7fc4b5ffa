#pragma once

#include "engine/net/HttpRequest.h"

namespace Engine {

/// Success includes "304 Not Modified". ConnectionError: no complete answer came. ProtocolError: the server
/// answered with a status from 400 on. DataProcessingError: the answer came but could not be taken in, being
/// too large or the disk full.
enum class HttpResult : int32_t { InProgress, Success, ConnectionError, ProtocolError, DataProcessingError };

/// A request on its way, and then its answer. It goes on when nobody holds it any more.
class HttpCall {
public:
    explicit HttpCall(HttpRequest request);
    HttpCall(const HttpCall&) = delete;
    HttpCall& operator=(const HttpCall&) = delete;

    const HttpRequest& Request() const { return _request; }
    /// Ends the call at once, as a ConnectionError; does nothing when it is done.
    void Abort();

    bool IsDone() const { return _result != HttpResult::InProgress; }
    HttpResult Result() const { return _result; }
    /// From 0 to 1; it stays 0 while the server has not told the size.
    float Progress() const;
    int64_t DownloadedBytes() const { return _downloaded; }

    /// 0 when no complete answer came.
    int64_t Status() const { return _status; }
    const HttpHeaders& Headers() const { return _headers; }
    /// Also that of an error page; empty when the body went to a file.
    const std::string& Body() const { return _body; }
    std::string Text() const;
    /// Empty after a success. The words "Cannot resolve", "Cannot connect", "SSL", "timeout" and "Received no
    /// data" tell the kinds of connection errors apart.
    const std::string& Error() const { return _error; }

    // What the transport reports, in this order. A redirect begins anew with its status.
    void ReceiveStatus(int64_t status, std::string statusLine);
    void ReceiveHeader(const std::string& name, std::string value);
    /// False when the call is done, be it that it refused the body.
    bool ReceiveBody(std::string_view part);
    void Complete();
    void Fail(HttpResult result, std::string error);

private:
    bool GoesToFile() const;
    /// 0 when the server did not tell.
    int64_t AnnouncedSize() const;

    HttpRequest _request;
    HttpResult _result = HttpResult::InProgress;
    int64_t _status = 0;
    std::string _statusLine;
    HttpHeaders _headers;
    int64_t _downloaded = 0;
    std::string _body;
    std::string _unfinishedFile;
    std::string _error;
};

}  // namespace Engine
