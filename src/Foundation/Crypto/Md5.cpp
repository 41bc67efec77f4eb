/*
 * Computes MD5 over data that arrives in portions, using an OpenSSL digest context. Reading the
 * result finishes a copy of that context and then feeds the closing padding into the running one,
 * so the byte count has to be kept alongside.
 */
#include "Foundation/Crypto/Md5.h"

#include <cstdint>
#include <openssl/evp.h>

namespace qelvo {

struct Md5::Impl {
    EVP_MD_CTX* message = EVP_MD_CTX_new();
    EVP_MD_CTX* closed = EVP_MD_CTX_new();
    uint64_t length = 0;

    ~Impl() {
        EVP_MD_CTX_free(message);
        EVP_MD_CTX_free(closed);
    }
};

Md5::Md5() : impl_(std::make_unique<Impl>()) {
    reset();
}

Md5::~Md5() = default;

void Md5::reset() {
    EVP_DigestInit_ex(impl_->message, EVP_md5(), nullptr);
    impl_->length = 0;
}

void Md5::append(const char* data, size_t length) {
    EVP_DigestUpdate(impl_->message, data, length);
    impl_->length += length;
}

std::string Md5::toString() {
    unsigned char digest[16] = {};
    // Finishing a context closes it for further data, so the copy is finished and `message` can
    // still take the padding.
    EVP_MD_CTX_copy_ex(impl_->closed, impl_->message);
    EVP_DigestFinal_ex(impl_->closed, digest, nullptr);

    // The padding becomes a part of the message: a second digest without a reset is another one.
    const uint64_t bits = impl_->length * 8;
    std::string padding(1, '\x80');
    // Fills up to 8 bytes short of a 64-byte block. A length of 3 gives 53 bytes, up to 56; a
    // length of 56 gives 64, up to 120.
    padding.resize(1 + (119 - impl_->length % 64) % 64);
    // Adds the bit count with its low byte first, which completes the block.
    for (int shift = 0; shift < 64; shift += 8)
        padding += static_cast<char>(bits >> shift);
    append(padding.data(), padding.size());

    std::string text;
    for (const unsigned char byte : digest) {
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

} // namespace qelvo
