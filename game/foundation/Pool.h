#pragma once

#include "engine/core/Node.h"

#include <functional>

namespace QuillBarrow {
	// Copies an item's object for a pool. The copy lies in the same place, switched off.
	Node* CopyPoolItem(Node* item);

	// Hands out objects that are used again and again: bubbles, coins, sparks. It starts with those that a screen already
	// has, and can grow by copying. The caller shows and hides them.
	//
	//	Pool<Image> icons(Pool<Image>::CreateIdlePoolItemMethodDefault, true, iconsNode->GetAllBelow<Image>(Search::All));
	//	Image* icon = icons.Pick();     // null when all are in use and it can't grow
	//	icons.Return(icon);
	template <class T>
	class Pool {
	public:
		using CreateIdleItemMethod = std::function<T*(T* busyingItem)>;

		// A pool of several kinds grows by each of them in turn. Raises an error without items.
		Pool(CreateIdleItemMethod CloneMethod, bool isSingleType, std::vector<T*> items) : CloneMethod(std::move(CloneMethod)) {
			if (items.empty()) {
				throw Error("Not has any items!");
			}
			idle.assign(items.begin(), items.end());
			if (!isSingleType) {
				originItems = idle;
			}
		}

		// The item that has been idle longest. Null when all are in use and the pool can't grow.
		T* Pick() {
			if (idle.empty()) {
				T* made = CloneMethod ? CloneMethod(ChooseTemplate()) : nullptr;
				if (!made) {
					return nullptr;
				}
				idle.push_back(made);
			}
			Ref<T> item = idle.front();
			idle.erase(idle.begin());
			busy.push_back(item);
			return item;
		}

		void Return(T* item) {
			auto place = std::find(busy.begin(), busy.end(), item);
			if (place != busy.end()) {
				busy.erase(place);
			}
			idle.push_back(item);
		}
		void ReturnAll() {
			idle.insert(idle.end(), busy.begin(), busy.end());
			busy.clear();
		}

		// A copy of the component's object beside it, switched off.
		static T* CreateIdlePoolItemMethodDefault(T* busying);

	private:
		T* ChooseTemplate() const { return originItems.empty() ? busy.front() : originItems[busy.size() % originItems.size()]; }

		CreateIdleItemMethod CloneMethod;
		std::vector<Ref<T>> originItems; // empty in a pool of one kind
		std::vector<Ref<T>> idle;
		std::vector<Ref<T>> busy;

		// --- nothing calls these yet ---
	public:
		// A pool of one kind. Unless it uses the default method, which copies an item in use, it can't grow.
		Pool(bool isUseDefaultCreateMethod, std::vector<T*> items)
			: Pool(isUseDefaultCreateMethod ? CreateIdleItemMethod(CreateIdlePoolItemMethodDefault) : nullptr, true, std::move(items)) {}
		explicit Pool(std::vector<T*> items) : Pool(false, std::move(items)) {}
		bool IsAvailable() const { return !idle.empty(); }
		// The items in use, the one picked first in front.
		const std::vector<Ref<T>>& GetBusy() const { return busy; }
	};

	template <class T>
	T* Pool<T>::CreateIdlePoolItemMethodDefault(T* busying) {
		if constexpr (std::is_base_of_v<Component, T>) {
			return busying ? CopyPoolItem(busying->node)->template Get<T>() : nullptr;
		} else {
			Log::Error("CreateIdlePoolItemMethodDefault - Cant convert Node to Component! ");
			return nullptr;
		}
	}
}
