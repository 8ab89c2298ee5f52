#pragma once

#include "engine/values/DateTime.h"
#include "game/social/screens/SocialTabController.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

class Button;
class Image;
class ListRow;
class ListView;
class ScrollView;
class TMPInputFieldExtension;
class Text;
struct MessageData;

// The team's chat: what was said, and the calls for help. It sends by GameSocketManager, and shows only what the server sends to all.
class ChatController : public SocialTabController {
public:
	using Messages = std::vector<std::shared_ptr<MessageData>>;

	// --- what is shown (ChatController.cpp) ---
	void Init() override;
	void OnPopupShown() override;
	void ResetData() override;
	void ScrollToItem(int itemIdx);

	// --- writing (ChatController.Writing.cpp) ---
	void OnKeyBoardSubmit(const std::string& text);
	// There is a connection to the server. Otherwise a tip above the button says so.
	static bool CanSend(const Ref<Button>& button);

protected:
	void OnCreate() override;
	void OnUpdate() override;

private:
	static constexpr float FILTER_WORD_TIME_INTERVAL = 1.5f; // seconds

	void UpdateUi();
	void CountDown(); // while the tab is seen
	void InitOrReloadScrollView(bool resetPos);
	ListRow* OnGetItemByIndex(ListView* list, int idx);
	int FindRequest(int requestId) const;
	bool IsAtNewest() const;
	void OnScroll();
	void OnClickBtnNewMsg();
	void ShowNewMsgIndicator();
	void HideNewMsgIndicator();

	void OnGetCurrentMsgEvent(Messages list);
	void OnNewMsgRecieveEvent(std::shared_ptr<MessageData> data);
	void OnAcceptItemResult(std::shared_ptr<MessageData> datas);
	void OnTeamHasRemoveEvent(std::vector<int> datas);
	void UpdateRedDot();

	void ConnectWriting();
	void OnClickBtnChat();
	void OnEndEdit(const std::string& text);
	void FilterTypedWords();
	void BlockWriting(); // for some seconds
	void ShowSending();
	void OnMessageRefused();
	void OnSent(const MessageData& message);
	void TakeBackLostTexts(const Messages& all);
	void NeedBlockChatCheck();
	void OnClickBtnSticker();
	void SendSticker();

	// --- asking for help (ChatController.Asking.cpp) ---
	struct Asking;
	void ConnectAsking();
	void OnClickBtnAskHeart();
	void OnClickBtnAskCoin();
	void OnClickBtnAskBoost();
	void SendAskCoin();
	void SendAskBoost();
	void OnClickBtnSpeedUpHeart();
	void OnClickBtnSpeedUpCoin();
	void OnGetRequestTimeEvent(DateTime boostRequest, DateTime heartRequest, DateTime coinRequest, DateTime server);
	// Which buttons there are, and how long the player still has to wait.
	void ShowWaits();
	void ShowWait(const Asking& asking);

	Messages messageDatas; // the oldest first
	std::shared_ptr<void> ring; // until the messages have come
	DateTime timeBlockSpamer; // no text can be sent until then
	DateTime boostRequestTime; // from when the player may ask again
	DateTime heartRequestTime;
	DateTime coinRequestTime;
	RoutineHandle countdown;
	std::map<int, std::shared_ptr<void>> callRings; // until the server has heard a call for help; by MESSAGE_TYPE
	bool enableFilterWord = false; // somebody is typing
	float elapsedFilterTime = 0;
	std::string unsentText; // a text that couldn't be sent, for the next tap
	struct SentText {
		std::string text;
		int after; // the id of the latest message at that moment
	};
	std::vector<SentText> sentTexts; // those that the server hasn't sent to the team yet
	std::shared_ptr<void> sending; // a ring, until the team has been told

	Ref<ListView> scrollMsg;
	Ref<ScrollView> srollMsgRect;
	Ref<Node> redDot;
	Ref<Text> txtRedDot;
	Ref<Text> txtName;
	Ref<Image> imgAvatar;
	Ref<Button> btnNewMsg;

	Ref<Button> btnChat;
	Ref<Button> btnChatDis;
	Ref<Text> txtChat;
	Ref<Button> btnSticker;
	Ref<TMPInputFieldExtension> inputChat;

	Ref<Button> btnAskCoin;
	Ref<Button> btnAskCoinDis;
	Ref<Button> btnSpeedUpCoin;
	Ref<Text> txtAskCoinDis;
	Ref<Text> txtSpeedUpCoin;
	Ref<Button> btnAskHeart;
	Ref<Button> btnAskHeartDis;
	Ref<Button> btnSpeedUpHeart;
	Ref<Text> txtAskHeartDis;
	Ref<Text> txtSpeedUpHeart;
	Ref<Button> btnAskBoost;
	Ref<Button> btnAskBoostDis;
	Ref<Text> txtAskBoostDis;

	COMPONENT(ChatController, SocialTabController, scrollMsg, srollMsgRect, redDot, txtRedDot, txtName, imgAvatar, btnNewMsg, btnChat, btnChatDis, txtChat,
		btnSticker, inputChat, btnAskCoin, btnAskCoinDis, btnSpeedUpCoin, txtAskCoinDis, txtSpeedUpCoin, btnAskHeart, btnAskHeartDis, btnSpeedUpHeart,
		txtAskHeartDis, txtSpeedUpHeart, btnAskBoost, btnAskBoostDis, txtAskBoostDis)
};
