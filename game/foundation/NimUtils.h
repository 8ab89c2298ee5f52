#pragma once

#include "engine/storage/Json.h"
#include "engine/values/Random.h"

#include <vector>

namespace Nim::Utilities {
	// Small questions about versions, records and texts that players type.
	namespace NimUtils {
		// Below 0, 0 or above 0 as the current version is lower, equal or higher. Versions have two to four numbers, and
		// 1.4 is lower than 1.4.0. Raises an Error for anything else.
		int VersionCompare(std::string_view current, std::string_view target);

		// --- nothing calls these yet ---
		// Whether the text has anything but letters, digits and white space, in any script.
		bool HasSpecialChars(std::string_view text);
		// Whether both records give the same JSON.
		template <class Record>
		bool CompareJsonEquals(const Record& obj, const Record& another) {
			return ToJson(obj) == ToJson(another);
		}
	}

	// --- nothing calls these yet ---
	namespace RandomList {
		// One item of the list, each as likely as the others. Raises an Error for an empty list.
		template <class Item>
		const Item& RandomElement(const std::vector<Item>& list) {
			if (list.empty()) {
				throw Error("There is no random element in an empty list");
			}
			return list[Random::Range(0, int(list.size()))];
		}
	}

	namespace ProbCalculate {
		// An index, each as likely as its weight says. -1 without weights.
		int Choose(const std::vector<float>& probs);
	}
}
