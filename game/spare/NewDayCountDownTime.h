#pragma once

#include "engine/core/Component.h"
#include "engine/ui/WiredCall.h"

#include <string>
#include <vector>

class Text;

namespace Nim::Tools {
	// The time until midnight by the device's clock, and a call on the first showing of each day.
	class NewDayCountDownTime : public Component {
	public:
		virtual void SetKey(const std::string& key) { Key = key; }

	protected:
		void OnEnable() override;
		void OnUpdate() override;

	private:
		void FindTimeLeft();
		// Days are told by their number in the year alone.
		bool CheckNewDay();

		std::string Key; // where the day of the last call is remembered
		bool isShowTime = false;
		Ref<Text> txtShowTime;
		std::vector<WiredCall> EventNewDay;
		double timeTotal = 0; // seconds left

		COMPONENT(NewDayCountDownTime, Component, Key, isShowTime, txtShowTime, EventNewDay)
	};
}
