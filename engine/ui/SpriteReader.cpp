#include "engine/ui/SpriteReader.h"

#include <stb_image.h>

#include <algorithm>
#include <condition_variable>
#include <cstring>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/core/Log.h"

namespace Engine {

namespace {

using Picture = SpriteReader::Picture;
using Job = SpriteReader::Job;

Picture ReadFile(const std::string& file) {
    Picture picture;
    int channels = 0;
    std::uint8_t* read = stbi_load(file.c_str(), &picture.width, &picture.height, &channels, 4);
    if (!read) {
        Log::Error("[Sprite] {} can't be read: {}", file, stbi_failure_reason());
        return {1, 1, {255, 0, 255, 255}};
    }
    picture.pixels.assign(read, read + static_cast<std::ptrdiff_t>(picture.width) * picture.height * 4);
    stbi_image_free(read);
    for (std::uint8_t* pixel = picture.pixels.data(); pixel != picture.pixels.data() + picture.pixels.size();
         pixel += 4) {
        unsigned alpha = pixel[3];
        if (alpha == 255) continue;
        for (int c = 0; c < 3; ++c) pixel[c] = static_cast<std::uint8_t>((pixel[c] * alpha + 127) / 255);
    }
    return picture;
}

Picture WithGutter(const Picture& sprite, const Job& job) {
    constexpr int gutter = SpriteReader::Gutter;
    Picture filled{job.width, job.height, {}};
    std::size_t row = static_cast<std::size_t>(filled.width) * 4;
    filled.pixels.resize(row * static_cast<std::size_t>(filled.height));
    auto place = [](int position, int length, bool wraps) {
        return static_cast<std::size_t>(wraps ? (position % length + length) % length
                                              : std::clamp(position, 0, length - 1));
    };
    int inner = std::min(sprite.width, filled.width - gutter);
    for (int y = 0; y < filled.height; ++y) {
        const std::uint8_t* from =
            &sprite.pixels[place(y - gutter, sprite.height, job.wrapsUp) * static_cast<std::size_t>(sprite.width) * 4];
        std::uint8_t* to = &filled.pixels[static_cast<std::size_t>(y) * row];
        auto copy = [&](int x) {
            std::memcpy(to + x * 4, from + place(x - gutter, sprite.width, job.wrapsAcross) * 4, 4);
        };
        for (int x = 0; x < gutter; ++x) copy(x);
        std::memcpy(to + gutter * 4, from, static_cast<std::size_t>(inner) * 4);
        for (int x = gutter + inner; x < filled.width; ++x) copy(x);
    }
    return filled;
}

Picture Halved(const Picture& large) {
    Picture half{large.width / 2, large.height / 2, {}};
    half.pixels.resize(static_cast<std::size_t>(half.width) * static_cast<std::size_t>(half.height) * 4);
    std::uint8_t* target = half.pixels.data();
    std::size_t row = static_cast<std::size_t>(large.width) * 4;
    for (int y = 0; y < half.height; ++y) {
        const std::uint8_t* from = &large.pixels[static_cast<std::size_t>(y) * 2 * row];
        for (int x = 0; x < half.width; ++x, from += 8)
            for (std::size_t c = 0; c < 4; ++c)
                *target++ =
                    static_cast<std::uint8_t>((from[c] + from[c + 4] + from[c + row] + from[c + row + 4] + 2) / 4);
    }
    return half;
}

// False when somebody else has taken it.
bool Work(Job& job) {
    Job::State waiting = Job::Waiting;
    if (!job.state.compare_exchange_strong(waiting, Job::Taken)) return false;
    job.copies[0] = WithGutter(ReadFile(job.file), job);
    for (std::size_t i = 1; i < SpriteReader::Copies; ++i) job.copies[i] = Halved(job.copies[i - 1]);
    job.state = Job::Done;
    job.state.notify_all();
    return true;
}

// The first thread also does what is not urgent, so that reading ahead never takes more than one core.
class Threads {
public:
    static Threads& Get() {
        static Threads threads;
        return threads;
    }
    void Add(const SpriteReader::Jobs& jobs, bool isUrgent) {
        {
            std::lock_guard guard(lock);
            std::deque<std::shared_ptr<Job>>& queue = isUrgent ? urgent : later;
            queue.insert(queue.end(), jobs.begin(), jobs.end());
        }
        wakeUp.notify_all();
    }

private:
    Threads() {
        unsigned count = std::clamp(std::thread::hardware_concurrency(), 2u, 8u) - 1;
        for (unsigned i = 0; i < count; ++i)
            threads.emplace_back([this, isFirst = i == 0](const std::stop_token& stop) { Run(stop, isFirst); });
    }
    void Run(const std::stop_token& stop, bool isFirst) {
        while (true) {
            std::unique_lock guard(lock);
            auto hasWork = [&] { return !urgent.empty() || (isFirst && !later.empty()); };
            if (!wakeUp.wait(guard, stop, hasWork)) return;
            std::deque<std::shared_ptr<Job>>& queue = urgent.empty() ? later : urgent;
            std::shared_ptr<Job> job = std::move(queue.front());
            queue.pop_front();
            guard.unlock();
            Work(*job);
        }
    }

    std::mutex lock;
    std::condition_variable_any wakeUp;
    std::deque<std::shared_ptr<Job>> urgent, later;
    std::vector<std::jthread> threads;  // last: they end before the rest goes
};

}

void SpriteReader::Begin(const Jobs& jobs) { Threads::Get().Add(jobs, false); }

void SpriteReader::Finish(const Jobs& jobs) {
    if (jobs.size() > 1) Threads::Get().Add(jobs, true);
    for (const auto& job : jobs) Work(*job);
    for (const auto& job : jobs) job->state.wait(Job::Taken);
}

}
