#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/motion/Tween.h"
#include "engine/values/Vector.h"
#include "game/data/AnalyticDatas.h"
#include "game/data/CURRENCY_CHANGE_TYPE.h"
#include "game/data/GameRewards.h"
#include "game/economy/screens/GiftBoxType.h"
#include "game/ui/effects/ChestType.h"

class Button;
class Canvas;
class ChestAnimation;
class ChestReward;
class GiftBoxReward;
class GridLayout;
class Image;
class Renderer;
class RewardItem;
class Text;

// What the makers of a reward box choose. Only the rewards are needed.
struct GameRewardSetup {
	GameRewards gameRewards;
	int orderInLayer = -1; // chosen by UIUtils, unless it stands above every popup
	Action<> onInitCb; // its cells are there; nobody sets it yet
	Action<> onClaimCb; // the player has taken everything
	bool autoPlay = true; // no box looks at it: all open by themselves
	bool updateImmediately = false; // the top bar counts at once, not when the rewards arrive there
	bool topLayerOrder = false; // above every popup, at the given order
	bool addImmediately = true; // the player owns the rewards as soon as the box is there
	AnalyticDatas analyticDatas;
	CURRENCY_CHANGE_TYPE currencyChangeType = CURRENCY_CHANGE_TYPE::EARNED;
	// Whose coins the top bar shows: -1 the current restaurant's, -2 the newest one's. In a reward's resId these two mean the opposite.
	int topbarRestId = -1;
	float speedModifier = -1; // below 0: the usual speed
};

// The box that flies in, opens and hands out its rewards. UIUtils makes it; whoever asked for it can then adapt it in the same frame.
// The player owns the rewards from the first frame on: what follows only shows it. Nothing but the claim button ends a box, so
// the screen below it can't be touched until all is over.
class GameRewardController : public Component {
public:
	// The one made last.
	static inline Ref<GameRewardController> Instance;

	// A text key.
	void SetTexTitle(const std::string& key);
	// When the player takes the rewards, they fly to the top bar, if there is one. All boxes do that, unless their template says no.
	void SetPlayFlyAnimation() { playFlyAnimtion = true; }
	// The name of a restaurant that is among the rewards.
	void SetActiveTextResName(bool isShown);
	// Shows a character who welcomes the player back.
	void ShowWelcomeBackUi();
	// Show nothing: the box has no room for messages.
	void SetActiveMsgText(const std::string& key, const std::string& key2 = {}) {}
	void SetActiveMsgTextNew(const std::string& text, const std::string& text2 = {}, bool isKey = false) {}

	// --- for UIUtils, which also grants the rewards ---
	// Gives the top bar its look until the box is over. The bar hides until the rewards fly there, and counts them once all are there.
	// updateCoinGem first shows what the player has: not for a pack, whose rewards are in that already.
	void ShowTopBar(int restId, bool updateCoinGem);
	void OnStartEffect(const GameRewardSetup& setup, GiftBoxType giftBoxType);
	void OnStartEffect(const GameRewardSetup& setup, ChestType chestType);
	// For a pack.
	void OnStartEffectIAP(const GameRewardSetup& setup, GiftBoxType giftBoxType);
	// For a box that was made earlier and waited.
	void OnStartEffectNoneActive(const GameRewardSetup& setup, GiftBoxType giftBoxType);

	// The player takes them.
	void OnClaimDone();
	bool IsClaim() const { return isClaim; }
	// Forgets its rewards and goes. Nobody is told.
	void Dispose();

protected:
	void OnCreate() override { Instance = this; }
	void OnStart() override;

private:
	enum class BoxType { GiftBox, Chest };

	// --- its cells ---
	void AddCells(const GameRewardItem& line, bool hasStars);
	RewardItem* AddCell(const Ref<RewardItem>& original);
	void AddExtra(GameRewardItem line, REWARD_TYPE type, int quantity);
	void AddRestaurant(const GameRewardItem& line);
	void ArrangeCells();

	// --- from its first jump to the claim button ---
	void Start(const GameRewardSetup& setup, bool hasStars = true);
	Routine EndEmpty();
	void OnResetLayer(int orderInLayer, bool topLayerOrder);
	void ShowBackground();
	void OpenBoxShowReward();
	void OpenBox(const Action<>& onShowReward, const Action<>& onComplete = {});
	void ShowReward();
	float GetGap(size_t count) const;
	Routine SendRewards();
	void SendFromBox(RewardItem* cell);
	RewardItem* MakeFlyer(const Ref<RewardItem>& original, const RewardItem* cell, Vector3 place);
	void OnRewardLanded(RewardItem* cell);

