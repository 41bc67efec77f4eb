#pragma once

#include "Core/Protocols/JsonObject.h"

#include <string>
#include <utility>
#include <vector>

/// What wraps every message to and from the game server: who sends it, and a cipher around that.
namespace qelvo {

struct HttpRequestMessage : JsonObject {
    JSON_RAW(market_type)
    JSON_RAW(version_code)
    JSON_RAW(login_token)
    JSON_KEY(long long, player_id)
    JSON_KEY(int, request_time)
    JSON_RAW(request_body)
};

struct HttpRequestEncryptMessage : JsonObject {
    JSON_KEY(int, cipher_type)
    JSON_KEY(long long, player_id)
    JSON_RAW(cipher_text)
};

struct HttpResponseEncryptJson {
    int cipher_code = -1;
    int cipher_type = 0;
    int zip_type = 0;
    std::string cipher_msg;
    std::string cipher_text;
};

struct HttpResponseJson {
    enum Error {
        internalError = 1,
        badRequest,
        oldVersion,
        unknownMarket,
        unknownToken,
        newerVersion,
        notEnciphered,
        sentTwice,
    };

    int error_code = -1;
    std::string error_msg;
    std::string response_body;
    std::vector<std::pair<std::string, std::string>> notifications; // key and payload
};

/// False when the text is no JSON or lacks a key that such a reply must have.
bool parse_http_response_encrypt_json(HttpResponseEncryptJson& out, const std::string& text);
bool parse_http_response_json(HttpResponseJson& out, const std::string& text);

} // namespace qelvo
