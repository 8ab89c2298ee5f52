#pragma once

#include "game/foundation/Singleton.h"

class Text;

namespace EventCL {
	// The map's recipe book, with the time for which it stays open. It hides itself after that.
	class BtnEventCollect : public Singleton<BtnEventCollect> {
	public:
		void CheckShowBtn();

	protected:
		void OnEnable() override;

	private:
		void ShowTimeRemain();

		RoutineHandle countdown;
		Ref<Text> txtTimeRemain;
		COMPONENT(BtnEventCollect, Singleton<BtnEventCollect>, txtTimeRemain)
	};
}
