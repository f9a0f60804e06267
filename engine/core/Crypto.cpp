/*
 * Wraps OpenSSL for strings that hold raw bytes. Encrypt and Decrypt are the same Cipher run in
 * two directions, with AES-256 in CBC mode; the rest are single library calls with a buffer of the
 * right size. Failures are thrown through Require, so whoever gets a string has a complete result.
 */
#include "engine/core/Crypto.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>

#include <memory>
#include <stdexcept>

namespace Engine {

namespace {

const unsigned char* In(std::string_view bytes) { return reinterpret_cast<const unsigned char*>(bytes.data()); }
unsigned char* Out(std::string& bytes) { return reinterpret_cast<unsigned char*>(bytes.data()); }

void Require(bool isGood, const char* otherwise) {
    if (!isGood) throw std::runtime_error(otherwise);
}

std::string Cipher(std::string_view data, std::string_view key, std::string_view startValue, bool isEncrypting) {
    // The library gets bare pointers without lengths and would read past the end of a shorter
    // string.
    Require(key.size() == 32 && startValue.size() == 16, "wrong length of key or start value");
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes, so the result can be longer than the data.
    std::string result(data.size() + EVP_MAX_BLOCK_LENGTH, '\0');
    int length = 0, lastLength = 0;
    Require(context &&
                EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, In(key), In(startValue), isEncrypting) &&
                EVP_CipherUpdate(context.get(), Out(result), &length, In(data), static_cast<int>(data.size())) &&
                EVP_CipherFinal_ex(context.get(), Out(result) + length, &lastLength),
            isEncrypting ? "can't encrypt" : "can't decrypt: damaged data or another key");
    // Encrypting 20 bytes, the update writes 16 and the final step 16 more. Decrypting those 32,
    // it is 16 and then 4, as the padding goes.
    result.resize(static_cast<std::size_t>(length + lastLength));
    return result;
}

}

std::string Crypto::RandomBytes(std::size_t count) {
    std::string bytes(count, '\0');
    // RAND_bytes can also return -1, which would pass as true without the comparison.
    Require(RAND_bytes(Out(bytes), static_cast<int>(count)) == 1, "no random numbers");
    return bytes;
}

std::string Crypto::Encrypt(std::string_view plain, std::string_view key, std::string_view startValue) {
    return Cipher(plain, key, startValue, true);
}

std::string Crypto::Decrypt(std::string_view encrypted, std::string_view key, std::string_view startValue) {
    return Cipher(encrypted, key, startValue, false);
}

std::string Crypto::HmacSha256(std::string_view key, std::string_view data) {
    std::string tag(32, '\0');
    // HMAC returns null when it fails, else the place of the tag.
    Require(HMAC(EVP_sha256(), key.data(), static_cast<int>(key.size()), In(data), data.size(), Out(tag), nullptr),
            "can't make a tag");
    return tag;
}

std::string Crypto::Sha256(std::string_view data) {
    std::string hash(32, '\0');
    Require(EVP_Digest(data.data(), data.size(), Out(hash), nullptr, EVP_sha256(), nullptr), "can't hash");
    return hash;
}

// Takes equally long wherever the first difference lies, so the time doesn't tell how many bytes
// were right.
bool Crypto::AreEqual(std::string_view left, std::string_view right) {
    return left.size() == right.size() && CRYPTO_memcmp(left.data(), right.data(), left.size()) == 0;
}

// PBKDF2: the same password, salt and iterations give the same key again. Another count or hash
// function gives other bytes, so what was encrypted with the old key could no longer be read.
std::string Crypto::DeriveKey(std::string_view password, std::string_view salt, int iterations, std::size_t length) {
    std::string key(length, '\0');
    Require(
        PKCS5_PBKDF2_HMAC(password.data(), static_cast<int>(password.size()), In(salt), static_cast<int>(salt.size()),
                          iterations, EVP_sha1(), static_cast<int>(length), Out(key)),
        "can't derive a key");
    return key;
}

std::string Crypto::ToBase64(std::string_view bytes) {
    // EVP_EncodeBlock also writes a closing zero, hence the 1 more, but doesn't count it: 4 bytes
    // need 9 characters of room and become 8.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(static_cast<std::size_t>(EVP_EncodeBlock(Out(text), In(bytes), static_cast<int>(bytes.size()))));
    return text;
}

std::string Crypto::FromBase64(std::string_view text) {
    // At most two marks at the end are padding. Any further mark or blank before them is refused;
    // when there is none, the search gives npos, which is greater than any place.
    std::size_t padding = 0;
    while (padding < 2 && padding < text.size() && text[text.size() - 1 - padding] == '=') ++padding;
    // The library forgives blanks around the text and padding within it.
    Require(text.size() % 4 == 0 && text.find_first_of("= \t\r\n") >= text.size() - padding, "no Base64 text");
    std::string bytes(text.size() / 4 * 3, '\0');
    Require(EVP_DecodeBlock(Out(bytes), In(text), static_cast<int>(text.size())) >= 0, "no Base64 text");
    // The library decodes padding as zero bytes and counts them: "TQ==" gives 3 bytes, of which
    // only the "M" stays.
    bytes.resize(bytes.size() - padding);
    return bytes;
}

}
