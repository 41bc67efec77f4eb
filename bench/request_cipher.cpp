// A request's way into cipher text and a reply's way back, beside the same steps in plain OpenSSL.
#include "Foundation/Crypto/Ciphers.h"

#include <benchmark/benchmark.h>
#include <malloc.h>
#include <openssl/evp.h>

namespace {

// Times a text's way through AES and base64 and back, once with the game's own functions and once
// with direct OpenSSL calls, for 300 and 100,000 characters. The key has 16 bytes, as AES-128
// needs. main() sets up the allocator before either benchmark runs, so both work under the same
// conditions.
constexpr std::string_view key = "0123456789abcdef";

const unsigned char* bytes(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

unsigned char* bytes(std::string& text) {
    return reinterpret_cast<unsigned char*>(text.data());
}

void ours(benchmark::State& state) {
    const std::string text(static_cast<size_t>(state.range(0)), 'x');
    for (auto _ : state)
        benchmark::DoNotOptimize(qelvo::crypto::DecodeAESPro(key, qelvo::crypto::EncodeAESPro(key, text)));
}

void openssl(benchmark::State& state) {
    const std::string text(static_cast<size_t>(state.range(0)), 'x');
    EVP_CIPHER_CTX* context = EVP_CIPHER_CTX_new();
    // Padding adds 1 to 16 bytes: 300 characters become 304, and 100,000, already a multiple of
    // 16, become 100,016. The buffers leave room for that and for the zero that EVP_EncodeBlock
    // appends.
    std::string cipher(text.size() + 32, '\0'), base64(cipher.size() * 4 / 3 + 4, '\0'), plain(base64);
    for (auto _ : state) {
        int size = 0, last = 0;
        EVP_EncryptInit_ex2(context, EVP_aes_128_ecb(), bytes(key), nullptr, nullptr);
        EVP_EncryptUpdate(context, bytes(cipher), &size, bytes(text), static_cast<int>(text.size()));
        EVP_EncryptFinal_ex(context, bytes(cipher) + size, &last);
        const int length = EVP_EncodeBlock(bytes(base64), bytes(cipher), size + last);

        EVP_DecodeBlock(bytes(cipher), bytes(base64), length);
        EVP_DecryptInit_ex2(context, EVP_aes_128_ecb(), bytes(key), nullptr, nullptr);
        // The length is the one from encryption, not from EVP_DecodeBlock, which counts base64
        // padding as data: 304 bytes come back as 306.
        EVP_DecryptUpdate(context, bytes(plain), &size, bytes(cipher), size + last);
        EVP_DecryptFinal_ex(context, bytes(plain) + size, &last);
        benchmark::DoNotOptimize(plain);
    }
    EVP_CIPHER_CTX_free(context);
}

} // namespace

BENCHMARK(ours)->Arg(300)->Arg(100'000);
BENCHMARK(openssl)->Arg(300)->Arg(100'000);

int main(int argc, char** argv) {
    // Memory fresh from the kernel costs more than all that is measured here.
    mallopt(M_MMAP_THRESHOLD, 16 << 20);
    // Keeps up to 64 MiB of freed memory at the heap's top, so later rounds can reuse it.
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
