#include "game/ui/popups/PopupManager.h"

#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "game/analytics/GameAnalyticManager.h"
#include "game/data/AssetBundleLoader.h"
#include "game/data/AssetBundleSupport.h"
#include "game/data/GameUtils.Rules.h"
#include "game/foundation/Logger.h"
#include "game/ui/popups/Arrivals.h"
#include "game/ui/popups/UIConstants.h"
#include "game/ui/popups/UIPopWindows.h"
#include "game/ui/popups/UIUtils.h"

#include <algorithm>

REGISTER(PopupManager)

static std::string GetLastPart(const std::string& path) {
	return path.substr(path.rfind('/') + 1);
}

// Destroyed popups still exist until the frame ends.
static bool IsPresent(const UIPopWindows* popup) {
	return popup && !popup->node->IsDoomed();
}

// --- opening ---

void PopupManager::OpenPopupWindows(const std::string& popupName, PopupSetup setup) {
	Logger::Instance()->Debug<PopupManager>("OpenPopupWindows popupName = {0}", popupName);
	PopupManager* manager = Instance();
	if (!manager) {
		return;
	}
	std::string key = popupName + setup.suffix;
	if (UIPopWindows* popup = GetActiveUIPopup(key)) {
		manager->ShowAgain(popup, key, setup);
		return;
	}
	manager->Remove(key); // a popup may have been destroyed without telling the manager
	Signal isFound;
	Action<Node*> create(manager, [manager, key, setup, isFound](Node* original) {
		if (original) {
			isFound();
			manager->Create(original, key, setup);
		}
	});
	if (!LoadEventPopup(popupName, setup.eventPopupData, create)) {
		AssetBundleLoader::Instance()->LoadUIBundle(popupName, create);
	}
	if (!isFound.IsDone()) { // it comes at once, or never
		Logger::Instance()->Error<PopupManager>("There is no popup {0}", popupName);
	}
	TrackOpenPopup(popupName);
	TrackPopupCode(popupName);
}

void PopupManager::Create(Node* original, const std::string& key, const PopupSetup& setup) {
	Arrivals::NoteOpened(key);
	Node* node = original->Clone(uiCanvas->node);
	node->SetLocalPosition({});
	node->SetLocalScale(1);
	UIPopWindows* popup = node->Get<UIPopWindows>();
	popupOrderInLayer++;
	AddUIPopup(key, popup); // before it appears, since its callbacks may close it or ask for it again
	if (popup) {
		popup->Init(key, setup.args, setup.onShowCallBack, setup.onHideCallBack);
		popup->OnShow();
	}
	setup.onLoaded(popup);
}

void PopupManager::ShowAgain(UIPopWindows* popup, const std::string& key, const PopupSetup& setup) {
	if (!popup->node->IsActiveInTree()) {
		Arrivals::NoteOpened(key);
	}
	UIUtils::Reset(popup->node);
	popupOrderInLayer++;
	popup->Init(key, setup.args, setup.onShowCallBack, setup.onHideCallBack);
	popup->OnShow();
	popupOrderInLayer += popup->OrderInLayer();
	setup.onLoaded(popup);
}

// --- closing ---

void PopupManager::ClosePopupWindows(const std::string& popupName, UIPopWindows* popup) {
	if (popup && popup->IsPoolUI()) {
		popup->node->SetActive(false);
	} else {
		DestroyUIPopup(popupName, popup);
	}
}

void PopupManager::DestroyUIPopup(const std::string& popupName, UIPopWindows* popup) {
	if (UIPopWindows* registered = GetActiveUIPopup(popupName)) {
		popup = registered;
	}
	if (popup) {
		popup->Release();
	}
	if (PopupManager* manager = Instance()) {
		manager->Remove(popupName);
		manager->TrackClosePopup(popupName);
	}
}

void PopupManager::DestroyUIPopup(const std::string& popupName) {
	if (UIPopWindows* popup = GetActiveUIPopup(popupName)) {
		popup->Release();
	}
	if (PopupManager* manager = Instance()) {
		manager->Remove(popupName);
	}
}

void PopupManager::ClearAllPopWindows() {
	Arrivals::Clear();
	PopupManager* manager = Instance();
	if (!manager) {
		return;
	}
	std::vector<Entry> all = std::move(manager->uiPopupPool);
	manager->uiPopupPool.clear();
	manager->freePlaces.clear();
	for (const Entry& entry : all) {
		if (IsPresent(entry.popup)) {
			entry.popup->Release();
		}
	}
}

