#pragma once

#include "game/social/screens/MessageItemBase.h"
class Button;

// Somebody has opened a restaurant and treats the team: each of the others can take some coins, once.
class MessageNewResItem : public MessageItemBase {
public:
	void UpdateUi() override;

protected:
	void OnCreate() override;

private:
	void ShowRestaurant();
	void OnClickBtnAccept();

	Ref<Button> btnAccept;
	Ref<Image> imgIconRes;
	Ref<Text> txtReward;
	Ref<Text> txtName;
	Ref<Text> txtMsg;

	COMPONENT(MessageNewResItem, MessageItemBase, btnAccept, imgIconRes, txtReward, txtName, txtMsg)
};
