#include "engine/net/Certificate.h"

#include <openssl/x509.h>

#include <memory>

#include "runtime/Exception.h"
#include "runtime/Format.h"

namespace Engine {

std::string PublicKeyText(std::string_view certificate) {
    auto bytes = reinterpret_cast<const unsigned char*>(certificate.data());
    const std::unique_ptr<X509, void (*)(X509*)> parsed(
        d2i_X509(nullptr, &bytes, static_cast<long>(certificate.size())), X509_free);
    if (!parsed) throw Runtime::FormatException("This is no X.509 certificate");
    const ASN1_BIT_STRING* key = X509_get0_pubkey_bitstr(parsed.get());
    std::string text;
    for (int i = 0; i < ASN1_STRING_length(key); ++i)
        text += Runtime::ToText(ASN1_STRING_get0_data(key)[i], "X2");
    return text;
}

}  // namespace Engine
