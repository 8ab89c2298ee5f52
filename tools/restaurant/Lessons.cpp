#include "tools/restaurant/Lessons.h"

#include "engine/storage/Json.h"
#include "engine/values/Format.h"
#include "game/tutorials/TutorialData.h"

#include <algorithm>

static void Check(const TutorialStepsForLevel& lesson, const std::vector<TutorialBubble>& bubbles) {
	std::string place = Format("{0}, level {1}, stage {2}: ", Lessons::FILE_NAME, lesson.level, lesson.stage);
	if (lesson.steps.empty()) {
		throw Error(place + "the lesson has no steps");
	}
	for (const TutorialStep& step : lesson.steps) {
		if (!step.showBubbleID.empty() && std::ranges::count(bubbles, step.showBubbleID, &TutorialBubble::id) != 1) {
			throw Error(place + "there must be one bubble " + step.showBubbleID);
		}
	}
	if (std::ranges::none_of(lesson.steps, &TutorialStep::finishTutorial)) {
		throw Error(place + "the lesson never ends");
	}
}

std::vector<QuillBarrow::IntInt> Lessons::FindLevels(const std::string& text) {
	auto file = Json::Read<TutorialData>(text, FILE_NAME).value_or(TutorialData());
	if (file.steps.empty() || file.bubbles.empty()) {
		throw Error(std::string(FILE_NAME) + " needs steps and bubbles");
	}
	std::vector<QuillBarrow::IntInt> levels;
	for (const TutorialStepsForLevel& lesson : file.steps) {
		Check(lesson, file.bubbles);
		levels.push_back({lesson.level, lesson.stage});
	}
	return levels;
}
