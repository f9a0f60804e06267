#pragma once

#include "engine/ui/text/Font.h"
#include "engine/ui/text/TextStyle.h"

namespace Engine {

// content/settings/Fonts.xml.
class TextSettings final : public SettingsAsset {
public:
    static const TextSettings& Get();  // without fonts when the file is missing

    std::vector<std::string> folders;  // where font files are looked for; relative ones lie in the content folder
    std::vector<Font::Entry> fonts;
    std::vector<TextStyle::Entry> styles;
    BOOST_DESCRIBE_CLASS(TextSettings, (SettingsAsset), (folders, fonts, styles), (), ())
};

}
