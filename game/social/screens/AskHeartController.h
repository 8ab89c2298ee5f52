#pragma once

#include "game/social/MemberData.h"
#include "game/social/screens/HeartChoicePopup.h"

// Asks friends of the social network for a heart, each of them once a day.
class AskHeartController : public HeartChoicePopup {
public:
	void OnShow() override;

private:
	void Init();
	std::vector<std::string> GetIds() const override;
	ListRow* MakeRow(ListView* list, int index) override;
	void OnClickBtnSend() override;
	void OnFriendsLoaded() override { Init(); } // also the list of friends may come late
	Ref<Button> GetSendButton() const override { return btnAsk; }
	void OnAsked(const std::vector<std::string>& ids);

	std::vector<MemberData> memberDatas; // who may be asked now

	Ref<Text> txtComeBack;
	Ref<Button> btnAsk;

	COMPONENT(AskHeartController, HeartChoicePopup, txtComeBack, btnAsk)
};
