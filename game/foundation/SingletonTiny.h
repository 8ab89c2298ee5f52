#pragma once

namespace QuillBarrow {
	// The base of managers that hold only data or rules and need no object in a scene. The first use makes the one
	// instance, which stays until the app ends.
	//
	//	class HappinessManager : public QuillBarrow::SingletonTiny<HappinessManager> { ... };
	//	HappinessManager::Instance()->...
	template <class T>
	class SingletonTiny {
	public:
		static T* Instance() {
			static T instance;
			return &instance;
		}
	};
}
