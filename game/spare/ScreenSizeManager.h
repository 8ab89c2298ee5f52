#pragma once

#include "engine/core/Action.h"
#include "game/foundation/SingletonPersistent.h"

namespace QuillBarrow {
	// Tells the screen's width divided by its height as soon as it is there. With destroyAfterFirstChange it then goes, otherwise it
	// tells each change.
	class ScreenSizeManager : public SingletonPersistent<ScreenSizeManager> {
	public:
		// With two decimals.
		static double GetRatio();
		// However often somebody is added, he is called once.
		struct Subscribers : Listeners<double> {
			void Add(const Action<double>& listener) {
				Remove(listener);
				Listeners::Add(listener);
			}
		};
		static inline Subscribers OnChanged;
		// Forgets all who listen.
		static void Dispose() { OnChanged.Clear(); }

	protected:
		void OnUpdate() override;

	private:
		bool destroyAfterFirstChange = true;
		int currentWeight = 0; // the width
		int currentHeight = 0;

		COMPONENT(ScreenSizeManager, SingletonPersistent<ScreenSizeManager>, destroyAfterFirstChange)
	};
}
