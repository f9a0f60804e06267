#pragma once

#include <string>

#include "engine/ui/Selectable.h"
#include "engine/ui/WidgetEvent.h"
#include "engine/ui/text/Label.h"

namespace Engine {

// A line that the player types. A press selects it; on a phone the keyboard opens then.
//
//     <Object name="Name" rect="0 0 600 100" image="input">
//         <TextField label="Text" hint="Hint"/>
//         <Object name="Text" rect="fill 20"><Label align="Left" wraps="false"/></Object>
//         <Object name="Hint" rect="fill 20"><Label align="Left" text="Your name"/></Object>
//     </Object>
class TextField final : public Selectable {
public:
    WidgetEvent<const std::string&> Changed;    // by the player or by code
    WidgetEvent<const std::string&> Submitted;  // with the Enter key

    const std::string& Text() const { return text; }
    void SetText(std::string newText);

    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void SetTyping(bool typing);
    void Type();
    void Insert(std::string_view typed);
    void Show();

    std::string text;
    int mostLetters = 0;  // 0: as many as one likes
    Ref<Label> label;
    Ref<Graphic> hint;      // seen while there is no text
    std::size_t caret = 0;  // in bytes, always between two letters
    bool isTyping = false;
    BOOST_DESCRIBE_CLASS(TextField, (Selectable), (Changed, Submitted), (), (text, mostLetters, label, hint))
};

}
