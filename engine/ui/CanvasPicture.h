#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/ui/Canvas.h"
#include "engine/ui/UiMesh.h"

namespace Engine {

class Mask;

// What a canvas shows, ready to be drawn: the quads of all its graphics in the canvas's own space, in few draw calls.
// It is put together anew only after something below the canvas has changed, and then only changed graphics build their
// meshes again.
class CanvasPicture {
public:
    explicit CanvasPicture(Canvas& canvas) : canvas(canvas) {}

    void MarkStale();
    void Update();
    std::int64_t Version() const { return version; }  // another one after every change

    // Cuts off what lies outside: a rectangle in the space of the canvas, and perhaps the shape of a mask.
    struct Region {
        Rect bounds;
        Mask* mask = nullptr;
        bool operator==(const Region&) const = default;
    };
    // Of one texture: where several may be used, a driver reads all of them for each pixel.
    struct Draw {
        std::size_t region = 0;
        std::uint32_t firstQuad = 0, quadCount = 0;
        Ref<Texture> texture;
    };
    const std::vector<UiVertex>& Vertices() const { return vertices; }  // four a quad
    const std::vector<Draw>& Draws() const { return draws; }
    const std::vector<Region>& Regions() const { return regions; }

    // The last thing in it that is solid and at least as large as the canvas. What was added before lies behind.
    struct Ground {
        Rect place;
        std::uint32_t firstQuad = 0;
    };
    const std::optional<Ground>& SolidGround() const { return ground; }

    // A graphic that is on, in drawing order.
    struct Item {
        Graphic* graphic;
        Canvas* canvas;  // the nearest one above it
        std::size_t region;
        float alpha;  // of the groups above it
        float drop;   // how much lower than its place it is drawn
        bool letsHitsThrough;
        bool isDrawn;
    };
    const std::vector<Item>& Items();

private:
    struct Surroundings {
        Canvas* canvas = nullptr;
        std::size_t region = 0;
        float alpha = 1;
        float drop = 0;
        bool letsHitsThrough = false;
        void Enter(const CanvasGroup& group);
        bool operator==(const Surroundings&) const = default;
    };
    // What the groups above the canvas make of it.
    Surroundings Above() const;
    void Collect();
    void Collect(SceneObject& object, Surroundings surroundings);
    std::size_t Narrow(std::size_t region, const RectTransform& rect, Mask* mask);
    void Add(const Item& item, const Matrix4& toCanvas);
    // Brings vertices into the space of the canvas; gives the box around them.
    Rect Place(std::span<UiVertex> added, const Item& item, const Matrix4& toCanvas) const;
    void NoticeGround(const Item& item, const Rect& place);
    void Assign(std::size_t vertexCount, const std::vector<UiMesh::Run>& runs, std::size_t region);
    Draw& DrawWith(const Ref<Texture>& texture, std::size_t region);

    Canvas& canvas;
    bool areItemsStale = true, isPictureStale = true;
    int edition = 0;  // of the pages its sprites are on
    std::int64_t version = 0;
    Surroundings above;
    std::vector<Item> items;
    std::vector<Region> regions;
    std::vector<UiVertex> vertices;
    std::vector<Draw> draws;
    std::optional<Ground> ground;
};

}
