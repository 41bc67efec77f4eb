// One request's way from message to cipher text, and its reply's way back to a message. Beside it the limit:
// the same JSON texts written and read with the bare library, and the same bytes through OpenSSL.
#include "Core/Protocols/HttpEnvelope.h"
#include "Foundation/Crypto/Ciphers.h"

#include <benchmark/benchmark.h>
#include <nlohmann/json.hpp>
#include <openssl/evp.h>

using namespace qelvo;
using Json = nlohmann::ordered_json;

namespace {

// Measures a request and a reply through the game's message classes, and beside each a limit that
// does the same nesting with nlohmann::json and OpenSSL. In both directions a body is JSON text
// inside an envelope, whose own JSON text is enciphered and placed in an outer message. The limits
// take their input from the same texts: request_limit unpacks a real request, and both reply
// benchmarks share reply_with_pets. So the two ciphers have to agree on key, padding and base64.
const std::string password = "0123456789abcdef";

struct Pet : JsonObject {
    JSON_KEY(long long, npc_id)
    JSON_KEY(int, type_id)
    JSON_KEY(int, level)
    JSON_KEY(long long, xp)
};

struct RequestTeam : JsonObject {
    JSON_KEY(int, type)
    JSON_LIST(long long, pet_ids)
};

// Used in both directions: reply_with_pets() writes it and reply_through_messages() parses it.
struct ResponsePets : JsonObject {
    JSON_KEY(int, ret)
    JSON_LIST(Pet, pets)
};

/// What all requests have in common.
HttpRequestMessage common_envelope() {
    HttpRequestMessage envelope;
    envelope.set_market_type("market").set_version_code("1.0.0").set_login_token(
        "0123456789abcdef0123456789abcdef");
    // This is 2^53 + 1, the first whole number that a double can't hold, so the ids have to travel
    // as real 64-bit integers.
    return envelope.set_player_id(9007199254740993);
}

std::string request_through_messages(const HttpRequestMessage& common) {
    RequestTeam request;
    request.set_type(1);
    for (long long id = 0; id < 3; ++id)
        request.add_pet_ids(9007199254740993 + id);

    // Works on a copy, so the common fields are prepared once and each request adds only its time
    // and body.
    HttpRequestMessage envelope = common;
    envelope.set_request_time(7).set_request_body(request.write());
    HttpRequestEncryptMessage message;
    message.set_cipher_type(2).set_player_id(9007199254740993);
    message.set_cipher_text(crypto::EncodeAESPro(password, envelope.write()));
    return message.write();
}

// Unwraps from the outside in: outer message, cipher text, envelope, body. Each step needs the
// text that the one before produced.
long long reply_through_messages(const std::string& text) {
    HttpResponseEncryptJson envelope;
    HttpResponseJson reply;
    ResponsePets pets;
    parse_http_response_encrypt_json(envelope, text);
    parse_http_response_json(reply, crypto::DecodeAESPro(password, envelope.cipher_text));
    pets.parse(reply.response_body);
    // Adding up every field makes each parsed value count towards the result.
    long long sum = pets.get_ret();
    for (const Pet& pet : pets.get_pets())
        sum += pet.get_npc_id() + pet.get_type_id() + pet.get_level() + pet.get_xp();
    return sum;
}

std::string encipher(const std::string& text) {
    // Padding adds at most 16 bytes. A text of 20 bytes gives 32: 16 from the update and 16 from
    // the final call.
    std::string cipher(text.size() + 16, 0);
    int size = 0, rest = 0;
    EVP_CIPHER_CTX* context = EVP_CIPHER_CTX_new();
    EVP_EncryptInit_ex(
        context, EVP_aes_128_ecb(), nullptr, reinterpret_cast<const uint8_t*>(password.data()), nullptr);
    EVP_EncryptUpdate(context, reinterpret_cast<uint8_t*>(cipher.data()), &size,
        reinterpret_cast<const uint8_t*>(text.data()), static_cast<int>(text.size()));
    EVP_EncryptFinal_ex(context, reinterpret_cast<uint8_t*>(cipher.data()) + size, &rest);
    EVP_CIPHER_CTX_free(context);
    // Four characters for each three bytes begun, and one more for the zero that EVP_EncodeBlock
    // writes. Its return value leaves that zero out, so the resize cuts the string to the true
    // length, 44 for 32 bytes.
    std::string base64((cipher.size() + 2) / 3 * 4 + 1, 0);
    base64.resize(static_cast<size_t>(EVP_EncodeBlock(reinterpret_cast<uint8_t*>(base64.data()),
        reinterpret_cast<const uint8_t*>(cipher.data()), size + rest)));
    return base64;
}

std::string decipher(const std::string& base64) {
    std::string cipher(base64.size() / 4 * 3, 0), text(cipher.size() + 16, 0);
    int length = EVP_DecodeBlock(reinterpret_cast<uint8_t*>(cipher.data()),
        reinterpret_cast<const uint8_t*>(base64.data()), static_cast<int>(base64.size()));
    // EVP_DecodeBlock counts padding as bytes: 44 characters ending in one '=' give 33, of which
    // 32 are real. Without the correction the length wouldn't be a multiple of 16 and the final
    // step would fail.
    length -= base64.ends_with("==") ? 2 : base64.ends_with('=');
    int size = 0, rest = 0;
    EVP_CIPHER_CTX* context = EVP_CIPHER_CTX_new();
    EVP_DecryptInit_ex(
        context, EVP_aes_128_ecb(), nullptr, reinterpret_cast<const uint8_t*>(password.data()), nullptr);
    EVP_DecryptUpdate(context, reinterpret_cast<uint8_t*>(text.data()), &size,
        reinterpret_cast<const uint8_t*>(cipher.data()), length);
    EVP_DecryptFinal_ex(context, reinterpret_cast<uint8_t*>(text.data()) + size, &rest);
    EVP_CIPHER_CTX_free(context);
    // Only now is the length known, since the final call strips the padding: 32 bytes of cipher
    // text shrink back to 20.
    text.resize(static_cast<size_t>(size + rest));
    return text;
}

// The envelope and the message are reused between rounds and only one field of each is replaced,
// so the time goes into writing JSON and enciphering.
std::string request_at_the_limit(const Json& body, Json& envelope, Json& message) {
    envelope["request_body"] = body.dump();
    message["cipher_text"] = encipher(envelope.dump());
    return message.dump();
}

bool reply_at_the_limit(const std::string& text) {
    const Json envelope = Json::parse(text);
    // get_ref reads the string in place, where get would copy the cipher text first.
    const Json reply = Json::parse(decipher(envelope["cipher_text"].get_ref<const std::string&>()));
    return Json::parse(reply["response_body"].get_ref<const std::string&>()).is_object();
}

std::string reply_with_pets(int count) {
    ResponsePets pets;
    pets.set_ret(0);
    for (int i = 0; i < count; ++i)
        pets.add_pets(
            Pet().set_npc_id(9007199254740993 + i).set_type_id(1000 + i).set_level(i).set_xp(123456789));
    const Json plain = {{"error_code", 0}, {"response_body", pets.write()}};
    // The pets are by now text within text: their JSON is a string in the plain reply, which is
    // written out again before it is enciphered.
    return Json{
        {"cipher_code", 0}, {"zip_type", 0}, {"cipher_type", 2}, {"cipher_text", encipher(plain.dump())}}
        .dump();
}

void request(benchmark::State& state) {
    const HttpRequestMessage common = common_envelope();
    for (auto _ : state)
        benchmark::DoNotOptimize(request_through_messages(common));
}

void request_limit(benchmark::State& state) {
    // Takes a finished request apart again, so the limit writes the same content. ordered_json
    // keeps the keys in the order in which they were read.
    Json message = Json::parse(request_through_messages(common_envelope()));
    Json envelope = Json::parse(decipher(message["cipher_text"].get<std::string>()));
    const Json body = Json::parse(envelope["request_body"].get<std::string>());
    for (auto _ : state)
        benchmark::DoNotOptimize(request_at_the_limit(body, envelope, message));
}

void reply(benchmark::State& state) {
    const std::string text = reply_with_pets(static_cast<int>(state.range(0)));
    for (auto _ : state)
        benchmark::DoNotOptimize(reply_through_messages(text));
}

void reply_limit(benchmark::State& state) {
    const std::string text = reply_with_pets(static_cast<int>(state.range(0)));
    for (auto _ : state)
        benchmark::DoNotOptimize(reply_at_the_limit(text));
}

BENCHMARK(request);
BENCHMARK(request_limit);
// One pet shows the fixed cost of a reply, and 300 show what each further pet adds.
BENCHMARK(reply)->Arg(1)->Arg(300);
BENCHMARK(reply_limit)->Arg(1)->Arg(300);

} // namespace

BENCHMARK_MAIN();
