#pragma once

#include <string>
#include <vector>

#include "engine/ui/RectTransform.h"

namespace Tolvane {

using namespace Engine;

// The lines that GameDropHintService shows. The newest one pops in at the bottom and pushes the others up; each is gone
// a moment after something was last added to it.
class DropHintStack : public Component {
public:
    struct Layout {
        float step;  // from line to line
        int maxVisible;
    };
    // A line has a label, and a group that fades it and lets presses through.
    void Init(SceneObject& newLineTemplate, const Layout& newLayout);

    // What has the same key and comes soon after the last of it, is added to its line.
    void Show(const std::string& mergeKey, const std::string& name, int amount);
    void Say(const std::string& words) { Show(words, words, 0); }
    void Clear();

    void OnFrame() override;

private:
    struct Line {
        Ref<SceneObject> object;
        std::string mergeKey, name;
        int amount;  // 0: the name says it all
        float startTime, lastMergeTime;
        float height = 0;  // above the bottom
    };
    void DropOldest();
    void Write(const Line& line) const;
    void Place(Line& line, float goal) const;

    Ref<SceneObject> lineTemplate;
    Layout layout{};
    std::vector<Line> lines;  // newest first
    BOOST_DESCRIBE_CLASS(DropHintStack, (Component), (), (), ())
};

}
