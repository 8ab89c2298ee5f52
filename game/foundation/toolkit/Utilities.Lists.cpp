#include "game/foundation/toolkit/Utilities.Lists.h"

#include "engine/values/Format.h"

namespace QuillBarrow {
	void Utilities::CheckNoOrder(bool withOrder) {
		if (withOrder) {
			throw Error("Comparing the order of lists isn't implemented");
		}
	}

	int64_t Utilities::FindPage(size_t count, int pageIndex, int maxElementPerPage) {
		if (count == 0) {
			return -1;
		}
		if (pageIndex < 0 || maxElementPerPage < 1) {
			::Log::Error(Format("Params invalid! | {0} items | {1} | {2}", count, pageIndex, maxElementPerPage));
			return -1;
		}
		int64_t start = int64_t(pageIndex) * maxElementPerPage;
		return start < int64_t(count) ? start : -1;
	}

	void Utilities::InvokeQuietly(const std::map<std::string, Action<>>& operations, const std::string& methodName) {
		auto found = operations.find(methodName);
		if (found == operations.end()) {
			return;
		}
		try {
			found->second();
		} catch (...) {
		}
	}
}
