#include "engine/sound/Audio.h"
#include "tests/play/ContestGame.h"

#include <algorithm>

namespace {
	// What is no button, and answers at once when a finger comes down.
	class TouchSounds : public ContestGame {
	protected:
		static void SetUpTestSuite() {
			ContestGame::SetUpTestSuite();
			ScriptPlayer::AddCommand("touch NAME", "", [](ScriptPlayer::Words words) -> Routine {
				Audio::ClearPlayed();
				ScriptPlayer::Find(words[1])->Get<TakesPress>()->OnPointerDown({});
				EXPECT_EQ(std::ranges::count(Audio::GetPlayed(), "Sound_Click_Button", &PlayedSound::clip), 1) << words[1];
				co_return;
			});
		}
	};
}

TEST_F(TouchSounds, ComeWithEachExplanation) {
	Play("taught\nsleep 8\ncalm\ntap btnMenu\nsleep 1\ntap btnProfile\nwait UIUserTrophy/cell0 5\nsleep 1\ntouch UIUserTrophy/cell0\ntap UIUserTrophy/btnClose\nsleep 1\n"
		"tap btnNextLevel\nwait UILevelGoal/btnPlay 10\nsleep 1\ntouch UILevelGoal/imgCoin\n");
}
