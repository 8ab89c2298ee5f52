#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "game/data/BOOST_TYPE.h"
#include "game/level/data/GameplayDataRow.h"
#include "game/level/data/MenuDataRow.h"
#include "game/ui/popups/UIPopWindows.h"

#include <vector>

class ItemStarLevel;
class Text;
class UsingPrePlayBoost;
struct LevelEntrance;

// What a level asks for, before it is played, and the boosters to take along. Its Play button leads from the map into the
// level. The same popup comes when a lost level is to be played again.
class LevelGoalController : public UIPopWindows {
public:
	static inline Ref<LevelGoalController> Instance; // the one that is open
	static inline int numCusCout = 0; // the guests that it last told, for the splash that follows

	// levelReplay: -1 for a level that isn't played again from the list of all levels.
	void SetData(const Gameplay::GameplayDataRow& gamePlayDataRow, int levelIdx, int tier, int levelReplay, const Gameplay::MenuDataRow& menuRow);
	// It follows a lost level: playing starts that one again, closing calls back.
	void SetOpenByGameLose(Action<> closeCallBack);
	void HideUpgradeAnim();

	// The button of that booster; null when the template has none.
	UsingPrePlayBoost* FindBooster(BOOST_TYPE type) const;

	void OnClickBtnPlay();
	void OnClickBtnClose() override;
	void OnClickBtnOutSide() override;
	void OnClickButtonUpgrade();
	void OnClickButtonInfoBoost();
	void OnClickBtnGoldenBox();

	// --- the recommended booster (LevelGoalController.Recommendation.cpp) ---
	// The first one that helps with such a goal and can be used.
	void ShowRecomentBooster(int isFinish);
	// False when it can't be recommended.
	bool RecommendBoost(BOOST_TYPE type);
	bool RecomentDoubleCoin();
	bool RecomentTeflon();
	bool RecomentFlashFry();
	bool RecomentCombo();
	void HideRecomentBooster();
	// A tutorial has begun: the one that it is about.
	void ReCheckRecomentBoost();

protected:
	void OnStart() override;
	void OnEnable() override;
	void OnDestroy() override;
	void InitBtnEvents() override;
	void UpdateUI() override;

private:
	// Not every template of the popup has the node.
	static void SetShown(Node* node, bool isShown);
	void ShowGoal();
	void ShowTimeOrGuests(const Gameplay::MenuDataRow& menuRow);
	void PlaceConditions();
	void ShowName();
	void ShowStars();
	void ShowGoldenBox();
	void UpdateUpgradeDot();
	void CheckTutorials();
	bool CheckBoosterTutorial(BOOST_TYPE type, const char* key, bool (*fitsLater)(int isFinish), bool (*choose)());

	void PlayFromMap();
	void Retry();
	LevelEntrance GetEntrance() const;
	std::vector<UsingPrePlayBoost*> GetBoosters() const;
	bool Recommend(UsingPrePlayBoost* booster, Node* ribbon, bool evenIfFree = false);

	Gameplay::GameplayDataRow gamePlayDataRow;
	int restaurant = 0;
	int levelId = 0;
	int tier = 0;
	int levelReplay = -1;
	bool openByGameLose = false;
	Action<> closeCallBack;
	bool isReadBundleSound = false; // Play was pressed
	Tween tAutoHideGolden;

	Ref<UsingPrePlayBoost> boostNoBurn;
	Ref<UsingPrePlayBoost> boostDoubCoin;
	Ref<UsingPrePlayBoost> boostTime;
	Ref<UsingPrePlayBoost> boostCombo;
	Ref<UsingPrePlayBoost> boostHappyHand;
	Ref<Node> groupBoosters; // shown once there is one to use
	Ref<Node> recomentPan;
	Ref<Node> recomentX2;
	Ref<Node> recomentTime;
	Ref<Node> recommendCombo;

	Ref<Node> normalRoot;
	Ref<Node> hardRoot;
	Ref<Node> superHardRoot;
	Ref<Text> txtNameRestaurant;
	Ref<Text> txtHardLvl;
	Ref<Text> txtSuperHardLvl;

	Ref<Node> goalRect;
	Ref<Image> imgCoin;
	Ref<Node> imgRushHour;
	Ref<Node> imgLike;
	Ref<Node> imgDish;
	Ref<Node> imgCustomer;
	Ref<Text> txtCoinGoal;
	Ref<Text> txtRushHourGoal;
	Ref<Text> txtLike;
	Ref<Text> txtDish;
	Ref<Text> txtCustomer;
	Ref<Node> customerTypeRoot;
	Ref<Text> txtCustomerCount;
	Ref<Node> timerTypeRoot;
	Ref<Text> txtTimerCount;
	Ref<Node> groupCondition;
	Ref<Node> conditionRect;
	Ref<Node> imgNoBurnt;
	Ref<Node> imgNoCusLeave;
	Ref<Node> imgNoTrash;

	Ref<Node> groupStar;
	std::vector<Ref<ItemStarLevel>> stars;
	Ref<Image> imgStarProgress;
	Ref<Node> IconStarReplay;
	Ref<Node> iconGiftAb;
	Ref<Text> txtNumGiftAb;
	Ref<Node> objGoldenBox;
	Ref<Node> objBoxX2;
	Ref<Button> btnGoldenBox;

	Ref<Button> btnPlay;
	Ref<Button> btnUpgrade;
	Ref<Node> redUpgradeNote;
	Ref<Node> lightUpgradeAnim;
	Ref<Button> btnNoteBoost;
	Ref<Node> rectButton;
	Ref<Node> panelRight;
	bool unlockLeaderBoard = false;
	float panelRightPosX = 125;
	float panelRightNoLeaderBoard = 0;
	float panelRightWidth = 1000;
	float panelRightWidthNoBoosters = 860; // the stars alone would look lost in more

	COMPONENT(LevelGoalController, UIPopWindows, boostNoBurn, boostDoubCoin, boostTime, boostCombo, boostHappyHand, groupBoosters, recomentPan, recomentX2,
		recomentTime, recommendCombo, normalRoot, hardRoot, superHardRoot, txtNameRestaurant, txtHardLvl, txtSuperHardLvl, goalRect, imgCoin, imgRushHour,
		imgLike, imgDish, imgCustomer, txtCoinGoal, txtRushHourGoal, txtLike, txtDish, txtCustomer, customerTypeRoot, txtCustomerCount, timerTypeRoot,
		txtTimerCount, groupCondition, conditionRect, imgNoBurnt, imgNoCusLeave, imgNoTrash, groupStar, stars, imgStarProgress, IconStarReplay, iconGiftAb,
		txtNumGiftAb, objGoldenBox, objBoxX2, btnGoldenBox, btnPlay, btnUpgrade, redUpgradeNote, lightUpgradeAnim, btnNoteBoost, rectButton, panelRight,
		unlockLeaderBoard, panelRightPosX, panelRightNoLeaderBoard,
		panelRightWidth, panelRightWidthNoBoosters)
};
