#include "engine/core/Log.h"
#include "tests/bench/Limit.h"

#include <cstdio>
#include <string>

namespace {
	// A line for each measurement: what it took, its limit, and what else it counted.
	class Table : public benchmark::BenchmarkReporter {
	public:
		bool ReportContext(const Context&) override {
			std::printf("%-26s %10s %10s\n", "Milliseconds", "took", "limit");
			return true;
		}

		void ReportRuns(const std::vector<Run>& runs) override {
			for (const Run& run : runs) {
				if (run.run_type == Run::RT_Iteration) {
					Report(run);
				}
			}
			std::fflush(stdout);
		}

		void Finalize() override {
			std::puts(failed.empty() ? "Everything keeps its limit." : ("Over their limits, or broken:" + failed).c_str());
		}

		bool HasFailed() const { return !failed.empty(); }

	private:
		void Report(const Run& run) {
			const std::string& name = run.run_name.function_name;
			if (run.error_occurred) {
				std::printf("%-26s %s\n", name.c_str(), run.error_message.c_str());
				failed += " " + name;
				return;
			}
			// The processor's time, unless the measurement wants another.
			bool isReal = run.run_name.time_type.ends_with("real_time") || run.run_name.time_type == "manual_time";
			double time = isReal ? run.GetAdjustedRealTime() : run.GetAdjustedCPUTime();
			double took = time / benchmark::GetTimeUnitMultiplier(run.time_unit) * 1000;
			double limit = run.counters.at("limit");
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

		std::string failed;
	};
}

int main(int count, char** arguments) {
	benchmark::Initialize(&count, arguments);
	if (benchmark::ReportUnrecognizedArguments(count, arguments)) {
		return 2;
	}
	Log::SetQuiet(true);
	Table table;
	benchmark::RunSpecifiedBenchmarks(&table);
	return table.HasFailed() ? 1 : 0;
}
