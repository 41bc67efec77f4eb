/*
 * Checks the Base64, AES, RSA, gzip and MD5 functions against known answers, round trips and
 * broken input. noise() supplies text for the round trips, and its bytes depend on nothing but the
 * size, so a failure repeats on the next run. RSA keys are made afresh and reach the functions as
 * PEM files in a TempDir. The string decoders answer broken input with an empty string or with the
 * part they could read, so the tests compare results and expect no exceptions.
 */
#include "Foundation/Crypto/Base64.h"
#include "Foundation/Crypto/Ciphers.h"
#include "Foundation/Crypto/Gzip.h"
#include "Foundation/Crypto/Md5.h"

#include "Support/Files/TempDir.h"

#include <gtest/gtest.h>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <random>

using namespace qelvo;

namespace {

constexpr std::string_view key = "0123456789abcdef";

// Seeding with the size makes two calls with one size return equal text, so a test can call this
// twice instead of keeping a copy. The bytes can have any value, zero included, which shows up
// code that stops at a zero byte.
std::string noise(size_t size) {
    std::mt19937 random(static_cast<unsigned>(size));
    std::string text;
    while (text.size() < size)
        text += static_cast<char>(random());
    return text;
}

} // namespace

TEST(Base64, standard_texts_and_every_ending) {
    EXPECT_EQ(simple_base64_encode("foobar"), "Zm9vYmFy");
    EXPECT_EQ(simple_base64_encode("fooba"), "Zm9vYmE=");
    EXPECT_EQ(simple_base64_encode("foob"), "Zm9vYg==");
    EXPECT_EQ(simple_base64_encode("\xff\xef"), "/+8=");
    EXPECT_EQ(simple_base64_decode("Zm9vYg=="), "foob");
    EXPECT_EQ(simple_base64_decode("Zm9vYg"), "foob") << "without padding";
    EXPECT_EQ(simple_base64_decode("Zm9v\nYmFy"), "foo") << "up to a strange character";
    EXPECT_EQ(simple_base64_decode("="), "");
    // Sizes 0 to 69 pass repeatedly through the three possible endings: no padding, one equals
    // sign and two.
    for (size_t size = 0; size < 70; ++size)
        EXPECT_EQ(simple_base64_decode(simple_base64_encode(noise(size))), noise(size));
}

TEST(Aes, texts_come_back_whatever_their_length) {
    for (const size_t size : {1, 15, 16, 17, 1000}) {
        const std::string text = noise(size);
        EXPECT_EQ(crypto::DecodeAESPro(key, crypto::EncodeAESPro(key, text)), text);
    }
    // Empty text stays empty; no block of padding is made for it.
    EXPECT_EQ(crypto::EncodeAESPro(key, ""), "");
    // The first block of the standard's example in this mode.
    const std::string cipher = crypto::encrypt_aes(
        simple_base64_decode("K34VFiiu0qar9xWICc9PPA=="), simple_base64_decode("a8G+4i5An5bpPX4Rc5MXKg=="));
    EXPECT_EQ(simple_base64_encode(cipher.substr(0, 16)), "Otd7tA16NmConsrzJGbvlw==");
}

TEST(Aes, a_damaged_text_gives_its_good_blocks_at_most) {
    const std::string text = crypto::EncodeAESPro(key, std::string(40, 'x'));
    // Thirty characters hold one whole 16-byte block and a piece of the next. The whole block is
    // returned and the piece is dropped, so 16 of the 40 characters come back.
    EXPECT_EQ(crypto::DecodeAESPro(key, text.substr(0, 30)), std::string(16, 'x'));
    for (const std::string_view rubbish : {"", "=", "====", "A", "not base64!", "AAAA"})
        EXPECT_EQ(crypto::DecodeAESPro(key, rubbish), "");
}