	// --- from there to the end ---
	Routine Close();
	void PlayFlyAnimation();
	Routine SendToTopBar(std::vector<Ref<RewardItem>> cells);
	void OnRewardArrived(size_t count);
	Routine EndSoon(float seconds);

	GameRewards gameReward;
	std::vector<Ref<RewardItem>> listRewardItems; // the cells, in the order of the rewards
	BoxType boxType = BoxType::GiftBox;
	GiftBoxType giftBoxType = GiftBoxType::Type1;
	ChestType chestType = ChestType::Normal;
	float speedModifier = 2; // of the box: it flies for half a second
	bool playFlyAnimtion = true;
	bool isClaim = false;
	size_t landed = 0;      // rewards in their cells
	size_t arrived = 0;     // and at the top bar
	Ref<Text> txtResName; // in a restaurant's cell
	Action<> onClaimCb;

	float fadeValue = 0.8f;
	float fadeOnDuration = 0.5f;
	float fadeOffDuration = 0.5f;
	float delayFlyItemSpawn = 0.02f; // between two rewards
	float flyScaleItem = 1;
	float flyScaleDuration = 0.2f;

	// Copied for each reward.
	Ref<RewardItem> gameRewardItem;
	Ref<RewardItem> resRewardItem;
	Ref<RewardItem> upgradeFullItem;
	Ref<RewardItem> flyItemReward2; // flies out of the box
	Ref<RewardItem> flyItemReward;  // flies to the top bar

	Ref<GridLayout> groupReward;
	Ref<Node> flyInitObject;            // where rewards leave the box
	Ref<Node> objGiftBoxTargetPosition; // where it lands and opens
	Ref<GiftBoxReward> giftBox;
	Ref<ChestReward> chestReward;
	Ref<ChestAnimation> iconLuckyBox; // the opened chest, which stays
	Ref<Node> headerObject;
	Ref<Node> objTitleShowReward;
	Ref<Text> txtTitle;
	Ref<Node> titlePos2; // places for two rows
	Ref<Node> groupRewardPos2;
	Ref<Button> btnClaim;
	Ref<Node> particleOpen;
	Ref<Image> objFade;
	Ref<Image> objBlur;
	Ref<Canvas> canvasParent;
	Ref<Canvas> canvasContent;
	Ref<Renderer> particleFx;
	Ref<Renderer> particleFx2;
	std::vector<Ref<Renderer>> particleRender;
	Ref<Node> welcomeBackRoot;
	Ref<Node> rectMainChar;

	COMPONENT(GameRewardController, Component, speedModifier, playFlyAnimtion, fadeValue, fadeOnDuration, fadeOffDuration, delayFlyItemSpawn, flyScaleItem,
		flyScaleDuration, gameRewardItem, resRewardItem, upgradeFullItem, gameRewardBoostUnlimitItem, flyItemReward2, flyItemReward, groupReward, flyInitObject,
		objGiftBoxTargetPosition, giftBox, chestReward, iconLuckyBox, headerObject, objTitleShowReward, txtTitle, titlePos2, groupRewardPos2, btnClaim, particleOpen,
		objFade, objBlur, canvasParent, canvasContent, particleFx, particleFx2, particleRender, welcomeBackRoot, rectMainChar)

	// --- nothing calls these yet ---
public:
	// Runs once, as soon as the rewards can be taken.
	void SetOnShowClaimButton(Action<> action);
	// All three open the box, which otherwise opens by itself.
	void PlayOpenNow() { OpenBoxShowReward(); }
	void PlayNormalAnim() { OpenBoxShowReward(); }
	void PlaySequenceAnim() { OpenBoxShowReward(); }
	// Opens the box in its first look, and leaves what comes out of it to the callback.
	void ShowItemReward(Action<> onShowReward, Action<> onComplete);
	// The chest breathes until the rewards come out.
	void ScaleRuong();
	// A cell with the mark of boosters that are unlimited for a while. It appears with the others.
	RewardItem* CreateRewardItemUnlimit(const GameRewardItem& line);

private:
	Action<> onShowClaimButton;
	Tween breathing;
	Ref<RewardItem> gameRewardBoostUnlimitItem; // copied for each such cell
};
