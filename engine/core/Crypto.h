#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace Engine {

// Encryption, checks and strong random numbers. All texts are plain bytes. Failures throw std::runtime_error.
class Crypto {
public:
    static std::string RandomBytes(std::size_t count);

    // AES-256 in CBC mode with PKCS#7 padding: a key of 32 bytes, a start value of 16.
    static std::string Encrypt(std::string_view plain, std::string_view key, std::string_view startValue);
    static std::string Decrypt(std::string_view encrypted, std::string_view key, std::string_view startValue);

    static std::string HmacSha256(std::string_view key, std::string_view data);
    static std::string Sha256(std::string_view data);
    // Takes the same time wherever the difference is.
    static bool AreEqual(std::string_view left, std::string_view right);

    // PBKDF2 with HMAC-SHA1.
    static std::string DeriveKey(std::string_view password, std::string_view salt, int iterations, std::size_t length);

    static std::string ToBase64(std::string_view bytes);
    static std::string FromBase64(std::string_view text);
};

}
