#include "ql/docs/XmlGuard.h"

#include "engine/xml/XmlDocument.h"
#include "ql/docs/DocumentExceptions.h"
#include "ql/docs/EncodingUtils.h"
#include "ql/log/Log.h"

namespace QL {

using Runtime::ExceptionPtr;

void XmlGuard::ValidateXmlDocument(const Engine::XmlDocument& xmlDoc, std::string_view context) {
    if (!xmlDoc) {
        Log::TraceException(InvalidArgumentException::Null("xmlDoc", context), true);
    } else if (!xmlDoc.Child("root")) {
        Log::TraceException(ExceptionPtr::Make<MalformedXmlException>(
                                Runtime::Format("No root inside XmlDocument in {0}", context)),
                            true);
    }
}

void XmlGuard::ValidateOuterXml(std::string_view outerXml, std::string_view context) {
    if (outerXml.empty()) Log::TraceException(InvalidArgumentException::Empty("outerXml", context), true);
}

void XmlGuard::ValidateBase64String(std::string_view base64String, std::string_view context) {
    if (base64String.empty()) {
        Log::TraceException(InvalidArgumentException::Empty("base64String", context), true);
    } else if (const ExceptionPtr failure =
                   EncodingUtils::TryToDecodeStringFromBase64(base64String).Exception) {
        Log::TraceException(ExceptionPtr::Make<MalformedBase64Exception>(context, base64String, failure),
                            true);
    }
}

}  // namespace QL
