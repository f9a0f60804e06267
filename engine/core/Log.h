#pragma once

#include <fmt/format.h>

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

enum class LogLevel { Info, Warning, Error };

// One line per event, its component's name in brackets first: Log::Info("[SaveController] saved {} records", count).
class Log {
public:
    template <class... Args>
    static void Info(fmt::format_string<Args...> text, Args&&... args) {
        Write(LogLevel::Info, fmt::format(text, std::forward<Args>(args)...));
    }
    template <class... Args>
    static void Warning(fmt::format_string<Args...> text, Args&&... args) {
        Write(LogLevel::Warning, fmt::format(text, std::forward<Args>(args)...));
    }
    template <class... Args>
    static void Error(fmt::format_string<Args...> text, Args&&... args) {
        Write(LogLevel::Error, fmt::format(text, std::forward<Args>(args)...));
    }

    // Safe to call from any thread.
    static void Write(LogLevel level, std::string_view line);
    // Lines below this level are dropped. Everything is shown at first.
    static void SetLowestShown(LogLevel level);
};

// Keeps every line that is logged while it exists, and keeps them off the screen. For tests.
class LogCapture {
public:
    struct Line {
        LogLevel level;
        std::string text;
    };

    LogCapture();
    ~LogCapture();
    LogCapture(const LogCapture&) = delete;

    std::vector<Line> Lines() const;
    int Count(LogLevel level) const;
    bool Contains(std::string_view part) const;

private:
    friend class Log;
    std::vector<Line> lines;
    LogCapture* outer;
};

}
