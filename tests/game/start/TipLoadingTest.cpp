#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/level/APIManager.h"
#include "game/start/screens/TipLoading.h"
#include "game/ui/screens/LoadingController.h"
#include "game/ui/texts/I18nExtension.h"
#include "tests/game/data/GameContent.h"

#include <algorithm>
#include <set>

class TipLoadingTest : public DataStores {
protected:
	std::set<std::string> CollectTips() {
		Node* original = Template::Read("tip +TipLoading\n\ttxtTip +Text\n", "test");
		Node* tip = original->Clone();
		Template::Discard(original);
		std::set<std::string> tips;
		for (int i = 0; i < 200; i++) {
			tip->SetActive(false);
			tip->SetActive(true);
			Loop::Step(1 / 60.0);
			tips.insert(tip->GetBelow<Text>()->GetText());
		}
		return tips;
	}
	static std::set<std::string> GetTips(int first, int last) {
		std::set<std::string> tips;
		for (int number = first; number <= last; number++) {
			tips.insert(I18nExtension::GetTextI18n(LoadingController::GetTip(number)));
		}
		return tips;
	}
};

TEST_F(TipLoadingTest, BeginnersGetTheirOwn) {
	EXPECT_EQ(CollectTips(), GetTips(31, 35));
	Gameplay::APIManager::SetFinishedTutorial(TutorialEvent::None, 1, 1, 1, true);
	std::set<std::string> all = GetTips(1, 43);
	std::set<std::string> tips = CollectTips();
	EXPECT_TRUE(std::ranges::includes(all, tips));
	EXPECT_GT(tips.size(), 30u);
}