TEST(Rsa, long_texts_go_in_blocks_that_the_private_key_opens) {
    TempDir dir;
    EVP_PKEY* pair = EVP_RSA_gen(1024);
    std::FILE* file = std::fopen(dir.path("public.pem").c_str(), "w");
    PEM_write_PUBKEY(file, pair);
    // Each file has to be closed before the functions read it, since buffered output may reach the
    // disk only here.
    std::fclose(file);
    file = std::fopen(dir.path("private.pem").c_str(), "w");
    PEM_write_PrivateKey(file, pair, nullptr, nullptr, 0, nullptr, nullptr);
    std::fclose(file);
    EVP_PKEY_free(pair);

    const std::string text = noise(300), cipher = crypto::PublicKeyEncodeRSA(dir.path("public.pem"), text);
    // A 1024-bit key gives blocks of 128 bytes. The 300 bytes need three of them, and 3 * 128 =
    // 384 bytes are 512 characters in Base64.
    EXPECT_EQ(cipher.size(), 512u);
    EXPECT_EQ(crypto::PrivateKeyDecodeRSA(dir.path("private.pem"), simple_base64_decode(cipher)), text);
    EXPECT_EQ(crypto::PrivateKeyDecodeRSA(dir.path("private.pem"), "no block"), "");

    // The two failures print different lines: a PEM file of the wrong kind is read but refused by
    // the parser, while an absent file counts as empty.
    testing::internal::CaptureStdout();
    EXPECT_EQ(crypto::PublicKeyEncodeRSA(dir.path("private.pem"), text), "");
    EXPECT_EQ(crypto::PublicKeyEncodeRSA(dir.path("missing.pem"), text), "");
    EXPECT_EQ(testing::internal::GetCapturedStdout(),
        "----PublicKeyEncodeRSA--PEM_read_bio_RSA_PUBKEY failed！\n"
        "----PublicKeyEncodeRSA--read_file_empty！\n");
}

TEST(Gzip, texts_come_back_and_damaged_streams_give_nothing) {
    for (const std::string& text : {std::string("a"), noise(100'000), std::string(5'000'000, 'a')})
        EXPECT_TRUE(crypto::gzuncompress(crypto::gzcompress(text)) == text);

    const std::string packed = crypto::gzcompress(std::string(1000, 'a') + noise(100));
    std::string damaged = packed;
    // One flipped bit in the middle falls into the compressed data. Nothing is returned, not even
    // the part before the damage.
    damaged[damaged.size() / 2] ^= 1;
    EXPECT_EQ(crypto::gzuncompress(damaged), "");
    // Cutting five bytes only reaches into the eight-byte gzip trailer, so all the data is still
    // there, yet the result is empty.
    EXPECT_EQ(crypto::gzuncompress(packed.substr(0, packed.size() - 5)), "");
    EXPECT_EQ(crypto::gzuncompress(""), "");
}

TEST(Gzip, output_stops_at_the_limit_whatever_the_sender_claims) {
    const std::string packed = crypto::gzcompress(std::string(1'000'000, 'a'));
    // The limit is inclusive: 1,000,000 bytes fit a limit of 1,000,000, and one byte less gives an
    // empty string, not a shortened text.
    EXPECT_EQ(crypto::gzuncompress(packed, 999'999), "");
    EXPECT_EQ(crypto::gzuncompress(packed, 1'000'000).size(), 1'000'000u);
}

TEST(Md5, standard_digests_in_one_piece_or_many) {
    const auto digest = [](std::string_view text) {
        Md5 md5;
        // Appending byte by byte makes the 80-digit text cross MD5's 64-byte block boundary in the
        // middle of the input.
        for (const char c : text)
            md5.append(&c, 1);
        return md5.toString();
    };
    EXPECT_EQ(digest(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(digest("message digest"), "f96b697d7cb7938d525a2f31aaf161d0");
    EXPECT_EQ(digest("12345678901234567890123456789012345678901234567890123456789012345678901234567890"),
        "57edf4a22be3c955ac49da2e2107b67a");

    Md5 md5;
    const std::string first = md5.toString();
    EXPECT_NE(md5.toString(), first) << "the padding has become a part of the message";
    // toString() changes the state, so an object needs reset() before it can digest another
    // message.
    md5.reset();
    EXPECT_EQ(md5.toString(), first);
}

TEST(Gzip, a_callers_buffer_is_never_overrun) {
    const std::vector<unsigned char> text(1000, 'a');
    std::vector<unsigned char> packed(100), unpacked(10);
    // The last argument carries the room in the output buffer into the call, and for `size` the
    // length of the stream comes back in it. Twelve bytes can't even hold the gzip header and
    // trailer, which take 18.
    unsigned long tooSmall = 12, size = packed.size(), room = unpacked.size();
    EXPECT_NE(crypto::gzcompress(text.data(), text.size(), packed.data(), &tooSmall), 0);
    ASSERT_EQ(crypto::gzcompress(text.data(), text.size(), packed.data(), &size), 0);
    EXPECT_EQ(crypto::getGzipOriginalSize(packed, size), 1000u);
    EXPECT_EQ(crypto::getGzipOriginalSize(packed, 15), 0u);

    // Unlike the string version with its limit, this one reports success when the buffer is full
    // and leaves the first 10 of the 1000 bytes in it.
    EXPECT_EQ(crypto::gzuncompress(packed.data(), size, unpacked.data(), &room), 0);
    EXPECT_EQ(unpacked, std::vector<unsigned char>(10, 'a'));
    EXPECT_EQ(crypto::gzuncompress(packed.data(), 11, unpacked.data(), &room), -1);
}
