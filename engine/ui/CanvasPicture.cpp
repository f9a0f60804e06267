#include "engine/ui/CanvasPicture.h"

#include <algorithm>
#include <limits>

#include "engine/render/Texture.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Mask.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/SpritePages.h"

namespace Engine {

namespace {

constexpr float Far = 1e9f;
constexpr Rect Everywhere{-Far, -Far, 2 * Far, 2 * Far};
constexpr std::size_t QuadCorners = 4;

template <class T>
T* Working(const Ref<T>& component) {
    T* found = component.Get();
    return found && found->IsEnabled() ? found : nullptr;
}

std::uint8_t Times(std::uint8_t value, float factor) {
    return static_cast<std::uint8_t>(static_cast<float>(value) * factor + 0.5f);
}

Rgba Times(Rgba color, Color tint) {
    color.r = Times(color.r, tint.r);
    color.g = Times(color.g, tint.g);
    color.b = Times(color.b, tint.b);
    color.a = Times(color.a, tint.a);
    return color;
}

}

void CanvasPicture::Surroundings::Enter(const CanvasGroup& group) {
    alpha *= group.Alpha();
    letsHitsThrough |= !group.BlocksHits();
}

void CanvasPicture::MarkStale() { areItemsStale = isPictureStale = true; }

CanvasPicture::Surroundings CanvasPicture::Above() const {
    Surroundings around{.canvas = &canvas};
    for (const SceneObject* object = canvas.Object().Parent(); object; object = object->Parent())
        if (const RectTransform* rect = RectTransform::Of(*object))
            if (const CanvasGroup* group = Working(rect->companions.group)) around.Enter(*group);
    return around;
}

const std::vector<CanvasPicture::Item>& CanvasPicture::Items() {
    if (Above() != above) MarkStale();
    if (areItemsStale) Collect();
    return items;
}

void CanvasPicture::Collect() {
    areItemsStale = false;
    items.clear();
    regions.assign(1, {Everywhere, nullptr});
    above = Above();
    Collect(canvas.Object(), above);
}

void CanvasPicture::Collect(SceneObject& object, Surroundings around) {
    if (!object.IsActive()) return;
    if (const RectTransform* rect = RectTransform::Of(object)) {
        const RectTransform::Companions& here = rect->companions;
        if (Canvas* nested = here.canvas.Get()) {
            if (!nested->IsEnabled() || (nested != &canvas && nested->HasOwnOrder())) return;
            around.canvas = nested;
        }
        if (const CanvasGroup* group = Working(here.group)) around.Enter(*group);
        Mask* mask = Working(here.mask);
        if (Graphic* graphic = Working(here.graphic)) {
            bool isDrawn = around.alpha > 0 && (!mask || mask->ShowsGraphic());
            items.push_back({graphic, around.canvas, graphic->IsMaskable() ? around.region : 0, around.alpha,
                             around.drop, around.letsHitsThrough, isDrawn});
        }
        around.drop += rect->ContentDrop();
        if (mask && mask->Shape()) around.region = Narrow(around.region, *rect, mask);
        else if (Working(here.rectMask)) around.region = Narrow(around.region, *rect, regions[around.region].mask);
    }
    for (int i = 0; i < object.ChildCount(); ++i) Collect(object.Child(i), around);
}

std::size_t CanvasPicture::Narrow(std::size_t region, const RectTransform& rect, Mask* mask) {
    Rect bounds = RectTransform::Of(canvas.Object())->BoundsOf(rect);
    regions.push_back({regions[region].bounds.CutBy(bounds), mask});
    return regions.size() - 1;
}

void CanvasPicture::Update() {
    Items();
    if (!isPictureStale && edition == SpritePages::Edition()) return;
    isPictureStale = false;
    edition = SpritePages::Edition();
    ++version;
    vertices.clear();
    draws.clear();
    ground.reset();
    Matrix4 toCanvas = canvas.Object().ToLocal();
    for (const Item& item : items)
        if (item.isDrawn) Add(item, toCanvas);
    // Building a mesh may have marked the picture again, for nothing.
    areItemsStale = isPictureStale = false;
}

void CanvasPicture::Add(const Item& item, const Matrix4& toCanvas) {
    Graphic& graphic = *item.graphic;
    if (graphic.isMeshStale || graphic.edition != edition) {
        graphic.isMeshStale = false;
        graphic.edition = edition;
        graphic.mesh.Clear();
        graphic.Build(graphic.mesh);
    }
    if (graphic.mesh.IsEmpty() || graphic.stateTint.a * item.alpha <= 0) return;
    const std::vector<UiVertex>& source = graphic.mesh.Vertices();
    std::size_t first = vertices.size();
    vertices.insert(vertices.end(), source.begin(), source.end());
    std::span<UiVertex> added = std::span(vertices).subspan(first);
    Rect place = Place(added, item, toCanvas);
    if (!regions[item.region].bounds.Overlaps(place)) return vertices.resize(first);
    NoticeGround(item, place);
    Assign(added.size(), graphic.mesh.Runs(), item.region);
}

void CanvasPicture::NoticeGround(const Item& item, const Rect& place) {
    const Graphic& graphic = *item.graphic;
    bool isWhole = item.alpha == 1 && graphic.stateTint.a == 1 && regions[item.region].bounds == Everywhere &&
                   !regions[item.region].mask;
    if (!isWhole || !graphic.IsSolid() || graphic.mesh.Vertices().size() != QuadCorners) return;
    Rect all = RectTransform::Of(canvas.Object())->LocalRect();
    if (place.Contains(all.Low()) && place.Contains(all.High()))
        ground = {place, static_cast<std::uint32_t>(vertices.size() / QuadCorners - 1)};
}

Rect CanvasPicture::Place(std::span<UiVertex> added, const Item& item, const Matrix4& toCanvas) const {
    Matrix4 place = toCanvas * item.graphic->Object().ToWorld();
    place.m[13] -= item.drop;
    Color tint = item.graphic->stateTint;
    tint.a *= item.alpha;
    auto saturation = static_cast<std::uint8_t>(Clamp01(item.graphic->saturation) * 255);
    Vector2 low{Far, Far}, high{-Far, -Far};
    for (UiVertex& vertex : added) {
        Vector3 point = place.TransformPoint({vertex.x, vertex.y, vertex.z});
        vertex.x = point.x;
        vertex.y = point.y;
        vertex.z = point.z;
        low = {std::min(low.x, point.x), std::min(low.y, point.y)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y)};
        vertex.saturation = saturation;
        if (tint != Color::White) vertex.color = Times(vertex.color, tint);
    }
    return Rect::Between(low, high);
}

void CanvasPicture::Assign(std::size_t vertexCount, const std::vector<UiMesh::Run>& runs, std::size_t region) {
    for (std::size_t i = 0; i < runs.size(); ++i) {
        std::size_t end = i + 1 < runs.size() ? runs[i + 1].firstVertex : vertexCount;
        DrawWith(runs[i].texture, region).quadCount +=
            static_cast<std::uint32_t>((end - runs[i].firstVertex) / QuadCorners);
    }
}

// Quads without a texture go along with any.
CanvasPicture::Draw& CanvasPicture::DrawWith(const Ref<Texture>& texture, std::size_t region) {
    bool isOther = draws.empty() || regions[draws.back().region] != regions[region] ||
                   (texture && draws.back().texture && draws.back().texture != texture);
    if (isOther) {
        std::uint32_t quadsSoFar = draws.empty() ? 0 : draws.back().firstQuad + draws.back().quadCount;
        draws.push_back({region, quadsSoFar, 0, {}});
    }
    if (texture) draws.back().texture = texture;
    return draws.back();
}

}
