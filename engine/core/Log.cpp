#include "engine/core/Log.h"

#include <spdlog/sinks/stdout_color_sinks.h>
#include <spdlog/spdlog.h>

#include <algorithm>
#include <atomic>
#include <mutex>

namespace Engine {

namespace {

std::mutex captureLock;
LogCapture* capture = nullptr;
std::atomic<LogLevel> lowestShown = LogLevel::Info;

spdlog::logger& Output() {
    static const std::shared_ptr<spdlog::logger> logger = [] {
        auto created = std::make_shared<spdlog::logger>("", std::make_shared<spdlog::sinks::stderr_color_sink_mt>());
        created->set_pattern("%H:%M:%S.%e %^%L%$ %v");
        return created;
    }();
    return *logger;
}

}

void Log::Write(LogLevel level, std::string_view line) {
    {
        std::lock_guard lock(captureLock);
        if (capture) {
            capture->lines.push_back({level, std::string(line)});
            return;
        }
    }
    if (level < lowestShown) return;
    constexpr spdlog::level::level_enum names[] = {spdlog::level::info, spdlog::level::warn, spdlog::level::err};
    Output().log(names[static_cast<int>(level)], "{}", line);
}

void Log::SetLowestShown(LogLevel level) { lowestShown = level; }

LogCapture::LogCapture() {
    std::lock_guard lock(captureLock);
    outer = capture;
    capture = this;
}

LogCapture::~LogCapture() {
    std::lock_guard lock(captureLock);
    capture = outer;
}

std::vector<LogCapture::Line> LogCapture::Lines() const {
    std::lock_guard lock(captureLock);
    return lines;
}

int LogCapture::Count(LogLevel level) const {
    std::lock_guard lock(captureLock);
    return static_cast<int>(std::ranges::count(lines, level, &Line::level));
}

bool LogCapture::Contains(std::string_view part) const {
    std::lock_guard lock(captureLock);
    return std::ranges::any_of(lines, [part](const Line& line) { return line.text.find(part) != std::string::npos; });
}

}
