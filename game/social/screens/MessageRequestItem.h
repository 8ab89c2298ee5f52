#pragma once

#include "game/social/TableSocial.h"
#include "game/social/screens/MessageItemBase.h"

class Atlas;
class Button;

// Somebody asks the team for help. The row only tells the server that the player wants to give it. What that takes and brings is
// booked with the server's answer, after which the chat lets the row play its animation.
class MessageRequestItem : public MessageItemBase {
public:
	void UpdateUi() override;
	void PlayAnimation() override;

protected:
	void OnCreate() override;

	// "1/3"
	virtual std::string GetProgress() const;
	// Pictures that differ from one request to the next.
	virtual void ShowPictures(Atlas*) {}
	// Why the player can't help, or an empty text.
	virtual std::string FindObstacle() const { return ""; }
	virtual void Help() = 0;
	// What helping brings: so many coins of the newest restaurant. A request that brings something else shows it in ShowReward.
	virtual int GetReward() const { return 0; }
	virtual void ShowReward(Atlas* atlas);

	Ref<Button> btnHelp;
	Ref<Text> txtHelpsRecieved;
	Ref<Text> txtSender;
	Ref<Image> helpProgress;
	Ref<Text> txtRewards;

	COMPONENT_BASE(MessageRequestItem, MessageItemBase, btnHelp, txtHelpsRecieved, txtSender, helpProgress, txtRewards)

private:
	void OnClickBtnHelp();

	std::shared_ptr<void> ring; // while the server hasn't heard that the player helps
};

class MessageHeartItem : public MessageRequestItem {
	void Help() override;
	int GetReward() const override { return TableSocial::GetRules().helpCoinRewards; }

	COMPONENT(MessageHeartItem, MessageRequestItem)
};

// For a booster of the kind that the request names. Who has none is shown the shop.
class MessageBoostItem : public MessageRequestItem {
	void ShowPictures(Atlas* atlas) override;
	void Help() override;
	int GetReward() const override { return TableSocial::GetRules().helpBoostCoinRewards; }

	Ref<Image> imgIcon;

	COMPONENT(MessageBoostItem, MessageRequestItem, imgIcon)
};

// For coins of a restaurant, which helpers pay from their own.
class MessageCoinItem : public MessageRequestItem {
	std::string GetProgress() const override;
	void ShowPictures(Atlas* atlas) override;
	std::string FindObstacle() const override;
	void Help() override;
	void ShowReward(Atlas* atlas) override;

	Ref<Image> imgIcon;
	Ref<Image> imgCoin2;
	Ref<Text> txtHelpAmount;

	COMPONENT(MessageCoinItem, MessageRequestItem, imgIcon, imgCoin2, txtHelpAmount)
};
