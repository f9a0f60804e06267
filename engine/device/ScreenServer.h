#pragma once

namespace Engine {

// X11 ends the program with words of its own when the screen refuses something, and when it is gone. On other screens
// none of this does anything.
class ScreenServer {
public:
    // While one of these lives, a refusal is only noted.
    class Refusals {
    public:
        Refusals();
        ~Refusals();
        Refusals(const Refusals&) = delete;
        static inline bool wereThere = false;

    private:
        using Handler = int(void* display, void* error);
        static int TakeNote(void* display, void* error);
        Handler* usual = nullptr;
    };
    // When the screen is gone, nothing can be drawn or asked any more: the operation has to end the program.
    static void CallWhenItEnds(void (*leave)());
};

}
