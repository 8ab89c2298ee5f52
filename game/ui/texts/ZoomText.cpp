#include "game/ui/texts/ZoomText.h"

#include "engine/ui/Text.h"

namespace QuillBarrow {
	ZoomText::ZoomText(Text* text, float) : text(text) {
		if (!text) {
			throw Error("text is null");
		}
	}

	void ZoomText::Setup(int start, int newStep, float, const std::string& newPrefix, const std::string& newSubfix) {
		To = start;
		step = newStep;
		prefix = newPrefix;
		subfix = newSubfix;
		setuped = true;
		SetText(GetCurrentText());
	}

	void ZoomText::Zoom(int to) {
		if (!setuped) {
			Log::Error("not setup yet");
			return;
		}
		if ((to > To && step < 1) || (to < To && step >= 0)) {
			Log::Error("param invalids");
			return;
		}
		To = to;
		SetText(GetCurrentText());
	}

	void ZoomText::OnLevelComplete() {
		SetText(GetCurrentText());
	}

	void ZoomText::SetText(const std::string& stringText) {
		if (text) {
			text->SetText(stringText);
		}
	}

	std::string ZoomText::GetCurrentText() const {
		return prefix + std::to_string(To) + subfix;
	}
}
