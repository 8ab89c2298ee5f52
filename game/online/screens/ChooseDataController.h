#pragma once

#include "engine/ui/Image.h"
#include "game/ui/popups/UIPopWindows.h"

struct StorageData;

// What one card shows.
struct ChooseStorageDataItem {
	Ref<Text> txtDeviceName;
	Ref<Text> txtLastTimeSync;
	Ref<Text> txtRestaurant;
	Ref<Text> txtLevel;
	Ref<Text> txtCoin;
	Ref<Image> imgIcon; // the restaurant's coin
	Ref<Text> txtPlayerGem;
	Ref<Button> btnChoose;
	RECORD(txtDeviceName, txtLastTimeSync, txtRestaurant, txtLevel, txtCoin, imgIcon, txtPlayerGem, btnChoose)
};

// Two cards: the progress on this device, and the server's. One must be chosen: nothing else closes this popup.
class ChooseDataController : public UIPopWindows {
public:
	void Init(const StorageData& localData, const StorageData& serverData, int userId);
	void InitEvents(Action<> chooseLocal, Action<> chooseServer);
	void OnClickBtnOutSide() override {}

private:
	static void SetData(const StorageData& data, const ChooseStorageDataItem& item);
	void OnChoose(Button* button, Action<> choose);

	ChooseStorageDataItem localDataItemUI;
	ChooseStorageDataItem serverDataItemUI;
	Ref<Text> txtUserId;

	COMPONENT(ChooseDataController, UIPopWindows, localDataItemUI, serverDataItemUI, txtUserId)
};
