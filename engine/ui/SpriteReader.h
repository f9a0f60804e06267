#pragma once

#include <array>
#include <atomic>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Engine {

// Reads the files of sprites on threads of its own and prepares them for their page: colours multiplied with alpha, a
// gutter filled with the sprite's edge so that neighbours don't blend, and smaller copies.
class SpriteReader {
public:
    static constexpr int Copies = 3;                // the picture, a half and a quarter
    static constexpr int Gutter = 4;                // pixels on each side
    static constexpr int Grid = 1 << (Copies - 1);  // places on it fall on whole pixels in every copy

    struct Picture {
        int width = 0, height = 0;
        std::vector<std::uint8_t> pixels;  // four bytes each
    };
    struct Job {
        std::string file;
        int width = 0, height = 0;                  // wanted, the gutter included
        bool wrapsAcross = false, wrapsUp = false;  // the gutter of a repeated picture shows its other end

        std::array<Picture, Copies> copies;  // once it is done
        enum State { Waiting, Taken, Done };
        std::atomic<State> state = Waiting;
    };
    using Jobs = std::vector<std::shared_ptr<Job>>;

    // One after the other, in the background.
    static void Begin(const Jobs& jobs);
    // With all hands; returns when these are done.
    static void Finish(const Jobs& jobs);
};

}
