/*
 * Makes fonts and styles from the entries of the settings and picks a font for a letter. LoadFont
 * and LoadStyle are registered as loaders that look an entry up by its name. Default and For ask
 * Resources for the fonts in the order of the list, so that order decides which one is preferred.
 */
#include "engine/ui/text/TextSettings.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/scene/Resources.h"

namespace Engine {

ENGINE_SETTINGS(TextSettings)

const TextSettings& TextSettings::Get() {
    static const TextSettings none;
    if (const auto* settings = Resources::Load<TextSettings>("Fonts")) return *settings;
    static std::filesystem::path reported;
    // Stores the present folder and compares the one before, so the error comes once and not again
    // until the folder changes.
    if (std::exchange(reported, Resources::Folder()) != Resources::Folder())
        Log::Error("[Font] no text can be shown: {} has no settings/Fonts.xml", Resources::Folder().string());
    return none;
}

namespace {

const Typeface* FindFace(const std::string& file) {
    // The first folder that has the file wins. An absolute folder replaces the content folder when
    // the paths are joined.
    for (const std::string& folder : TextSettings::Get().folders)
        if (const Typeface* face = Typeface::Find(Resources::Folder() / folder / file)) return face;
    return nullptr;
}

std::unique_ptr<Asset> LoadFont(const std::filesystem::path&, std::string_view name) {
    const std::vector<Font::Entry>& fonts = TextSettings::Get().fonts;
    auto entry = std::ranges::find(fonts, name, &Font::Entry::name);
    // An unknown name gives null without a message; only an entry whose file can't be found is
    // logged.
    if (entry == fonts.end()) return nullptr;
    if (const Typeface* face = FindFace(entry->file)) return std::make_unique<Font>(*entry, *face);
    Log::Error("[Font] {} is in none of the folders that settings/Fonts.xml names: {} is missing", entry->file, name);
    return nullptr;
}

std::unique_ptr<Asset> LoadStyle(const std::filesystem::path&, std::string_view name) {
    const std::vector<TextStyle::Entry>& styles = TextSettings::Get().styles;
    auto entry = std::ranges::find(styles, name, &TextStyle::Entry::name);
    return entry == styles.end() ? nullptr : std::make_unique<TextStyle>(*entry);
}

ENGINE_ASSET(Font, "settings", "", &LoadFont)
ENGINE_ASSET(TextStyle, "settings", "", &LoadStyle)

}

Font* Font::Default() {
    for (const Entry& entry : TextSettings::Get().fonts)
        if (Font* font = Resources::Load<Font>(entry.name)) return font;
    return nullptr;
}

// Tries itself first, then the list. When no font has the letter the answer is this font again, so
// callers need no check for null.
const Font& Font::For(char32_t letter) const {
    if (face.GlyphFor(letter)) return *this;
    for (const Entry& other : TextSettings::Get().fonts)
        if (const Font* font = Resources::Load<Font>(other.name); font && font->face.GlyphFor(letter)) return *font;
    return *this;
}

}
