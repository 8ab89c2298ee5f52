#pragma once

#include "engine/device/App.h"
#include "engine/drawing/Font.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Bundle.h"
#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "game/data/AssetBundleLoader.h"
#include "game/data/AssetBundleSupport.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIPopWindows.h"
#include "tests/support/TestScreen.h"

// A screen on which popups open as they do in the game:
//
//	TestPopups popups;
//	popups.Use(UIConstants::UIMsgBox);
//	UIUtils::NoInternetNotice();
//	popups.Tap("btnYes");
class TestPopups : public TestScreen {
public:
	TestPopups() {
		App::ConnectAssets();
		Restart();
	}
	// After everything was cleared away, as at another start of the game.
	void Restart() {
		Node* managers = Template::Read("PopupManager +PopupManager uiCanvas=@UICanvas\n\tUICanvas +Canvas sortingLayer=UIManager +Raycaster\n", "test");
		managers->Clone();
		Template::Discard(managers);
		Node::Create("AssetBundleLoader")->Add<AssetBundleLoader>();
		PopupManager::popupOrderInLayer = 1;
		Canvas::FitAll();
	}
	~TestPopups() {
		Scenes::Clear();
		PopupManager::onPopupShown.Clear();
		PopupManager::onAllPopupsClosed.Clear();
		Tween::KillAll();
		AssetBundleSupport::ListBundleUI.clear();
		Bundle::Clear();
		for (Node* original : originals) {
			Template::Discard(original);
		}
		Template::Clear();
		Fonts::Close();
		Atlas::UnloadAll();
	}

	// Makes a template of the game known.
	void Use(const std::string& path) { AssetBundleSupport::ListBundleUI[Files::Name(path)] = Template::Get(path); }
	// Or one of the test's own, by the name at its top.
	void Add(const std::string& text) {
		originals.push_back(Template::Read(text, "test"));
		AssetBundleSupport::ListBundleUI[originals.back()->name] = originals.back();
	}

	// The topmost active object of that name below the popups.
	Node* Find(const std::string& name) {
		const auto& popups = PopupManager::GetUICanvas()->node->GetChildren();
		for (auto popup = popups.rbegin(); popup != popups.rend(); ++popup) {
			Node* found = nullptr;
			(*popup)->ForEach([&](Node* node) { found = !found && node->name == name && node->IsActiveInTree() && !node->IsDoomed() ? node : found; });
			if (found) {
				return found;
			}
		}
		return nullptr;
	}
	using TestScreen::Tap;
	// False when there is no such button, or it is switched off.
	bool Tap(const std::string& name) {
		Node* button = Find(name);
		if (!button || !button->Get<Button>()->CanInteract()) {
			return false;
		}
		button->Get<Button>()->Click();
		Step();
		return true;
	}
	void Wait(double seconds) { Step(int(seconds * 60 + 0.5)); }

private:
	std::vector<Node*> originals;
};
