#include "engine/ui/SpritePages.h"

#include <stb_image.h>
#include <stb_rect_pack.h>

#include <algorithm>
#include <atomic>
#include <memory>
#include <mutex>
#include <thread>

#include "engine/core/Log.h"
#include "engine/render/Texture.h"
#include "engine/scene/Resources.h"

namespace Engine {

namespace {

constexpr int PageSize = 2048;
constexpr int LargestShared = 640;  // pixels; larger ones get a page of their own
constexpr int Levels = 3;
// Room around a sprite, filled with its edge, so that it doesn't blend with its neighbour in the smallest copy.
constexpr int Gutter = 4;
constexpr int Grid = 1 << (Levels - 1);  // places on it fall on whole pixels in every copy

int RoundUp(int value) { return (value + Grid - 1) / Grid * Grid; }

struct Pixels {
    int width = 0, height = 0;
    std::vector<std::uint8_t> bytes;  // four a pixel

    const std::uint8_t* At(int x, int y) const {
        return &bytes[static_cast<std::size_t>(std::clamp(y, 0, height - 1) * width + std::clamp(x, 0, width - 1)) * 4];
    }
};

// The sprite's place on a page, the gutter included.
struct Cell {
    Ref<const Sprite> sprite;
    std::string path;
    int x, y, width, height;      // on the grid
    int spriteWidth, spriteHeight;
    bool wrapsAcross, wrapsUp;    // the gutter of a repeated picture shows its other end
};

class Page : public Texture {
public:
    Page(int width, int height) : Texture(width, height, Format::Color, Levels), nodes(static_cast<std::size_t>(width / Grid)) {
        stbrp_init_target(&packer, width / Grid, height / Grid, nodes.data(), static_cast<int>(nodes.size()));
    }

    bool FindRoom(Cell& cell) {
        stbrp_rect place{0, cell.width / Grid, cell.height / Grid, 0, 0, 0};
        if (!stbrp_pack_rects(&packer, &place, 1)) return false;
        cell.x = place.x * Grid;
        cell.y = place.y * Grid;
        return true;
    }

    std::vector<Cell> cells, unread;

protected:
    void Restore() override { unread = cells; }

private:
    std::vector<stbrp_node> nodes;
    stbrp_context packer;
};

std::vector<std::unique_ptr<Page>>& Pages() {
    static std::vector<std::unique_ptr<Page>> pages;
    return pages;
}

Pixels ReadFile(const Cell& cell) {
    std::string file = (Resources::Folder() / "sprites" / (cell.path + ".png")).string();
    Pixels pixels;
    int channels = 0;
    std::uint8_t* read = stbi_load(file.c_str(), &pixels.width, &pixels.height, &channels, 4);
    if (!read) {
        Log::Error("[Sprite] {} can't be read: {}", file, stbi_failure_reason());
        return {1, 1, {255, 0, 255, 255}};
    }
    pixels.bytes.assign(read, read + static_cast<std::ptrdiff_t>(pixels.width) * pixels.height * 4);
    stbi_image_free(read);
    for (std::size_t i = 0; i < pixels.bytes.size(); i += 4)
        for (std::size_t c = 0; c < 3; ++c)
            pixels.bytes[i + c] = static_cast<std::uint8_t>((pixels.bytes[i + c] * pixels.bytes[i + 3] + 127) / 255);
    return pixels;
}

Pixels WithGutter(const Pixels& sprite, const Cell& cell) {
    Pixels filled{cell.width, cell.height, std::vector<std::uint8_t>(static_cast<std::size_t>(cell.width * cell.height) * 4)};
    auto place = [](int position, int length, bool wraps) {
        return wraps ? (position + length) % length : std::clamp(position, 0, length - 1);
    };
    std::uint8_t* target = filled.bytes.data();
    for (int y = 0; y < cell.height; ++y)
        for (int x = 0; x < cell.width; ++x, target += 4)
            std::copy_n(sprite.At(place(x - Gutter, sprite.width, cell.wrapsAcross), place(y - Gutter, sprite.height, cell.wrapsUp)), 4, target);
    return filled;
}

Pixels Halved(const Pixels& large) {
    Pixels half{large.width / 2, large.height / 2, {}};
    half.bytes.resize(static_cast<std::size_t>(half.width * half.height) * 4);
    std::uint8_t* target = half.bytes.data();
    std::size_t row = static_cast<std::size_t>(large.width) * 4;
    for (int y = 0; y < half.height; ++y)
        for (int x = 0; x < half.width; ++x) {
            const std::uint8_t* from = large.At(x * 2, y * 2);
            for (std::size_t c = 0; c < 4; ++c)
                *target++ = static_cast<std::uint8_t>((from[c] + from[c + 4] + from[c + row] + from[c + row + 4] + 2) / 4);
        }
    return half;
}

std::array<Pixels, Levels> Prepare(const Cell& cell) {
    std::array<Pixels, Levels> levels;
    levels[0] = WithGutter(ReadFile(cell), cell);
    for (std::size_t i = 1; i < Levels; ++i) levels[i] = Halved(levels[i - 1]);
    return levels;
}

}

SpritePages::Place SpritePages::Add(const Sprite& sprite) {
    Cell cell{&sprite, sprite.Path(), 0, 0, 0, 0, static_cast<int>(sprite.PixelSize().x), static_cast<int>(sprite.PixelSize().y),
              sprite.TilesAcross(), sprite.TilesUp()};
    cell.width = RoundUp(cell.spriteWidth + 2 * Gutter);
    cell.height = RoundUp(cell.spriteHeight + 2 * Gutter);
    Page* page = nullptr;
    if (std::max(cell.spriteWidth, cell.spriteHeight) <= LargestShared) {
        for (const auto& present : Pages())
            if (present->Width() == PageSize && present->FindRoom(cell)) page = present.get();
        if (!page) {
            page = Pages().emplace_back(std::make_unique<Page>(PageSize, PageSize)).get();
            page->FindRoom(cell);
        }
    } else page = Pages().emplace_back(std::make_unique<Page>(cell.width, cell.height)).get();
    page->cells.push_back(cell);
    page->unread.push_back(cell);
    auto width = static_cast<float>(page->Width()), height = static_cast<float>(page->Height());
    auto left = static_cast<float>(cell.x + Gutter), top = static_cast<float>(cell.y + Gutter);
    return {page, {left / width, top / height, (left + sprite.PixelSize().x) / width, (top + sprite.PixelSize().y) / height}};
}

void SpritePages::ReadFiles() {
    struct Task {
        Page* page;
        Cell cell;
        std::array<Pixels, Levels> levels;
    };
    std::vector<Task> tasks;
    for (const auto& page : Pages())
        for (Cell& cell : std::exchange(page->unread, {}))
            if (cell.sprite) tasks.push_back({page.get(), std::move(cell), {}});
    if (tasks.empty()) return;
    std::atomic<std::size_t> next = 0;
    auto work = [&] {
        for (std::size_t i = next++; i < tasks.size(); i = next++) tasks[i].levels = Prepare(tasks[i].cell);
    };
    {
        std::vector<std::jthread> helpers;
        std::size_t count = std::min<std::size_t>({std::thread::hardware_concurrency(), 8, tasks.size()});
        for (std::size_t i = 1; i < count; ++i) helpers.emplace_back(work);
        work();
    }
    for (Task& task : tasks)
        for (int level = 0; level < Levels; ++level) {
            Pixels& pixels = task.levels[static_cast<std::size_t>(level)];
            task.page->Write(task.cell.x >> level, task.cell.y >> level, pixels.width, pixels.height, std::move(pixels.bytes), level);
        }
}

}
