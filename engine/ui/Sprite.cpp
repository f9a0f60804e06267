#include "engine/ui/Sprite.h"

#include <stb_image.h>

#include <map>

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/scene/Resources.h"
#include "engine/ui/SpritePages.h"

namespace Engine {

namespace {

// The entries of the present content folder, by file name.
const std::map<std::string, Sprite::Entry, std::less<>>& Entries() {
    static std::map<std::string, Sprite::Entry, std::less<>> entries;
    static std::filesystem::path folder;
    if (folder == Resources::Folder()) return entries;
    folder = Resources::Folder();
    entries.clear();
    try {
        std::string text = Resources::LoadText("sprites/sprites.json").value_or("[]");
        for (Sprite::Entry& entry : Json::Read<std::vector<Sprite::Entry>>(text)) {
            std::string file = entry.file;
            entries.emplace(std::move(file), std::move(entry));
        }
    } catch (const JsonError& error) {
        Log::Error("[Sprite] sprites/sprites.json: {}", error.what());
    }
    return entries;
}

std::unique_ptr<Asset> ReadSprite(const std::filesystem::path& file, std::string_view name) {
    auto known = Entries().find(std::string(name) + ".png");
    if (known != Entries().end()) return std::make_unique<Sprite>(known->second);
    Sprite::Entry entry;
    int width = 0, height = 0, channels = 0;
    if (!stbi_info(file.c_str(), &width, &height, &channels)) {
        Log::Error("[Sprite] {} is no picture", file.string());
        return nullptr;
    }
    entry.size = {static_cast<float>(width), static_cast<float>(height)};
    return std::make_unique<Sprite>(entry);
}

ENGINE_ASSET(Sprite, "sprites", ".png", &ReadSprite)

Insets ToInsets(const std::vector<float>& sides) {
    return sides.size() == 4 ? Insets{sides[0], sides[1], sides[2], sides[3]} : Insets{};
}

}

Sprite::Sprite(const Entry& entry)
    : pixelSize(entry.size.size() == 2 ? Vector2{entry.size[0], entry.size[1]} : Vector2::One),
      pixelsPerUnit(entry.ppu > 0 ? entry.ppu : 1),
      borders(ToInsets(entry.slice)),
      overhang(ToInsets(entry.over)),
      tilesAcross(entry.tile.find('x') != std::string::npos),
      tilesUp(entry.tile.find('y') != std::string::npos),
      advance(entry.advance),
      isSolid(entry.solid) {
    SpritePages::Add(*this);
}

Texture* Sprite::Page() {
    Area();
    return page;
}

const TextureArea& Sprite::Area() {
    wasShown = true;
    TakePlace();
    return area;
}

void Sprite::TakePlace() {
    if (page) return;
    SpritePages::Place place = SpritePages::FindPlace(*this);
    page = place.page;
    area = place.area;
}

void Sprite::LosePlace() {
    page = nullptr;
    wasShown = false;
}

}
