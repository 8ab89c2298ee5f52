#pragma once

#include "engine/core/Action.h"
#include "game/foundation/SingletonPersistentStatic.h"

namespace QuillBarrow {
	// Tells when any key or finger goes down.
	class InputMan : public SingletonPersistentStatic<InputMan> {
	public:
		static inline Listeners<> DoOnAnyKeyDown;

	protected:
		void OnUpdate() override;

		COMPONENT(InputMan, SingletonPersistentStatic<InputMan>)
	};
}
