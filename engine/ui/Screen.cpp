/*
 * Answers the screen's size and safe area in pixels; an area set outright wins over the notch
 * insets, which are taken off the window's present size.
 */
#include "engine/ui/Screen.h"

#include "engine/device/Window.h"

namespace Engine {

namespace {

std::optional<Rect> safeArea;
Insets notch;

}

float Screen::Width() { return static_cast<float>(Window::Width()); }
float Screen::Height() { return static_cast<float>(Window::Height()); }
Rect Screen::SafeArea() { return safeArea.value_or(notch.Inside({0, 0, Width(), Height()})); }
void Screen::SetSafeArea(std::optional<Rect> area) { safeArea = area; }
void Screen::SetNotch(Insets covered) { notch = covered; }

}
