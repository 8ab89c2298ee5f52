#pragma once

#include "game/economy/screens/UsingPrePlayBoost.h"
#include "game/results/screens/LevelEntrance.h"
#include "game/ui/popups/UIPopWindows.h"

class MsgIndicatorController;

// The base of popups from which a level starts, with the row of boosters to take along. One of them can be recommended. Not
// every kind of level has them all.
class BoosterPopup : public UIPopWindows {
public:
	// Bubbles of other objects that are to go with it. Its booster buttons keep their own.
	std::vector<Ref<MsgIndicatorController>> list_msg;
	void HideAllMsgBox();

	// The button of that booster; null when the template has none.
	UsingPrePlayBoost* FindBooster(BOOST_TYPE type) const;

	// What was chosen on the popup before this one.
	void ChooseAgain(const std::vector<LevelEntrance::Booster>& boosters);

	// --- the recommended booster ---
	// The first one that helps with such a goal and can be used.
	void ShowRecomentBooster(int isFinish);
	// False when it can't be recommended.
	bool RecommendBoost(BOOST_TYPE type);
	bool RecomentDoubleCoin();
	bool RecomentTeflon();
	bool RecomentFlashFry();
	bool RecomentCombo();
	void HideRecomentBooster();

protected:
	void OnDestroy() override;
	// Locks what would be of no use for such a goal.
	void SetBoosterGoal(int isFinish);
	// What the player has chosen here, for the way into the level.
	std::vector<LevelEntrance::Booster> GetChosenBoosters() const;
	// Tells what they do. location: where the player was, for reports.
	static void OpenBoosterHelp(const char* location);
	// The map's music ends, and the restaurant's sounds are fetched. Better a silent level than a button that does nothing:
	// it is entered without them, too.
	void LoadSoundsAndEnter(int restaurant, Action<> enter);

private:
	std::vector<UsingPrePlayBoost*> GetBoosterButtons() const;
	bool Recommend(UsingPrePlayBoost* booster, Node* ribbon, bool evenIfFree = false);

	Ref<UsingPrePlayBoost> boostNoBurn;
	Ref<UsingPrePlayBoost> boostDoubCoin;
	Ref<UsingPrePlayBoost> boostTime;
	Ref<UsingPrePlayBoost> boostCombo;
	Ref<UsingPrePlayBoost> boostHappyHand;
	Ref<Node> recomentPan;
	Ref<Node> recomentX2;
	Ref<Node> recomentTime;
	Ref<Node> recommendCombo;

	COMPONENT(BoosterPopup, UIPopWindows, boostNoBurn, boostDoubCoin, boostTime, boostCombo, boostHappyHand, recomentPan, recomentX2, recomentTime, recommendCombo)
};
