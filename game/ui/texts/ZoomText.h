#pragma once

#include "engine/core/Ref.h"

#include <string>

class Text;

namespace QuillBarrow {
	// Shows a number between two texts, such as "12/30", and takes it to the next one: the goal of a level.
	class ZoomText {
	public:
		// Raises an error without a label. The number changes at once, whatever the scale and the time of a step are.
		ZoomText(Text* text, float scaleFactor);

		// The step's sign says which way it may count.
		void Setup(int start, int step, float timeStep, const std::string& prefix, const std::string& subfix);
		// Logs an error when the number lies the other way.
		void Zoom(int to);
		// Shows the number again, if somebody else has written over it.
		void OnLevelComplete();
		void SetText(const std::string& stringText);

		int GetTo() const { return To; }
		std::string GetCurrentText() const;

	private:
		Ref<Text> text;
		bool setuped = false;
		int step = 0;
		int To = 0; // the number that it shows
		std::string prefix;
		std::string subfix;
	};
}
