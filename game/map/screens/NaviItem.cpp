#include "game/map/screens/NaviItem.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/APIItemMapSupport.h"
#include "game/data/AssetBundleGamePlay.h"
#include "game/data/DataManager.h"
#include "game/data/DownloadUtils.h"
#include "game/data/GameUtils.Rules.h"
#include "game/data/RestaurantQueue.h"
#include "game/map/screens/RestaurantDownload.h"
#include "game/map/screens/UINavigation.h"
#include "game/ui/sound/AudioManager.h"
#include "game/ui/texts/I18nExtension.h"

#include <algorithm>

REGISTER(NaviItem)

void NaviItem::OnStart() {
	btnMain->onClick.Add(this, &NaviItem::OnClickBtnNavi);
	btnUnlock->onClick.Add(this, &NaviItem::OnBtnUnlock);
	btnDownload->onClick.Add(this, &NaviItem::OnBtnDownload);
}

void NaviItem::StopListening() {
	if (!currentNameBundle.empty()) {
		NotificationCenter::DefaultCenter()->RemoveObserver(this, "navi" + currentNameBundle);
	}
}

// The list uses a card that has left the screen for another restaurant.
void NaviItem::InitData(int index, const ItemMapConfigure& itemData) {
	if (itemData.id_map == idRest) {
		return;
	}
	indexRest = index + 1;
	idRest = itemData.id_map;
	StopListening();
	currentNameBundle = AssetBundleGamePlay::GetRestaurantBundleName(idRest);
	NotificationCenter::DefaultCenter()->AddObserver(this, "navi" + currentNameBundle, &NaviItem::OnDownloadProgressHandle);
	InitUI();
}

// --- looks ---

void NaviItem::InitUI() {
	I18nExtension::SetTextI18n(txtRestName, "REST_NAME_" + std::to_string(idRest));
	UpdateLayoutItem();
	LoadIconRest();
	CheckShowStarProgress();
	OnSetupButton();
}

void NaviItem::UpdateLayoutItem() {
	UINavigation* list = UINavigation::Instance();
	if (!list) {
		return;
	}
	bool isChosen = list->mapIdHightLight == idRest;
	bool isOpen = GameUtils::IsRestaurantUnLocked(idRest);
	bool canOpen = APIItemMapSupport::CheckEnoughKeyToUnlockCurrentRest(idRest);
	root->SetLocalScale(list->itemScale * (isChosen ? scaleChoose : 1));
	imgBorder->SetSprite(isChosen ? borChoose : isOpen ? borNormal : borLock);
	I18nExtension::SetTextI18n(txtUnlock, canOpen ? "btn_unlock" : "locked_navigation");
	btnUnlock->GetPicture()->SetSprite(canOpen ? btnOpen : btnLock);
}

void NaviItem::LoadIconRest() {
	downloadTask.Stop(); // or a late picture would come to the wrong restaurant
	bool isOpen = GameUtils::IsRestaurantUnLocked(idRest);
	std::string url = isOpen ? APIItemMapSupport::GetUrlAvatarMap(idRest) : APIItemMapSupport::GetUrlAvatarLockMap(idRest);
	iconRest->SetSprite(isOpen ? iconDefault : iconDefaultLock); // its own picture may never come
	if (!url.empty()) {
		downloadTask = DownloadUtils(this).LoadRestaurantResouces(url, {iconRest.Get(), &Image::SetSprite});
	}
}

// Shows the keys for the next restaurant, and once these are complete, the stars.
void NaviItem::CheckShowStarProgress() {
	bool isShown = APIItemMapSupport::RestCanPlayNow(idRest);
	processStar->node->GetParent()->SetActive(isShown);
	imgView->node->SetActive(isShown);
	newMark->SetActive(isShown && !APIItemMapSupport::PlayerIsPlayRest(idRest));
	if (!isShown) {
		return;
	}
	int count = APIItemMapSupport::GetCurrentKeyRest(idRest);
	int goal = APIItemMapSupport::GetNumKeyToUnlockRest(idRest);
	bool isKey = count < goal;
	if (!isKey) {
		count = APIItemMapSupport::GetTotalStarEarn(idRest);
		goal = APIItemMapSupport::GetTotalStar(idRest);
	}
	imgIconProgress->SetSprite(isKey ? sprKey : sprStar);
	txtPercentStar->SetText(std::to_string(count) + (count > goal ? "" : "/" + std::to_string(goal)));
	processStar->SetFillAmount(std::min(float(count) / float(std::max(goal, 1)), 1.f));
	const ItemMapConfigure* row = APIItemMapSupport::FindItemMapConfigure(idRest);
	if (row && !row->link_bg_rest.empty()) {
		DownloadUtils(this).LoadRestaurantResouces(row->link_bg_rest, {imgView.Get(), &Image::SetSprite});
	}
}

// Shows one thing at most: a button to open or to download the restaurant, its download, or its place in the queue.
void NaviItem::OnSetupButton() {
	bool isComing = RestaurantQueue::CheckHasDownloadCurrentRes(idRest);
	// In a queue that has stopped, the player can ask anew.
	bool isWaiting = !isComing && RestaurantQueue::IsWaitingForAnother(idRest);
	bool isFree = !isComing && !isWaiting && !APIItemMapSupport::IsFirstRest(idRest);

	bool isOpen = GameUtils::IsRestaurantUnLocked(idRest);
	bool isNext = idRest == APIItemMapSupport::GetRestUnlockByIdRest(DataManager::Instance()->GetNewestResId());
	bool isMissing = !RestaurantDownload::IsHere(idRest) && (isOpen || isNext);
	btnDownload->node->SetActive(isFree && isMissing);
	btnUnlock->node->SetActive(isFree && !isMissing && !isOpen);

	groupDownloading->SetActive(isComing);
	if (isComing) {
		OnDownloadProgress(RestaurantDownload::percent);
	}
	groupQueue->SetActive(isWaiting);
	if (isWaiting) {
		const std::vector<int>& waiting = RestaurantQueue::listDownloadQueueRest;
		auto place = std::find(waiting.begin(), waiting.end(), idRest) - waiting.begin() + 1;
		I18nExtension::SetTextI18n(txtQueueAdded, "queue_download_index", {{"INDEX", std::to_string(place)}});
	}
}

void NaviItem::OnDownloadProgressHandle(const NotificationArgs& args) {
	OnDownloadProgress(std::get<float>(args[0]));
}

void NaviItem::OnDownloadProgress(float percent) {
	txtPercentDown->SetText(std::to_string(int(percent)) + "%");
	processDownload->SetFillAmount(percent / 100);
}

// --- going there ---

void NaviItem::OnClickBtnNavi() {
	if (!AssetBundleGamePlay::CheckEnoughFileGameplay(idRest)) {
		return; // the card has another button to download it
	}
	AudioManager::PlaySoundBtn();
	if (!OpenNewestMapOK(idRest)) {
		OnClickUnlockRestaurant();
	} else if (UINavigation* list = UINavigation::Instance()) {
		list->ClosePopup();
	}
}
