#pragma once

#include "engine/core/Action.h"
#include "engine/core/Routine.h"
#include "engine/core/ValueType.h"
#include "game/foundation/Utilities.Collections.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <type_traits>
#include <vector>

// Lists, sets and maps that may be empty or too short, and callbacks that may be missing.
namespace QuillBarrow::Utilities {
	// Anything with a size, except texts: these have their own IsNullOrEmpty and IsValid in Utilities.Conversions.h.
	template <class T>
	concept Collection = requires(const T& items) { items.size(); typename T::value_type; } && !std::is_convertible_v<const T&, std::string_view>;

	template <Collection Items>
	bool IsNullOrEmpty(const Items& item) {
		return item.size() == 0;
	}
	template <Collection Items>
	bool IsValid(const Items& item) {
		return item.size() > 0;
	}

	// The key's value, or an empty one.
	template <class Map>
	typename Map::mapped_type TryGetFromDictionary(const Map& dic, const typename Map::key_type& key) {
		auto found = dic.find(key);
		return found == dic.end() ? typename Map::mapped_type() : found->second;
	}
	template <class Map>
	std::pair<typename Map::key_type, typename Map::mapped_type> GetFirstItemOfDictionaryNotChecking(const Map& item) {
		if (item.empty()) {
			return {};
		}
		return *item.begin();
	}

	template <class T>
	using CollectionCountDelegate = std::function<bool(const T& i)>;
	template <Collection Items>
	int Count(const Items& items, const CollectionCountDelegate<typename Items::value_type>& collectionCountDelegate) {
		int count = 0;
		for (const auto& item : items) {
			count += collectionCountDelegate(item) ? 1 : 0;
		}
		return count;
	}

	// Adds a value to a list or a set. Does nothing when that is null.
	template <class Items>
	void AddSafe(Items* list, typename Items::value_type value) {
		if (list) {
			list->insert(list->end(), std::move(value));
		}
	}
	template <class Items>
	void ClearSafe(Items* list) {
		if (list) {
			list->clear();
		}
	}
	// Does nothing when one of the places doesn't exist.
	template <class T>
	void Swap(std::vector<T>& list, int index1, int index2) {
		int count = int(list.size());
		if (index1 != index2 && index1 >= 0 && index2 >= 0 && index1 < count && index2 < count) {
			std::swap(list[index1], list[index2]);
		}
	}
	template <Collection Items>
	std::vector<typename Items::value_type> ToList(const Items& arr) {
		return {arr.begin(), arr.end()};
	}

	void CheckNoOrder(bool withOrder);
	// Whether both have the same length and each item of the array is in the list, however often. Two different empty lists
	// aren't equal. Comparing the order isn't supported and raises an Error.
	template <class T>
	bool ListEquals(const std::vector<T>& list, const std::vector<T>& arr, bool withOrder = false) {
		CheckNoOrder(withOrder);
		if (&list == &arr) {
			return true;
		}
		if (list.empty() || list.size() != arr.size()) {
			return false;
		}
		for (const T& item : arr) {
			if (FindIndex(list, item) < 0) {
				return false;
			}
		}
		return true;
	}

	// Where a page begins, or -1 when there is no such page. Logs wrong numbers.
	int64_t FindPage(size_t count, int pageIndex, int maxElementPerPage);
	// The items of one page, the first being page 0.
	template <class T>
	std::vector<T> GetElementsOfPage(const std::vector<T>& list, int pageIndex, int maxElementPerPage) {
		int64_t start = FindPage(list.size(), pageIndex, maxElementPerPage);
		if (start < 0) {
			return {};
		}
		int64_t end = std::min<int64_t>(start + maxElementPerPage, list.size());
		return {list.begin() + start, list.begin() + end};
	}

	// ShuffleList with one exchange in each frame. The list must live, and stay as long, until the routine is over.
	template <class T>
	Routine ShuffleList_CRT(std::vector<T>& list) {
		for (size_t n = list.size(); n > 1; n--) {
			std::swap(list[DrawFairly(n)], list[n - 1]);
			co_await NextFrame();
		}
	}

	// Copies everything that the value shares with others through a std::shared_ptr.
	template <class T>
	void Unshare(T& value) {
		if constexpr (HasMembers<T>) {
			T::Members(value, [](const char*, auto& member) { Unshare(member); });
		} else if constexpr (requires { value.use_count(); }) {
			if (value) {
				value = std::make_shared<typename T::element_type>(*value);
				Unshare(*value);
			}
		} else if constexpr (requires { typename T::mapped_type; }) {
			for (auto& entry : value) {
				Unshare(entry.second);
			}
		} else if constexpr (Collection<T>) {
			for (auto& item : value) {
				Unshare(item);
			}
		} else if constexpr (requires { value.has_value(); }) {
			if (value) {
				Unshare(*value);
			}
		}
	}
	// A copy that shares nothing with the source. Works for every type that JSON can hold.
	template <class T>
	T Clone(const T& source) {
		static_cast<void>(TypeOf<T>());
		T copy = source;
		Unshare(copy);
		return copy;
	}

	// Calls the callback, unless it is empty.
	template <class Callback, class... Args>
	void SafeCall(const Callback& item, Args&&... args) {
		if (item) {
			item(std::forward<Args>(args)...);
		}
	}

	// The operations of a class that can be called by name: StaticOperations<Cheats>()["AddCoins"] = &Cheats::AddCoins.
	template <class T>
	std::map<std::string, Action<>>& StaticOperations() {
		static std::map<std::string, Action<>> operations;
		return operations;
	}
	void InvokeQuietly(const std::map<std::string, Action<>>& operations, const std::string& methodName);
	// Calls an operation by its name. A missing one, or one that fails, is passed over without a word in the log.
	template <class T>
	void SafeInvokeMethod(const std::string& methodName) {
		InvokeQuietly(StaticOperations<T>(), methodName);
	}
}
