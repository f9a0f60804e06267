/*
 * Turns the texts of three template attributes into settings of an object's RectTransform and
 * Image. The readers are registered with TemplateReader during static initialisation and answer
 * false for text they can't use. A rect is first split by Read into words and numbers, which may
 * be mixed in any order; then Fill, Stretch or Put turns them into anchors and offsets. Missing
 * components are added on the way.
 */
#include <optional>

#include "engine/core/Fields.h"
#include "engine/scene/Resources.h"
#include "engine/scene/TemplateReader.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

// What the interface adds to <Object> in templates: "rect" and "pivot", see RectTransform.h, and "image", see Image.h.

namespace Engine {

namespace {

struct Words {
    bool isFill = false, isWide = false, isTall = false, isOnScreen = false;
    // The middle of the parent, unless a word names an edge; a later word for the same axis
    // replaces an earlier one.
    Vector2 anchor{0.5f, 0.5f};
    std::vector<float> numbers;
};

std::optional<Words> Read(std::string_view text) {
    Words words;
    while (true) {
        std::size_t start = text.find_first_not_of(' ');
        if (start == text.npos) return words;
        text.remove_prefix(start);
        std::string_view word = text.substr(0, text.find(' '));
        text.remove_prefix(word.size());
        float number = 0;
        if (word == "fill") words.isFill = true;
        else if (word == "wide") words.isWide = true;
        else if (word == "tall") words.isTall = true;
        else if (word == "screen") words.isOnScreen = true;
        else if (word == "left") words.anchor.x = 0;
        else if (word == "right") words.anchor.x = 1;
        else if (word == "bottom") words.anchor.y = 0;
        else if (word == "top") words.anchor.y = 1;
        else if (ParseText(word, number)) words.numbers.push_back(number);
        else return std::nullopt;
    }
}

bool Fill(RectTransform& rect, const std::vector<float>& margins) {
    if (margins.size() != 0 && margins.size() != 1 && margins.size() != 4) return false;
    Insets insets;
    if (margins.size() == 1) insets = Insets::All(margins[0]);
    if (margins.size() == 4) insets = {margins[0], margins[1], margins[2], margins[3]};
    rect.SetAnchors({0, 0}, {1, 1});
    // For "fill 40 24 40 0" the lower offset is (40, 0) and the upper one (-40, -24), since the
    // upper corner moves inwards by negative amounts.
    rect.SetOffsets({insets.left, insets.bottom}, {-insets.right, -insets.top});
    return true;
}

// Place and length along one axis; the other one follows the parent.
bool Stretch(RectTransform& rect, const Words& words) {
    if (words.numbers.size() != 2 && words.numbers.size() != 3) return false;
    // For "wide bottom 100 200" half is 100, so the rect reaches from 0 to 200 above the parent's
    // lower edge.
    float place = words.numbers[0], half = words.numbers[1] / 2,
          margin = words.numbers.size() == 3 ? words.numbers[2] : 0;
    if (words.isWide) {
        rect.SetAnchors({0, words.anchor.y}, {1, words.anchor.y});
        rect.SetOffsets({margin, place - half}, {-margin, place + half});
    } else {
        rect.SetAnchors({words.anchor.x, 0}, {words.anchor.x, 1});
        rect.SetOffsets({place - half, margin}, {place + half, -margin});
    }
    return true;
}

bool Put(RectTransform& rect, const Words& words) {
    if (words.numbers.size() != 4) return false;
    Vector2 middle{words.numbers[0], words.numbers[1]}, size{words.numbers[2], words.numbers[3]};
    const RectTransform* parent = rect.Parent();
    if (words.isOnScreen && parent) {
        // The named point is counted from the page's middle: on a page 1920 high, "screen bottom
        // -339 591 322 246" gives (-339, -369). Taking off the parent's anchor point then makes it
        // an offset from the anchors.
        Vector2 onPage = Canvas::PageSize * (words.anchor - Vector2{0.5f, 0.5f}) + middle;
        Vector3 inParent = parent->Object().WorldToLocal({onPage.x, onPage.y});
        middle = Vector2{inParent.x, inParent.y} - parent->LocalRect().At(words.anchor);
        Vector3 scale = parent->Object().AccumulatedScale();
        // A scale of 0 would divide by zero, so the size then stays as written.
        if (scale.x != 0 && scale.y != 0) size = {size.x / scale.x, size.y / scale.y};
    }
    rect.SetAnchors(words.anchor, words.anchor);
    // "top 0 -68 300 88" gives the offsets (-150, -112) and (150, -24).
    rect.SetOffsets(middle - size * 0.5f, middle + size * 0.5f);
    return true;
}

bool ReadRect(SceneObject& object, std::string_view text) {
    std::optional<Words> words = Read(text);
    if (!words) return false;
    RectTransform& rect = RectTransform::Ensure(object);
    if (words->isFill) return Fill(rect, words->numbers);
    if (words->isWide || words->isTall) return Stretch(rect, *words);
    return Put(rect, *words);
}

bool ReadPivot(SceneObject& object, std::string_view text) {
    Vector2 pivot;
    if (!ParseText(text, pivot)) return false;
    RectTransform& rect = RectTransform::Ensure(object);
    // SetPivot alone would move the rect, so its edges are read before and set again afterwards.
    // With edges at -140 and 60 and a new pivot x of 0, the anchored x becomes -140.
    Vector2 lower = rect.LowerOffset(), upper = rect.UpperOffset();
    rect.SetPivot(pivot);
    rect.SetOffsets(lower, upper);
    return true;
}

bool ReadImage(SceneObject& object, std::string_view text) {
    std::size_t blank = text.find(' ');
    Image& image = object.GetOrAddComponent<Image>();
    Color color;
    if (blank != text.npos && !ParseText(text.substr(blank + 1), color)) return false;
    image.SetColor(color);
    image.SetSprite(Resources::Load<Sprite>(text.substr(0, blank)));
    return image.CurrentSprite();
}

[[maybe_unused]] const bool isRectKnown = TemplateReader::AddObjectAttribute("rect", &ReadRect);
[[maybe_unused]] const bool isPivotKnown = TemplateReader::AddObjectAttribute("pivot", &ReadPivot);
[[maybe_unused]] const bool isImageKnown = TemplateReader::AddObjectAttribute("image", &ReadImage);

}

}
