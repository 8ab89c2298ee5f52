#pragma once

#include "engine/core/OfRun.h"

#include <memory>

namespace QuillBarrow {
	// The base of managers that hold only data or rules and need no object in a scene. The first use makes the one
	// instance, which stays until the game closes.
	//
	//	class HappinessManager : public QuillBarrow::SingletonTiny<HappinessManager> { ... };
	//	HappinessManager::Instance()->...
	template <class T>
	class SingletonTiny {
	public:
		static T* Instance() {
			static OfRun<std::shared_ptr<T>> instance;
			if (!instance) {
				instance = std::make_shared<T>();
			}
			return instance.get();
		}
	};
}
