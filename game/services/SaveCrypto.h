#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Asset.h"

namespace Tolvane {

using namespace Engine;

// What one build of the game is known by. Changing any of it makes every save unreadable.
class BuildSettings : public SettingsAsset {
public:
    std::string packageIdentifier;
    std::string saveKey;   // Base64, 32 bytes
    std::string saveSalt;  // Base64, 16 bytes
    BOOST_DESCRIBE_CLASS(BuildSettings, (SettingsAsset), (packageIdentifier, saveKey, saveSalt), (), ())
};

// Seals save files, so that damage and other people's files are noticed. Any thread.
//
// "KRVSAVE2:" and Base64 of: 16 random bytes, the text under AES-256-CBC, and a 32-byte HMAC-SHA256 over both.
// Older files begin with "KRVSAVE1:" and carry a salt of their own in front; a plain JSON text is read as well.
class SaveCrypto {
public:
    // Reads the keys. On the main thread, before anything is saved.
    static void Init();
    static std::string Protect(std::string_view text);
    // Throws when the data is damaged or belongs to another game.
    static std::string Unprotect(std::string_view data);
    static bool IsEncrypted(std::string_view data);  // or plain text, as far as its beginning tells
};

}
