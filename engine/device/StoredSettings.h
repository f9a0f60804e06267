#pragma once

#include <string>
#include <string_view>

namespace Engine {

// Small preferences of this device by key, outside any save: volumes, language, graphics quality.
// They are written when the game loses the player's attention or ends, or at once with WriteNow.
class StoredSettings {
public:
    static int Integer(std::string_view key, int otherwise = 0);
    static float Float(std::string_view key, float otherwise = 0);
    static std::string Text(std::string_view key, std::string_view otherwise = "");
    static bool Has(std::string_view key);

    static void Set(std::string_view key, int value);
    static void Set(std::string_view key, float value);
    static void Set(std::string_view key, std::string_view value);
    static void Delete(std::string_view key);
    static void WriteNow();

private:
    friend class Application;
    static void Read();
    static void WriteChanges();
};

}
