// Any reply of the server, through its envelope and cipher to the news in it.
#include "Core/Protocols/HttpEnvelope.h"
#include "Foundation/Crypto/Ciphers.h"

#include <cstdint>

using namespace qelvo;

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    HttpResponseEncryptJson envelope;
    if (!parse_http_response_encrypt_json(envelope, {reinterpret_cast<const char*>(data), size}))
        return 0;
    HttpResponseJson reply;
    parse_http_response_json(reply, envelope.cipher_text);
    parse_http_response_json(
        reply, crypto::DecodeAESPro("0123456789abcdef", envelope.cipher_text, envelope.zip_type == 1));
    return 0;
}
