#include "game/tutorials/TutorialData.h"

#include "game/tutorials/TutorialManager.h"
#include "tests/game/level/LevelContent.h"
#include "tests/game/level/kitchen/SmallKitchen.h"

using Gameplay::TutorialManager;

class LessonFiles : public LevelContent {
protected:
	static constexpr const char* LESSONS = R"({"dbVersion": "7", "unknown": 1, "steps": [{"level": 3, "steps": [{"trigger": "OnAfterServe", "pauseClock": 2, "callOutCustomers": true}]}],
		"bubbles": [{"id": "hi", "focuses": [{"positionType": 8, "handIndex": "DOUBLE_CLICK", "size": {"x": 4}}]}]})";

	// What is wrong with a restaurant's file.
	static std::string GetError(int rest) {
		try {
			TutorialManager::LoadData(rest);
		} catch (const Error& error) {
			return error.what();
		}
		return "";
	}
};

TEST_F(LessonFiles, AreReadFromWhereTheRestaurantIs) {
	Write(Restaurant("Tutorials"), LESSONS);
	std::shared_ptr<TutorialData> lessons = TutorialManager::LoadData(1);
	const TutorialStep& step = lessons->steps.at(0).steps.at(0);
	EXPECT_EQ(step.trigger, TutorialEvent::OnAfterServe);
	EXPECT_EQ(step.pauseClock, QuillBarrow::BOOL_EXTRA::FALSE);
	EXPECT_EQ(step.callOutCustomersDelay, -1) << "at once";
	const TutorialFocusModel& focus = lessons->bubbles.at(0).focuses.at(0);
	EXPECT_EQ(focus.positionType, TutorialFocusPositionType::ItemPart);
	EXPECT_EQ(focus.handIndex, UIFocusHandAnim::DOUBLE_CLICK);
	EXPECT_TRUE(focus.size && !focus.offset) << "what is missing can be told from 0";

	EXPECT_EQ(TutorialManager::Filepath(-1), "RuntimeData/Downloaded/General/Tutorials");
	EXPECT_NE(GetError(-1).find("TutorialManager - File not found (res): " + TutorialManager::Filepath(-1)), std::string::npos);
	Write(General("Tutorials"), LESSONS);
	EXPECT_EQ(TutorialManager::LoadData(-1)->dbVersion, "7");
}

TEST_F(LessonFiles, MustBeWhole) {
	for (const char* text : {"{\"steps\": [", "", "[]", R"({"steps": [{"level": 3}], "bubbles": []})", R"({"bubbles": [{"id": "hi"}]})"}) {
		Write(Restaurant("Tutorials"), text);
		EXPECT_NE(GetError(1).find("Deseri fail: "), std::string::npos) << text;
		EXPECT_NE(GetError(1).find(TutorialManager::Filepath(1)), std::string::npos) << "the log names the file";
	}
}

class LessonKitchen : public SmallKitchen {};

TEST_F(LessonKitchen, ChoosesAnimationsByUpgrades) {
	Build(R"({"Grill": {}, "Pan": {}})", R"([{"id": 1, "configName": "Grill", "level": 1}, {"id": 1, "configName": "Grill", "level": 2},
		{"id": 2, "configName": "Pan", "level": 1}, {"id": 2, "configName": "Pan", "level": 2}])");
	TutorialStep::PlaySpineWithConditions part{{{"both", {"Grill", "Pan"}, {1, 1}}, {"new", {"Grill"}, {0}}, {"never", {"Grill", "Pan"}, {7}}}};
	EXPECT_EQ(part.CurrentAnim(), "new");
	Upgrade(2, 2);
	EXPECT_EQ(part.CurrentAnim(), "both") << "one of them is enough";
	part.cases = {{"never", {"Grill"}, {}}};
	EXPECT_EQ(part.CurrentAnim(), "") << "a missing level fits none";
	part.cases.push_back({"always", {}, {}});
	EXPECT_EQ(part.CurrentAnim(), "always");
	for (const auto& [wrong, message] : {std::pair(TutorialStep::PlaySpineWithConditions{}, "cases is null"), {{{{"", {}, {}}}}, "animName is null"}, {{{{"cook", {"Oven"}, {0}}}}, "not found item Oven"}}) {
		try {
			wrong.CurrentAnim();
			ADD_FAILURE() << message;
		} catch (const Error& error) {
			EXPECT_NE(std::string(error.what()).find(message), std::string::npos) << error.what();
		}
	}
}
