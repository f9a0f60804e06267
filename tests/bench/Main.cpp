#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <string_view>

namespace {

// One line a benchmark: its median and what it may cost.
class LimitReporter : public benchmark::BenchmarkReporter {
public:
    bool ReportContext(const Context&) override {
        fmt::print("{:<44}{:>14}{:>14}\n", "", "median", "limit");
        return true;
    }

    void ReportRuns(const std::vector<Run>& runs) override {
        for (const Run& run : runs)
            if (run.error_occurred || run.aggregate_name == "median") Print(run);
    }

    bool isOverLimit = false;

private:
    void Print(const Run& run) {
        std::string name = run.run_name.str();
        if (run.error_occurred) {
            fmt::print("{:<44}{}\n", name, run.error_message);
            isOverLimit = true;
            return;
        }
        double median = run.GetAdjustedRealTime() / benchmark::GetTimeUnitMultiplier(run.time_unit) * 1000;
        auto limit = run.counters.find("limit_ms");
        bool isOver = limit != run.counters.end() && median > limit->second;
        isOverLimit |= isOver;
        fmt::print("{:<44}{:>11.3f} ms", name, median);
        if (limit != run.counters.end()) fmt::print("{:>11.3f} ms{}", limit->second.value, isOver ? "  TOO SLOW" : "");
        fmt::print("\n");
    }
};

}

int main(int count, char** words) {
    benchmark::Initialize(&count, words);
    if (benchmark::ReportUnrecognizedArguments(count, words)) return 2;
    LimitReporter reporter;
    benchmark::RunSpecifiedBenchmarks(&reporter);
    return reporter.isOverLimit ? 1 : 0;
}
