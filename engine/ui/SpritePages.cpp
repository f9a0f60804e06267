#include "engine/ui/SpritePages.h"

#include <stb_rect_pack.h>

#include <algorithm>
#include <memory>
#include <utility>

#include "engine/render/Texture.h"
#include "engine/scene/Resources.h"
#include "engine/ui/SpriteReader.h"

namespace Engine {

namespace {

constexpr int PageSize = 1024;
constexpr int LargestShared = 512;  // pixels; larger ones get a page of their own
constexpr int Gutter = SpriteReader::Gutter, Grid = SpriteReader::Grid;
constexpr std::size_t ReadAtOnce = 16, SentPerFrame = 4;  // of those that nobody waits for

int RoundUp(int value) { return (value + Grid - 1) / Grid * Grid; }

struct Cell {
    Ref<Sprite> sprite;
    int x = 0, y = 0;
    std::shared_ptr<SpriteReader::Job> job;  // until its pixels are on the page
};

class Page : public Texture {
public:
    Page(int width, int height)
        : Texture(width, height, Format::Color, SpriteReader::Copies), nodes(static_cast<std::size_t>(width / Grid)) {
        stbrp_init_target(&packer, width / Grid, height / Grid, nodes.data(), static_cast<int>(nodes.size()));
    }

    bool FindRoom(Cell& cell) {
        stbrp_rect place{0, cell.job->width / Grid, cell.job->height / Grid, 0, 0, 0};
        if (!stbrp_pack_rects(&packer, &place, 1)) return false;
        cell.x = place.x * Grid;
        cell.y = place.y * Grid;
        return true;
    }

    std::vector<Cell> cells;

protected:
    void Restore() override;

private:
    std::vector<stbrp_node> nodes;
    stbrp_context packer;
};

std::vector<std::unique_ptr<Page>>& Pages() {
    static std::vector<std::unique_ptr<Page>> pages;
    return pages;
}

std::vector<Ref<Sprite>>& Loaded() {
    static std::vector<Ref<Sprite>> sprites;
    return sprites;
}

std::vector<Ref<Sprite>>& Expected() {
    static std::vector<Ref<Sprite>> sprites;
    return sprites;
}

int edition = 0;

std::shared_ptr<SpriteReader::Job> JobFor(const Sprite& sprite) {
    auto job = std::make_shared<SpriteReader::Job>();
    job->file = (Resources::Folder() / "sprites" / (sprite.Path() + ".png")).string();
    job->width = RoundUp(static_cast<int>(sprite.PixelSize().x) + 2 * Gutter);
    job->height = RoundUp(static_cast<int>(sprite.PixelSize().y) + 2 * Gutter);
    job->wrapsAcross = sprite.TilesAcross();
    job->wrapsUp = sprite.TilesUp();
    return job;
}

void Page::Restore() {
    for (Cell& cell : cells)
        if (cell.sprite) cell.job = JobFor(*cell.sprite);
}

void Send(Page& page, Cell& cell) {
    for (int level = 0; level < SpriteReader::Copies; ++level) {
        SpriteReader::Picture& copy = cell.job->copies[static_cast<std::size_t>(level)];
        page.Write(cell.x >> level, cell.y >> level, copy.width, copy.height, std::move(copy.pixels), level);
    }
    cell.job = nullptr;
}

}

namespace {

// A few of those that are expected, in the background. Making a page costs time as well: one is enough.
void ReadAhead() {
    SpriteReader::Jobs jobs;
    std::size_t pages = Pages().size();
    while (!Expected().empty() && jobs.size() < ReadAtOnce && Pages().size() == pages) {
        Ref<Sprite> sprite = Expected().back();
        Expected().pop_back();
        if (!sprite || sprite->WasShown()) continue;
        sprite->TakePlace();
        for (const auto& page : Pages())
            for (const Cell& cell : page->cells)
                if (cell.job && cell.sprite == sprite) jobs.push_back(cell.job);
    }
    if (!jobs.empty()) SpriteReader::Begin(jobs);
}

}

SpritePages::Place SpritePages::FindPlace(Sprite& sprite) {
    std::vector<std::unique_ptr<Page>>& pages = Pages();
    Cell cell{&sprite, 0, 0, JobFor(sprite)};
    int width = cell.job->width, height = cell.job->height;
    Page* page = nullptr;
    if (std::max(width, height) <= LargestShared) {
        for (const auto& present : pages)
            if (!page && present->Width() == PageSize && present->FindRoom(cell)) page = present.get();
        if (!page) page = pages.emplace_back(std::make_unique<Page>(PageSize, PageSize)).get();
    } else page = pages.emplace_back(std::make_unique<Page>(width, height)).get();
    if (page->cells.empty()) page->FindRoom(cell);
    page->cells.push_back(cell);

    Vector2 whole{static_cast<float>(page->Width()), static_cast<float>(page->Height())};
    Vector2 start{static_cast<float>(cell.x + Gutter), static_cast<float>(cell.y + Gutter)};
    Vector2 end = start + sprite.PixelSize();
    return {page, {start.x / whole.x, start.y / whole.y, end.x / whole.x, end.y / whole.y}};
}

void SpritePages::Add(Sprite& sprite) {
    Loaded().push_back(&sprite);
    Expect(sprite);
}

void SpritePages::Expect(Sprite& sprite) { Expected().push_back(&sprite); }

void SpritePages::ExpectAll() {
    std::erase_if(Loaded(), [](const Ref<Sprite>& sprite) { return !sprite; });
    Expected() = Loaded();
}

void SpritePages::Clear() {
    for (const auto& page : Pages())
        for (const Cell& cell : page->cells)
            if (cell.sprite) cell.sprite->LosePlace();
    Pages().clear();
    Expected().clear();
    ++edition;
}

int SpritePages::Edition() { return edition; }

void SpritePages::Prepare() {
    SpriteReader::Jobs urgent;
    std::vector<std::pair<Page*, Cell*>> waiting;
    for (const auto& page : Pages()) {
        page->Handle();  // after a new start it has forgotten everything
        for (Cell& cell : page->cells) {
            if (cell.job && !cell.sprite) cell.job = nullptr;
            if (!cell.job) continue;
            waiting.emplace_back(page.get(), &cell);
            if (cell.sprite->WasShown()) urgent.push_back(cell.job);
        }
    }
    if (!urgent.empty()) SpriteReader::Finish(urgent);
    std::size_t sent = 0;
    for (auto [page, cell] : waiting)
        if (cell->job->state == SpriteReader::Job::Done && (cell->sprite->WasShown() || sent++ < SentPerFrame))
            Send(*page, *cell);
    if (waiting.empty()) ReadAhead();
}

}
