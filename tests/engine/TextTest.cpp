/*
 * Checks the cryptographic helpers against known results and damaged input, and the UTF-8 helpers
 * against broken, unusual and blank text. Binary values are written as hex digits and turned into
 * bytes by one small helper.
 */
#include <gtest/gtest.h>

#include "engine/core/Crypto.h"
#include "engine/core/Utf8.h"

namespace Engine {

namespace {

// Reads two digits as one byte, so it needs an even number of them; a single last digit would
// become a byte of its own.
std::string Hex(std::string_view digits) {
    std::string bytes;
    for (std::size_t i = 0; i < digits.size(); i += 2)
        bytes += static_cast<char>(std::stoi(std::string(digits.substr(i, 2)), nullptr, 16));
    return bytes;
}

}

// Published test vectors: FIPS 180, RFC 4231, RFC 6070, NIST SP 800-38A, RFC 4648.
TEST(CryptoTest, KnownVectors) {
    EXPECT_EQ(Crypto::Sha256("abc"), Hex("ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad"));
    EXPECT_EQ(Crypto::HmacSha256("Jefe", "what do ya want for nothing?"),
              Hex("5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843"));
    EXPECT_EQ(Crypto::DeriveKey("password", "salt", 4096, 20), Hex("4b26e5f19ecd8cad1b1bff6b7839d8b12183b633"));
    EXPECT_EQ(Crypto::DeriveKey("passwordPASSWORDpassword", "saltSALTsaltSALTsaltSALTsaltSALTsalt", 4096, 25),
              Hex("3d2eec4fe41c849b80c8d83662c0e44a8b291a964cf2f07038"));

    std::string key = Hex("603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4");
    std::string start = Hex("000102030405060708090a0b0c0d0e0f");
    std::string plain = Hex("6bc1bee22e409f96e93d7e117393172aae2d8a571e03ac9c9eb76fac45af8e51");
    std::string encrypted = Crypto::Encrypt(plain, key, start);
    // The published result has no padding, so only the first two blocks are compared.
    EXPECT_EQ(encrypted.substr(0, 32), Hex("f58c4c04d6e5f1ba779eabfb5f7bfbd69cfc4e967edb808d679f777bc6702c7d"));
    // The text fills two blocks of 16 bytes exactly, and padding then adds a whole third one.
    EXPECT_EQ(encrypted.size(), 48u);
    EXPECT_EQ(Crypto::Decrypt(encrypted, key, start), plain);

    for (auto [bytes, text] :
         {std::pair{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"foobar", "Zm9vYmFy"}}) {
        EXPECT_EQ(Crypto::ToBase64(bytes), text);
        EXPECT_EQ(Crypto::FromBase64(text), bytes);
    }
}

TEST(CryptoTest, DamageIsNoticed) {
    std::string key = Crypto::RandomBytes(32), start = Crypto::RandomBytes(16);
    EXPECT_NE(key.substr(0, 16), start);
    // Even an empty text is encrypted to a padding block, which is why empty input to Decrypt is
    // an error two lines on.
    EXPECT_EQ(Crypto::Decrypt(Crypto::Encrypt("", key, start), key, start), "");
    // One byte less leaves 15, which is no whole block.
    EXPECT_THROW(Crypto::Decrypt(Crypto::Encrypt("text", key, start).substr(1), key, start), std::runtime_error);
    EXPECT_THROW(Crypto::Decrypt("", key, start), std::runtime_error);
    EXPECT_THROW(Crypto::Encrypt("text", key.substr(1), start), std::runtime_error);
    // Decoding is strict: missing or misplaced padding, foreign signs, blanks and line ends all
    // throw.
    for (const char* text : {"Zg=", "Zg", "Z===", "====", "Z=g=", "Zm9v!A==", "Zm9v\n", " Zm9", "Zm9vYm=y", "灯灯"})
        EXPECT_THROW(Crypto::FromBase64(text), std::runtime_error) << text;

    EXPECT_TRUE(Crypto::AreEqual("tag", "tag"));
    EXPECT_FALSE(Crypto::AreEqual("tag", "tax"));
    // A shared beginning is not enough; the lengths must match as well.
    EXPECT_FALSE(Crypto::AreEqual("tag", "tag "));
}

TEST(Utf8Test, DamagedLettersAreFoundAndRepaired) {
    struct Case {
        std::string text, repaired;
    };
    // Some literals are split because a hex escape would swallow a following "a" or "b" as another
    // digit.
    for (const auto& [text, repaired] : std::vector<Case>{
             {"", ""},
             {"Lantern é 灯 😀", "Lantern é 灯 😀"},
             {"\xEF\xBB\xBF"
              "a",
              "\uFEFFa"},
             {"\xF4\x8F\xBF\xBF", "\U0010FFFF"},
             {"a\xFF"
              "b",
              "a\uFFFDb"},
             {"\xE7\x81", "\uFFFD"},  // cut off: one sign for the whole rest
             {"\xE7\x81"
              "a",
              "\uFFFDa"},
             {"\xC0\x80", "\uFFFD\uFFFD"},  // overlong
             {"\xE0\x80\x80", "\uFFFD\uFFFD\uFFFD"},
             {"\xED\xA0\x80", "\uFFFD\uFFFD\uFFFD"},  // half of a pair
             {"\xF4\x90\x80\x80", "\uFFFD\uFFFD\uFFFD\uFFFD"},
         }) {
        EXPECT_EQ(Utf8::Repair(text), repaired);
        // Text is valid exactly when repairing it changes nothing.
        EXPECT_EQ(Utf8::IsValid(text), text == repaired) << repaired;
    }
    // The last sign lies beyond 16 bits and becomes two units, so four signs give five.
    EXPECT_EQ(Utf8::ToUtf16("aé灯😀"), u"aé灯😀");
}

TEST(Utf8Test, TrimTakesAllWhiteSpaceButTheByteOrderMark) {
    // Only the ends are trimmed; the wide space between the letters stays.
    EXPECT_EQ(Utf8::Trim("\t\r\n \u00A0\u2003\u3000 a\u3000b \u0085\u2028"), "a\u3000b");
    // The mark is not white space, so it also shields the space behind it.
    EXPECT_EQ(Utf8::Trim("\uFEFF TextId "), "\uFEFF TextId");
    EXPECT_EQ(Utf8::Trim(" \u3000"), "");
    EXPECT_EQ(Utf8::Trim("\u200B"), "\u200B");
}

}
