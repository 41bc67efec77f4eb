/*
 * Enciphers and deciphers with AES and RSA through OpenSSL's EVP interface. The AES functions
 * share one runner, which works in place in the string it is given, and the RSA functions share
 * another, which cuts its input into pieces that fit the key. The text forms wrap the raw ones:
 * encoding enciphers and then applies Base64, decoding goes the other way and may unpack gzip
 * last. Failures travel between the layers as empty strings, and the OpenSSL objects of a call sit
 * in owning pointers, so an early return frees them too.
 */
#include "Foundation/Crypto/Ciphers.h"

#include "Engine/Base/Log.h"
#include "Engine/Files/Files.h"
#include "Foundation/Crypto/Base64.h"
#include "Foundation/Crypto/Gzip.h"

#include <algorithm>
#include <climits>
#include <cstdio>
#include <memory>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/rsa.h>

namespace qelvo::crypto {

namespace {

// Makes a deleter type out of a C free function. The function is part of the type, so the pointers
// below store no function pointer of their own.
template<auto free> struct Free {
    template<class T> void operator()(T* object) const { free(object); }
};
using CipherContext = std::unique_ptr<EVP_CIPHER_CTX, Free<EVP_CIPHER_CTX_free>>;
using Key = std::unique_ptr<EVP_PKEY, Free<EVP_PKEY_free>>;
using KeyContext = std::unique_ptr<EVP_PKEY_CTX, Free<EVP_PKEY_CTX_free>>;
using Bio = std::unique_ptr<BIO, Free<BIO_free>>;

// The AES block length in bytes, which is also the key length of AES-128; run_aes relies on both.
constexpr size_t blockSize = 16;

unsigned char* bytes(std::string& text) {
    return reinterpret_cast<unsigned char*>(text.data());
}

const unsigned char* bytes(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

/// Works in the buffer itself, whose first `size` bytes are the input: fresh memory costs more than the
/// cipher.
std::string run_aes(std::string_view key, std::string buffer, size_t size, bool encrypt) {
    // Fetched once: looking the cipher up takes longer than a short message.
    static EVP_CIPHER* const aes = EVP_CIPHER_fetch(nullptr, "AES-128-ECB", nullptr);
    // A key of 3 bytes is followed by 13 zeros here; of a key of 20 bytes the last 4 are ignored.
    unsigned char fullKey[blockSize] = {};
    std::copy_n(key.begin(), std::min(key.size(), blockSize), fullKey);

    const CipherContext context(EVP_CIPHER_CTX_new());
    int done = 0, last = 0;
    // EVP counts in int, and padding can add a whole block, so the limit leaves 16 bytes below
    // INT_MAX. That also keeps `done + last` from overflowing.
    if (size > INT_MAX - blockSize ||
        !EVP_CipherInit_ex2(context.get(), aes, fullKey, nullptr, encrypt, nullptr) ||
        !EVP_CipherUpdate(context.get(), bytes(buffer), &done, bytes(buffer), static_cast<int>(size)))
        return {};
    // When deciphering, this fails on wrong padding or an incomplete last block. What the update
    // has already written stays valid, so only the tail is given up.
    if (!EVP_CipherFinal_ex(context.get(), bytes(buffer) + done, &last))
        last = 0;
    // Enciphering 20 bytes gives 16 from the update and 16 from the final step, so a buffer of 36
    // is cut to 32.
    buffer.resize(static_cast<size_t>(done + last));
    return buffer;
}

/// Runs `step` over the text in pieces and strings the results together; empty when one fails.
std::string run_rsa(EVP_PKEY* key, std::string_view text, size_t pieceSize, int (*init)(EVP_PKEY_CTX*),
    int (*step)(EVP_PKEY_CTX*, unsigned char*, size_t*, const unsigned char*, size_t)) {
    const KeyContext context(EVP_PKEY_CTX_new_from_pkey(nullptr, key, nullptr));
    if (!context || init(context.get()) <= 0 ||
        EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_PADDING) <= 0)
        return {};

    // One result is at most as long as the key's modulus, so a single block buffer serves every
    // piece.
    std::string result, block(static_cast<size_t>(EVP_PKEY_get_size(key)), '\0');
    for (; !text.empty(); text.remove_prefix(std::min(pieceSize, text.size()))) {
        // The step reads this as the room in the block and overwrites it with the bytes written,
        // so it must be set again for each piece.
        size_t size = block.size();
        if (step(context.get(), bytes(block), &size, bytes(text), std::min(pieceSize, text.size())) <= 0)
            return {};
        result.append(block, 0, size);
    }
    return result;
}

} // namespace

std::string encrypt_aes(std::string_view key, std::string_view plain) {
    std::string buffer;
    // Reserving first lets the later resize grow in place instead of copying the text a second
    // time. Padding adds 1 to 16 bytes, so one extra block is enough.
    buffer.reserve(plain.size() + blockSize);
    buffer = plain;
    buffer.resize(plain.size() + blockSize);
    return run_aes(key, std::move(buffer), plain.size(), true);
}

std::string decrypt_aes(std::string_view key, std::string cipher) {
    // Taken before the move, which leaves the length of `cipher` unspecified.
    const size_t size = cipher.size();
    return run_aes(key, std::move(cipher), size, false);
}

// Empty text is handled apart because the padding would turn it into a full cipher block.
std::string EncodeAESPro(std::string_view key, std::string_view text) {
    return text.empty() ? std::string() : simple_base64_encode(encrypt_aes(key, text));
}

std::string DecodeAESPro(std::string_view key, std::string_view text, bool gz) {
    // Base64 reading stops at the first foreign character, so line breaks have to be removed
    // before the text comes here.
    std::string plain = decrypt_aes(key, simple_base64_decode(text));
    return gz ? gzuncompress(plain) : plain;
}

std::string PublicKeyEncodeRSA(const std::string& keyPath, std::string_view text) {
    if (keyPath.empty() || text.empty()) {
        engine::log("----PublicKeyEncodeRSA--empty！");
        return {};
    }
    const engine::Bytes pem = engine::Files::instance().read(keyPath);
    if (pem.empty()) {
        engine::log("----PublicKeyEncodeRSA--read_file_empty！");
        return {};
    }
    // The BIO reads straight from `pem` without copying, so `pem` has to outlive it.
    const Bio bio(BIO_new_mem_buf(pem.data(), static_cast<int>(pem.size())));
    if (!bio) {
        engine::log("----PublicKeyEncodeRSA--BIO_new_mem_buf failed！");
        return {};
    }
    const Key key(PEM_read_bio_PUBKEY(bio.get(), nullptr, nullptr, nullptr));
    if (!key || !EVP_PKEY_is_a(key.get(), "RSA")) {
        engine::log("----PublicKeyEncodeRSA--PEM_read_bio_RSA_PUBKEY failed！");
        return {};
    }
    // PKCS#1 padding takes 11 bytes of each block. A 2048-bit key has 256-byte blocks and so takes
    // 245 bytes at a time: 300 bytes of text become two blocks, 512 bytes in all.
    const size_t pieceSize = static_cast<size_t>(EVP_PKEY_get_size(key.get())) - RSA_PKCS1_PADDING_SIZE;
    const std::string blocks = run_rsa(key.get(), text, pieceSize, EVP_PKEY_encrypt_init, EVP_PKEY_encrypt);
    if (blocks.empty())
        engine::log("----PublicKeyEncodeRSA--ret < 0！");
    return simple_base64_encode(blocks);
}

std::string PrivateKeyDecodeRSA(const std::string& keyPath, std::string_view blocks) {
    const Bio bio(BIO_new_file(keyPath.c_str(), "r"));
    const Key key(bio ? PEM_read_bio_PrivateKey(bio.get(), nullptr, nullptr, nullptr) : nullptr);
    if (!key || !EVP_PKEY_is_a(key.get(), "RSA"))
        return {};
    // Cipher blocks are as long as the modulus, so the pieces are the full key size here, with
    // nothing taken off for padding.
    return run_rsa(key.get(), blocks, static_cast<size_t>(EVP_PKEY_get_size(key.get())),
        EVP_PKEY_decrypt_init, EVP_PKEY_decrypt);
}

} // namespace qelvo::crypto
