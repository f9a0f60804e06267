#include "engine/ui/TextField.h"

#include <algorithm>

#include "engine/core/Utf8.h"
#include "engine/input/Input.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/EventSystem.h"

namespace Engine {

ENGINE_COMPONENT(TextField)

namespace {

bool BeginsLetter(char byte) { return (static_cast<unsigned char>(byte) & 0xC0) != 0x80; }

std::size_t LetterBefore(const std::string& text, std::size_t place) {
    while (place > 0 && !BeginsLetter(text[--place])) {
    }
    return place;
}

std::size_t LetterAfter(std::string_view text, std::size_t place) {
    if (place < text.size()) Utf8::Next(text, place);
    return place;
}

}

void TextField::SetText(std::string newText) {
    if (text == newText) return;
    text = std::move(newText);
    caret = text.size();
    Show();
    Changed.Raise(text);
}

void TextField::OnEnabled() {
    Selectable::OnEnabled();
    caret = text.size();
    Show();
}

void TextField::OnDisabled() {
    SetTyping(false);
    Selectable::OnDisabled();
}

void TextField::OnFrame() {
    const EventSystem* system = EventSystem::Current();
    SetTyping(system && system->Selected() == &Object() && CanBeUsed());
    if (isTyping) Type();
}

void TextField::SetTyping(bool typing) {
    if (isTyping == typing) return;
    isTyping = typing;
    if (typing) Input::BeginTyping();
    else Input::EndTyping();
    Show();
}

void TextField::Type() {
    std::string before = text;
    std::size_t caretBefore = caret;
    Insert(Input::TypedText());
    if (Input::WasTyped(Key::Backspace) && caret > 0) {
        std::size_t start = LetterBefore(text, caret);
        text.erase(start, caret - start);
        caret = start;
    }
    if (Input::WasTyped(Key::Delete)) text.erase(caret, LetterAfter(text, caret) - caret);
    if (Input::WasTyped(Key::Left)) caret = LetterBefore(text, caret);
    if (Input::WasTyped(Key::Right)) caret = LetterAfter(text, caret);
    if (Input::WasTyped(Key::Home)) caret = 0;
    if (Input::WasTyped(Key::End)) caret = text.size();
    if (text != before || caret != caretBefore) Show();
    if (text != before) Changed.Raise(text);
    if (Input::WasPressed(Key::Enter)) Submitted.Raise(text);
}

void TextField::Insert(std::string_view typed) {
    for (std::size_t place = 0; place < typed.size();) {
        if (mostLetters > 0 && std::ranges::count_if(text, BeginsLetter) >= mostLetters) return;
        std::size_t end = LetterAfter(typed, place);
        text.insert(caret, typed.substr(place, end - place));
        caret += end - place;
        place = end;
    }
}

void TextField::Show() {
    if (label) {
        std::string shown = text;
        if (isTyping) shown.insert(caret, "|");
        label->SetReadsTags(false);
        label->SetText(std::move(shown));
    }
    if (hint) hint->SetEnabled(text.empty() && !isTyping);
}

}
