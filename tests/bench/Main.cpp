#include "engine/core/Log.h"
#include "tests/bench/Limit.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <map>
#include <string>

#include <sys/mman.h>

namespace {
	// Always the same work, of the kinds that the game's start has: memory that nobody has touched yet, numbers, texts in a tree.
	void WorkAsUsual() {
		constexpr size_t PIXELS = 16 << 20;
		void* memory = mmap(nullptr, PIXELS * 4, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
		if (memory == MAP_FAILED) {
			return;
		}
		auto* pixels = static_cast<uint32_t*>(memory);
		uint32_t color = 1;
		for (size_t i = 0; i < PIXELS; i++) {
			pixels[i] = color = color * 1664525 + 1013904223;
		}
		std::map<std::string, size_t> names;
		for (size_t i = 0; i < PIXELS; i += 256) {
			names[std::to_string(pixels[i])] = i;
		}
		benchmark::DoNotOptimize(names);
		munmap(memory, PIXELS * 4);
	}

	// How much longer this machine takes than the one for which the limits were found; 1 for a quicker one.
	double CompareMachine() {
		constexpr double USUAL = 0.2; // seconds
		double best = 1e9;
		for (int i = 0; i < 5; i++) {
			const auto start = std::chrono::steady_clock::now();
			WorkAsUsual();
			best = std::min(best, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
		}
		return std::max(1.0, best / USUAL);
	}

	// A line for each measurement: what it took, its limit, and what else it counted.
	class Table : public benchmark::BenchmarkReporter {
	public:
		explicit Table(double slowness) : slowness(slowness) {}

		bool ReportContext(const Context&) override {
			if (slowness > 1) {
				std::printf("This machine takes %.1f times as long as the usual one, and may do so below.\n", slowness);
			}
			std::printf("%-26s %10s %10s\n", "Milliseconds", "took", "limit");
			return true;
		}

		// What takes long is measured a few times. The quickest counts: meanwhile the machine may have had something else to do.
		void ReportRuns(const std::vector<Run>& runs) override {
			const Run* quickest = nullptr;
			for (const Run& run : runs) {
				if (run.run_type == Run::RT_Iteration && (!quickest || run.error_occurred || GetTime(run) < GetTime(*quickest))) {
					quickest = &run;
				}
			}
			if (quickest) {
				Report(*quickest);
			}
			std::fflush(stdout);
		}

		void Finalize() override {
			std::puts(failed.empty() ? "Everything keeps its limit." : ("Over their limits, or broken:" + failed).c_str());
		}

		bool HasFailed() const { return !failed.empty(); }

	private:
		// The processor's time, unless the measurement wants another. In milliseconds; 0 when it failed.
		static double GetTime(const Run& run) {
			const bool isReal = run.run_name.time_type.ends_with("real_time") || run.run_name.time_type == "manual_time";
			const double time = isReal ? run.GetAdjustedRealTime() : run.GetAdjustedCPUTime();
			return run.error_occurred ? 0 : time / benchmark::GetTimeUnitMultiplier(run.time_unit) * 1000;
		}

		void Report(const Run& run) {
			const std::string& name = run.run_name.function_name;
			if (run.error_occurred) {
				std::printf("%-26s %s\n", name.c_str(), run.error_message.c_str());
				failed += " " + name;
				return;
			}
			const double took = GetTime(run);
			double limit = run.counters.at("limit") * slowness;
			std::printf("%-26s %10.3f %10.3f", name.c_str(), took, limit);
			for (const auto& [what, count] : run.counters) {
				if (what != "limit") {
					std::printf("  %s %g", what.c_str(), double(count));
				}
			}
			std::puts(took > limit ? "  TOO SLOW" : "");
			if (took > limit) {
				failed += " " + name;
			}
		}

		const double slowness;
		std::string failed;
	};
}

int main(int count, char** arguments) {
	benchmark::Initialize(&count, arguments);
	if (benchmark::ReportUnrecognizedArguments(count, arguments)) {
		return 2;
	}
	Log::SetQuiet(true);
	Table table(CompareMachine());
	benchmark::RunSpecifiedBenchmarks(&table);
	return table.HasFailed() ? 1 : 0;
}
