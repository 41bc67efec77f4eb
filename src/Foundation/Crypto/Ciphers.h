#pragma once

#include <string>
#include <string_view>

/// Nothing here throws: what can't be done gives an empty string. Any thread may call.
namespace qelvo::crypto {

/// AES-128 in ECB mode with PKCS#7 padding. The key is the first 16 bytes; a shorter one ends in zeros.
std::string encrypt_aes(std::string_view key, std::string_view plain);
/// Where the padding at the end is wrong, the blocks before the last one.
std::string decrypt_aes(std::string_view key, std::string cipher);

/// AES cipher text as Base64.
std::string EncodeAESPro(std::string_view key, std::string_view text);
/// The way back; with `gz` the deciphered bytes are unpacked as well.
std::string DecodeAESPro(std::string_view key, std::string_view text, bool gz = false);

/// Base64 of the text's RSA blocks. The path of the PEM public key is looked up like any game file.
std::string PublicKeyEncodeRSA(const std::string& keyPath, std::string_view text);
/// Takes raw blocks, no Base64. The path of the PEM private key is one on disk.
std::string PrivateKeyDecodeRSA(const std::string& keyPath, std::string_view blocks);

} // namespace qelvo::crypto
