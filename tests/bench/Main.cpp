/*
 * Runs the registered benchmarks several times and judges each by its best run. main() puts its
 * default flags before the caller's words and passes two reporters to the library: LimitReporter
 * prints cost beside limit and remembers failures, and BestRunInFile writes the same best runs as
 * JSON. The run ends with 0 when all is within limits, 1 when a limit is broken or a benchmark
 * fails, and 2 for an unknown flag.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <algorithm>
#include <optional>

#include "engine/core/Log.h"
#include "tests/bench/StartBench.h"

namespace {

using Run = benchmark::BenchmarkReporter::Run;

// In milliseconds, or in megabytes where those were counted.
double Cost(const Run& run) {
    auto megabytes = run.counters.find("megabytes");
    if (megabytes != run.counters.end()) return megabytes->second;
    // The adjusted time is in the benchmark's own unit: 2500 us / 1000000 * 1000 = 2.5 ms.
    return run.GetAdjustedRealTime() / benchmark::GetTimeUnitMultiplier(run.time_unit) * 1000;
}

// Of several runs the best counts: the others tell of what else the machine had to do. Empty for their averages.
std::optional<Run> BestOf(const std::vector<Run>& runs) {
    if (runs.empty() || runs.front().run_type == Run::RT_Aggregate) return {};
    // False sorts before true, so a failed run is chosen only when all of them failed.
    Run best =
        *std::ranges::min_element(runs, {}, [](const Run& run) { return std::pair(run.error_occurred, Cost(run)); });
    // Only the given name, without how often and by which clock.
    benchmark::BenchmarkName name;
    name.function_name = best.run_name.function_name;
    best.run_name = name;
    return best;
}

// One line a benchmark: what it takes, and what it may take.
class LimitReporter : public benchmark::BenchmarkReporter {
public:
    bool ReportContext(const Context&) override {
        fmt::print("{:<34}{:>14}{:>14}\n", "", "best run", "limit");
        return true;
    }

    void ReportRuns(const std::vector<Run>& runs) override {
        if (std::optional<Run> best = BestOf(runs)) Print(*best);
    }

    bool isOverLimit = false;

private:
    void Print(const Run& run) {
        fmt::print("{:<34}", run.benchmark_name());
        if (run.error_occurred) {
            fmt::print("   {}\n", run.error_message);
            isOverLimit = true;
            return;
        }
        const char* unit = run.counters.contains("megabytes") ? "MB" : "ms";
        fmt::print("{:>11.3f} {}", Cost(run), unit);
        if (auto limit = run.counters.find("limit"); limit != run.counters.end()) {
            bool isOver = Cost(run) > limit->second;
            isOverLimit |= isOver;
            fmt::print("{:>11.3f} {}{}", limit->second.value, unit, isOver ? "  TOO MUCH" : "");
        }
        fmt::print("\n");
        // Shows each line as soon as it is ready, even when the output goes into a pipe.
        std::fflush(stdout);
    }
};

class BestRunInFile : public benchmark::JSONReporter {
public:
    void ReportRuns(const std::vector<Run>& runs) override {
        if (std::optional<Run> best = BestOf(runs)) JSONReporter::ReportRuns({*best});
    }
};

}

int main(int count, char** words) {
    Engine::Log::SetLowestShown(Engine::LogLevel::Error);
    if (count == 2 && Tolvane::DoTask(words[1])) return 0;
    std::string file = "--benchmark_out=build/bench.json", repetitions = "--benchmark_repetitions=5";
    std::vector<char*> all{words[0], file.data(), repetitions.data()};
    // Of two equal flags the later one wins, so the caller can override both defaults.
    all.insert(all.end(), words + 1, words + count);
    count = static_cast<int>(all.size());
    // Takes the flags it knows out of the list and lowers count, so what remains afterwards is
    // unknown.
    benchmark::Initialize(&count, all.data());
    if (benchmark::ReportUnrecognizedArguments(count, all.data())) return 2;
    LimitReporter reporter;
    BestRunInFile writer;
    benchmark::RunSpecifiedBenchmarks(&reporter, &writer);
    return reporter.isOverLimit ? 1 : 0;
}
