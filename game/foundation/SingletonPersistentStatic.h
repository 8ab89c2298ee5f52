#pragma once

#include "game/foundation/ExceptionMan.h"
#include "game/foundation/SingletonPersistent.h"

namespace QuillBarrow {
	// A persistent manager with static operations, which call CheckInit before they use it.
	template <class T>
	class SingletonPersistentStatic : public SingletonPersistent<T> {
	public:
		// Raises an error when there is no such manager.
		static void CheckInit() {
			if (!SingletonPersistent<T>::IsInstanced()) {
				throw GlobalQuills::ExceptionMan::GetException("Not instance found at type: " + T::type.name);
			}
		}

		COMPONENT_BASE(SingletonPersistentStatic, SingletonPersistent<T>)
	};
}
