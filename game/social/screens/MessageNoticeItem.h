#pragma once

#include "game/social/screens/MessageItemBase.h"

// What the team is told: a pill in the middle, whose colour says what kind of news it is. The server writes the words, in the
// reader's language.
class MessageNoticeItem : public MessageItemBase {
public:
	static constexpr float PADDING_MSG = 30;

	void UpdateUi() override;
	void ResizeContent() override;

protected:
	Ref<Image> imgMsg;
	Ref<Text> txtMsg;

	COMPONENT(MessageNoticeItem, MessageItemBase, imgMsg, txtMsg)
};

// Somebody has joined, or other good news.
class MessageGreenItem : public MessageNoticeItem {
	COMPONENT(MessageGreenItem, MessageNoticeItem)
};
class MessageYellowItem : public MessageNoticeItem {
	COMPONENT(MessageYellowItem, MessageNoticeItem)
};
// Somebody has left.
class MessageRedItem : public MessageNoticeItem {
	COMPONENT(MessageRedItem, MessageNoticeItem)
};

class MessageModeratorItem : public MessageNoticeItem {
	COMPONENT(MessageModeratorItem, MessageNoticeItem)
public:
	void UpdateUi() override;
};

// Somebody has a restaurant with nothing left to improve.
class MessageUpgradeItem : public MessageNoticeItem {
	COMPONENT(MessageUpgradeItem, MessageNoticeItem)
public:
	void UpdateUi() override;
	void ResizeContent() override {}
};
