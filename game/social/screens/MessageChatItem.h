#pragma once

#include "game/social/screens/MessageItemBase.h"

// What somebody says.
class MessageChatItem : public MessageItemBase {
public:
	static constexpr float PADDING_MSG = 68;

	void UpdateUi() override;
	void ResizeContent() override;

private:
	Ref<Text> txtName;
	Ref<Text> txtMsg;
	Ref<Text> txtTime;
	Ref<Image> imgMsg;

	COMPONENT(MessageChatItem, MessageItemBase, txtName, txtMsg, txtTime, imgMsg)
};
