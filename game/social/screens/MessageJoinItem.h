#pragma once

#include "game/social/screens/MessageItemBase.h"

#include <string>

class Button;
struct APIBase;

// Somebody wants to join. The leader and the moderators see it, and decide. Then the server takes it out of the chat.
class MessageJoinItem : public MessageItemBase {
public:
	void UpdateUi() override;

protected:
	void OnCreate() override;

private:
	void OnClickBtnAccept();
	void OnClickBtnReject();
	void Answer(Ref<Button> pressed, const APIBase& command);

	Ref<Text> txtSender;
	Ref<Text> txtMsg;
	Ref<Button> btnAccept;
	Ref<Button> btnReject;

	COMPONENT(MessageJoinItem, MessageItemBase, txtSender, txtMsg, btnAccept, btnReject)
};
