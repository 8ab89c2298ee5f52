#include "tools/restaurant/Lessons.h"

#include "engine/core/Log.h"

#include <gtest/gtest.h>

static std::string Pack(const std::string& text) {
	try {
		std::string levels;
		for (const QuillBarrow::IntInt& level : Lessons::FindLevels(text)) {
			levels += std::to_string(level.value_1) + "/" + std::to_string(level.value_2) + " ";
		}
		return levels;
	} catch (const Error& error) {
		return error.what();
	}
}

TEST(LessonsTest, TellTheGameWhereToLookForThem) {
	const std::pair<const char*, const char*> cases[] = {
		{R"({"steps": [{"level": 1, "stage": 1, "steps": [{"showBubbleID": "hi", "finishTutorial": true}]}, {"level": 4, "stage": 2, "steps": [{"finishTutorial": true}]}],
			"bubbles": [{"id": "hi"}]})", "1/1 4/2 "},
		{R"({"steps": [{"level": 1, "stage": 1, "steps": [{"showBubbleID": "ho", "finishTutorial": true}]}], "bubbles": [{"id": "hi"}]})",
			"Tutorials.json, level 1, stage 1: there must be one bubble ho"},
		{R"({"steps": [{"level": 1, "stage": 1, "steps": [{"showBubbleID": "hi"}]}], "bubbles": [{"id": "hi"}]})", "Tutorials.json, level 1, stage 1: the lesson never ends"},
		{R"({"steps": [{"level": 1, "stage": 1}], "bubbles": [{"id": "hi"}]})", "Tutorials.json, level 1, stage 1: the lesson has no steps"},
		{R"({"steps": [{"level": 1, "stage": 1}]})", "Tutorials.json needs steps and bubbles"},
		{"", "Tutorials.json needs steps and bubbles"},
	};
	for (const auto& [text, result] : cases) {
		EXPECT_EQ(Pack(text), result);
	}
	EXPECT_NE(Pack("{\"steps\": [").find("Tutorials.json:1"), std::string::npos);
}
