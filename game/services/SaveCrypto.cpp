/*
 * Seals save texts and opens them again, with keys derived from the build's saveKey and the
 * device's package identifier. Init must run first, because it sets the password and salt that the
 * keys come from; CurrentKeys derives them at first use and keeps them under keysLock. Protect
 * writes the newer form only, while Unprotect picks the layout by the header and hands text with
 * neither header back unchanged.
 */
#include "game/services/SaveCrypto.h"

#include <mutex>
#include <stdexcept>

#include "engine/core/Crypto.h"
#include "engine/device/Device.h"
#include "engine/scene/Resources.h"

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(BuildSettings)

namespace {

constexpr std::string_view OldHeader = "KRVSAVE1:";
constexpr std::string_view Header = "KRVSAVE2:";
constexpr std::size_t SaltSize = 16, StartValueSize = 16, TagSize = 32, KeySize = 32;
constexpr int Iterations = 12000;

struct Keys {
    std::string encryption, check;
};

std::string password, salt;
std::mutex keysLock;
Keys keys;

Keys Derive(std::string_view ownSalt) {
    // One derivation of 64 bytes is cut in two: the first 32 encrypt, the last 32 make the tag.
    std::string both = Crypto::DeriveKey(password, ownSalt, Iterations, 2 * KeySize);
    return {both.substr(0, KeySize), both.substr(KeySize)};
}

// Deriving takes some milliseconds, so it happens once, on whichever thread comes first.
Keys CurrentKeys() {
    std::lock_guard lock(keysLock);
    if (keys.check.empty()) keys = Derive(salt);
    return keys;
}

// The start of the sealed bytes is salt (older files only) and start value; the end is the tag over all before it.
std::string Open(std::string_view sealed, std::size_t saltSize) {
    // Newer files need at least 49 bytes and older ones 65, which also keeps the cuts below within
    // range.
    if (sealed.size() <= saltSize + StartValueSize + TagSize) throw std::runtime_error("the save is cut short");
    std::string_view body = sealed.substr(0, sealed.size() - TagSize);
    // An older file brings its own salt, so its keys are derived on each call and not kept.
    Keys used = saltSize ? Derive(body.substr(0, saltSize)) : CurrentKeys();
    // The tag covers salt and start value too and is compared first, so changed bytes are refused
    // before Decrypt sees them.
    if (!Crypto::AreEqual(Crypto::HmacSha256(used.check, body), sealed.substr(body.size())))
        throw std::runtime_error("the save is damaged or belongs to another game");
    return Crypto::Decrypt(body.substr(saltSize + StartValueSize), used.encryption,
                           body.substr(saltSize, StartValueSize));
}

}

void SaveCrypto::Init() {
    auto* build = Resources::Load<BuildSettings>("Build");
    if (!build) throw std::runtime_error("content/settings/Build.xml is missing: saves can't be protected");
    std::lock_guard lock(keysLock);
    password = Crypto::FromBase64(build->saveKey) + Device::PackageIdentifier();
    salt = Crypto::FromBase64(build->saveSalt);
    // Emptied so that the next CurrentKeys derives from the new password and salt.
    keys = {};
}

std::string SaveCrypto::Protect(std::string_view text) {
    // Empty text gets no header, and Unprotect returns it as empty again.
    if (text.empty()) return {};
    Keys used = CurrentKeys();
    // Drawn anew for each call, so the same text sealed twice gives different bytes. It is no
    // secret and travels in front.
    std::string startValue = Crypto::RandomBytes(StartValueSize);
    std::string body = startValue + Crypto::Encrypt(text, used.encryption, startValue);
    return std::string(Header) + Crypto::ToBase64(body + Crypto::HmacSha256(used.check, body));
}

std::string SaveCrypto::Unprotect(std::string_view data) {
    if (data.starts_with(Header)) return Open(Crypto::FromBase64(data.substr(Header.size())), 0);
    if (data.starts_with(OldHeader)) return Open(Crypto::FromBase64(data.substr(OldHeader.size())), SaltSize);
    return std::string(data);
}

bool SaveCrypto::IsEncrypted(std::string_view data) { return data.starts_with(Header) || data.starts_with(OldHeader); }

}
