#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "game/analytics/AnalyticDatas.h"
#include "game/economy/CURRENCY_CHANGE_TYPE.h"
#include "game/economy/GameRewards.h"
#include "game/ui/effects/ChestType.h"

enum class GiftBoxType : int { Type1, Type2 };

// What the makers of a reward box choose. Only the rewards are needed.
struct GameRewardSetup {
	GameRewards gameRewards;
	int orderInLayer = -1; // chosen by UIUtils, unless it stands above every popup
	Action<> onInitCb;
	Action<> onClaimCb; // the player has taken everything
	bool autoPlay = true;
	bool updateImmediately = false; // the top bar counts at once, not when the rewards arrive there
	bool topLayerOrder = false; // above every popup, at the given order
	bool addImmediately = true; // the player owns the rewards as soon as the box is there
	AnalyticDatas analyticDatas;
	CURRENCY_CHANGE_TYPE currencyChangeType = CURRENCY_CHANGE_TYPE::EARNED;
	int topbarRestId = -1; // whose coins the top bar shows; -2: the newest restaurant's
	float speedModifier = -1; // below 0: the usual speed
};

// The box that flies in, opens and hands out its rewards. UIUtils makes it; what is said below is for its makers, right after that.
class GameRewardController : public Component {
public:
	// The one made last.
	static inline Ref<GameRewardController> Instance;

	// A text key.
	void SetTexTitle(const std::string& key);
	// When the player takes the rewards, they fly to the top bar. Otherwise the box just closes.
	void SetPlayFlyAnimation();
	// Runs once, as soon as they can be taken.
	void SetOnShowClaimButton(Action<> action);
	void SetActiveTextResName(bool isShown);
	// Somebody is glad that the player is back.
	void ShowWelcomeBackUi();
	// Show nothing: the box has no room for messages.
	void SetActiveMsgText(const std::string& key, const std::string& key2 = {}) {}
	void SetActiveMsgTextNew(const std::string& text, const std::string& text2 = {}, bool isKey = false) {}

	// --- for UIUtils, which also grants what was bought ---
	void OnStartEffect(const GameRewardSetup& setup, GiftBoxType giftBoxType);
	void OnStartEffect(const GameRewardSetup& setup, ChestType chestType, bool isPurchaseGiftBox = false);
	// After a purchase, whose rewards the player has already.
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

private:
	bool isClaim = false;

	COMPONENT(GameRewardController, Component)
};
