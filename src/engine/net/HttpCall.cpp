#include "engine/net/HttpCall.h"

#include <unistd.h>

#include <algorithm>

#include "engine/files/Files.h"
#include "runtime/Describe.h"
#include "runtime/Numbers.h"

namespace Engine {

DESCRIBE_ENUM(HttpResult, "Engine.HttpResult", InProgress, Success, ConnectionError, ProtocolError,
              DataProcessingError)

HttpCall::HttpCall(HttpRequest request) : _request(std::move(request)) {}

void HttpCall::Abort() {
    Fail(HttpResult::ConnectionError, "Request aborted");
}

float HttpCall::Progress() const {
    if (_result == HttpResult::Success) return 1;
    const int64_t size = AnnouncedSize();
    return size > 0 ? std::min(1.0f, static_cast<float>(_downloaded) / static_cast<float>(size)) : 0;
}

int64_t HttpCall::AnnouncedSize() const {
    return Runtime::ParseStrictInteger(_headers.Get("Content-Length")).value_or(0);
}

std::string HttpCall::Text() const {
    return Files::DecodeText(_body);
}

void HttpCall::ReceiveStatus(int64_t status, std::string statusLine) {
    _status = status;
    _statusLine = std::move(statusLine);
    _headers = {};
}

void HttpCall::ReceiveHeader(const std::string& name, std::string value) {
    const std::string& earlier = _headers.Get(name);
    _headers.Set(name, earlier.empty() ? std::move(value) : earlier + ", " + value);
}

bool HttpCall::GoesToFile() const {
    return !_request.FilePath.empty() && _request.Method != HttpMethod::Head && _status >= 200 &&
           _status < 300;
}

bool HttpCall::ReceiveBody(std::string_view part) {
    if (IsDone()) return false;
    _downloaded += static_cast<int64_t>(part.size());
    constexpr int64_t mostInMemory = 16 << 20;  // a document that is read from it takes twenty times the room
    const int64_t limit = GoesToFile() ? _request.BodyLimit : std::min(_request.BodyLimit, mostInMemory);
    if (std::max(_downloaded, AnnouncedSize()) > limit) {
        Fail(HttpResult::DataProcessingError, "The body is larger than " + std::to_string(limit) + " bytes");
        return false;
    }
    if (!GoesToFile()) {
        // Growing a large body step by step would cost whole frames.
        if (_body.empty()) _body.reserve(std::max<int64_t>(AnnouncedSize(), 0));
        _body += part;
        return true;
    }
    try {
        if (_unfinishedFile.empty()) {
            // A name of its own: two downloads to the same place must not mix.
            static int count = 0;
            const std::string& path = _request.FilePath;
            _unfinishedFile = path + "." + std::to_string(++count) + std::string(Files::TemporaryExtension);
            Files::CreateFolder(Files::FolderOf(path));
            Files::Delete(_unfinishedFile);
        }
        Files::Append(_unfinishedFile, part);
    } catch (const FileException& exception) {
        Fail(HttpResult::DataProcessingError, exception.Message());
    }
    return !IsDone();
}

void HttpCall::Complete() {
    if (IsDone()) return;
    if (_status >= 400) {
        _result = HttpResult::ProtocolError;
        _error = _statusLine;
        return;
    }
    if (GoesToFile()) {
        if (!ReceiveBody({})) return;  // an empty body makes an empty file
        try {
            Files::Replace(_request.FilePath, _unfinishedFile);
        } catch (const FileException& exception) {
            return Fail(HttpResult::DataProcessingError, exception.Message());
        }
    }
    _result = HttpResult::Success;
}

void HttpCall::Fail(HttpResult result, std::string error) {
    if (IsDone()) return;
    _result = result;
    _error = std::move(error);
    _body.clear();
    if (result == HttpResult::ConnectionError) _status = 0;
    if (!_unfinishedFile.empty()) unlink(_unfinishedFile.c_str());
}

}  // namespace Engine
