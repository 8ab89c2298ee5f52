#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <thread>
#include <vector>

// Reads zip archives that came from outside. What is broken, too large, a link, or would land outside of its folder
// raises an Error. May be used from any thread.
namespace Zip {
	struct Member {
		std::string name; // "4/level_1.json"; a folder's ends with "/"
		int64_t size = 0;
	};

	struct Options {
		// An archive that holds more than this is refused.
		int64_t maxSize = int64_t(1) << 30;
		int maxCount = 20000;
		// A folder anywhere whose old content is deleted once the new is in place. Empty: nothing is deleted.
		std::string clear;
		// Called with the share that is done, 0 to 1, on the thread that extracts.
		std::function<void(float)> onProgress;
	};

	std::vector<Member> List(const std::string& archive);

	// Unpacks the archive into the folder, over files of the same name. Everything is unpacked and checked beside it
	// first and then takes its place in one step: if anything fails or the game is killed, the old content stays.
	// The data folder itself can't be swapped: there, the archive must hold a single folder.
	void Extract(const std::string& archive, const std::string& folder, const Options& options = {});

	// An extraction on a thread of its own, so that the game stays smooth:
	//
	//	auto unpacking = Zip::ExtractInBackground(archive, folder);
	//	co_await unpacking;
	//	if (!unpacking->IsOk()) { Log::Error(unpacking->Error()); }
	//
	// When nobody keeps the pointer, the extraction stops, and the old content stays.
	class Extraction {
	public:
		~Extraction();
		bool IsDone() const { return isDone; }
		bool IsOk() const { return isDone && error.empty(); }
		// Why it failed. Read it only once it is done.
		const std::string& Error() const { return error; }
		float Progress() const { return progress; }

	private:
		friend std::shared_ptr<Extraction> ExtractInBackground(const std::string&, const std::string&, Options);
		std::atomic<bool> isDone = false;
		std::atomic<bool> isUnwanted = false;
		std::atomic<float> progress = 0;
		std::string error;
		std::thread thread;
	};
	[[nodiscard]] std::shared_ptr<Extraction> ExtractInBackground(const std::string& archive, const std::string& folder, Options options = {});
}