// --- the registry ---

PopupManager::Entry* PopupManager::Find(const std::string& key) {
	auto entry = std::ranges::find(uiPopupPool, key, &Entry::key);
	return entry == uiPopupPool.end() || key.empty() ? nullptr : &*entry;
}

void PopupManager::AddUIPopup(const std::string& popupName, UIPopWindows* popup) {
	PopupManager* manager = Instance();
	if (!manager || !IsPresent(popup)) {
		return;
	}
	Entry* entry = manager->Find(popupName);
	if (!entry && !manager->freePlaces.empty()) {
		entry = &manager->uiPopupPool[manager->freePlaces.back()];
		manager->freePlaces.pop_back();
	}
	if (!entry) {
		entry = &manager->uiPopupPool.emplace_back();
	}
	*entry = {popupName, popup};
}

void PopupManager::Remove(const std::string& key) {
	if (Entry* entry = Find(key)) {
		*entry = {};
		freePlaces.push_back(entry - uiPopupPool.data());
	}
}

UIPopWindows* PopupManager::GetActiveUIPopup(const std::string& popupName) {
	Entry* entry = Instance() ? Instance()->Find(popupName) : nullptr;
	return entry && IsPresent(entry->popup) ? entry->popup.Get() : nullptr;
}

bool PopupManager::IsActivePopup(const std::string& popupName) {
	UIPopWindows* popup = GetActiveUIPopup(popupName);
	return popup && popup->node->IsActiveInTree();
}

bool PopupManager::IsNoActivePopup() {
	return !Instance() || std::ranges::none_of(Instance()->uiPopupPool, [](const Entry& entry) {
		return IsPresent(entry.popup) && entry.popup->node->IsActiveInTree();
	});
}

bool PopupManager::IsInFront(const UIPopWindows* popup) {
	return !Instance() || std::ranges::none_of(Instance()->uiPopupPool, [popup](const Entry& entry) {
		return IsPresent(entry.popup) && entry.popup->node->IsActiveInTree() && entry.popup->orderInLayer > popup->orderInLayer;
	});
}

Canvas* PopupManager::GetUICanvas() {
	return Instance() ? Instance()->uiCanvas.Get() : nullptr;
}

Node* PopupManager::LoadInResources(const std::string& popupName) {
	Canvas* canvas = GetUICanvas();
	Node* node = canvas ? Template::Make(popupName, canvas->node) : nullptr;
	UIUtils::Reset(node);
	return node;
}

int PopupManager::IncreasePopupOrder(int count) {
	return popupOrderInLayer += count;
}

// --- reports ---

void PopupManager::TrackOpenPopup(const std::string& popupName) {
	if (popupName != UIConstants::UILoadingTime) {
		GameAnalyticManager::TrackPopup(GetLastPart(popupName));
	}
}

void PopupManager::TrackPopupCode(const std::string& popupName) {
	const AssetModel* model = AssetBundleSupport::GetAssetModelUI(GetLastPart(popupName));
	if (model && !model->key_code.empty()) {
		GameAnalyticManager::TrackPosition(model->key_code);
	}
}

// The player is back on the popup below, or on the screen behind all of them.
void PopupManager::TrackClosePopup(const std::string& popupName) {
	auto last = std::ranges::find_if(uiPopupPool.rbegin(), uiPopupPool.rend(), [](const Entry& entry) { return !entry.key.empty(); });
	if (last == uiPopupPool.rend()) {
		GameAnalyticManager::TrackPosition(GameUtils::InSceneDownloadData() ? GamePosition::SCENE_DOWNLOAD_DATA
			: GameUtils::InSceneMap() ? GamePosition::SCENE_MAP : GamePosition::SCENE_GAMEPLAY);
	} else if (popupName != UIConstants::UILoadingTime) {
		GameAnalyticManager::TrackPopup(GetLastPart(last->key));
	}
}

// --- nothing calls these yet ---

void PopupManager::HidePopupWindows(const std::string& popupName) {
	if (UIPopWindows* popup = GetActiveUIPopup(popupName)) {
		popup->node->SetActive(false);
	}
}
