#pragma once

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"

#include <string>

class Text;

namespace QuillBarrow {
	// Shows a number between two texts, such as "12/30", and takes it to the next one: the goal of a level.
	class ZoomText : public Object {
	public:
		// Raises an error without a label.
		ZoomText(Text* text, float scaleFactor);

		// The step's sign says which way it may count.
		void Setup(int start, int step, float timeStep, const std::string& prefix, const std::string& subfix);
		// Shows that number in the next frame. Logs an error when it lies the wrong way.
		void Zoom(int to);
		bool IsRunning() const { return routine.IsRunning(); }
		void Stop();
		// Shows the number that it was on its way to.
		void OnLevelComplete();
		void SetText(const std::string& stringText);

		int GetTo() const { return To; }
		std::string GetCurrentText() const;
		std::string GetEndText() const;

	private:
		Ref<Text> text;
		bool setuped = false;
		int start = 0;
		int step = 0;
		int To = 0;
		std::string prefix;
		std::string subfix;
		RoutineHandle routine;
		float originFontSize;
	};
}
