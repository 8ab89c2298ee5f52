#include "engine/ui/Particles.h"
#include "tests/game/level/SmallCounter.h"

class UIManagerEffects : public SmallCounter {};

// More at once than the display begins with.
TEST_F(UIManagerEffects, EveryCoinMakesTheGoalsIconGlow) {
	Load({"mina"}, 1);
	Start({{"Burger"}});
	for (int coin = 0; coin < 3; coin++) {
		session()->UI()->ShowTopbarCoinEffect(true);
	}
	int bursts = 0;
	for (Node* root : Scenes::GetRoots()) {
		for (Particles* burst : root->GetAllBelow<Particles>()) {
			if (burst->node->GetParent()->name == "processBarIcon") {
				bursts++;
				EXPECT_LT((burst->node->GetPosition() - session()->UI()->GetTopbarIconWorldPosition()).Length(), 100);
			}
		}
	}
	EXPECT_EQ(bursts, 3);
}
