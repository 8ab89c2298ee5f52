#include "game/start/PopupCommands.h"

#include "engine/play/ScriptPlayer.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "engine/ui/Canvas.h"
#include "game/data/AssetBundleSupport.h"
#include "game/data/TableBundleUI.h"
#include "game/ui/PopupManager.h"
#include "game/ui/UIPopWindows.h"

#include <algorithm>
#include <filesystem>

using Words = ScriptPlayer::Words;

// Popups open as the game opens them; other templates are shown among them.
static Routine Open(Words words) {
	std::string path = words.size() > 1 ? words[1] : "";
	Node* original = Template::Get(path);
	if (!original) {
		throw Error("there is no template " + path);
	}
	if (!PopupManager::GetUICanvas()) {
		throw Error("there are no popups in this scene yet");
	}
	if (AssetBundleSupport::ListUIModel.empty()) {
		TableBundleUI::LoadLocalCfg(); // start-up hasn't come to the tables yet
	}
	if (original->Get<UIPopWindows>()) {
		PopupManager::OpenPopupWindows(path);
		if (!PopupManager::IsActivePopup(path)) {
			throw Error("the popup " + path + " doesn't open");
		}
	} else {
		Template::Make(path, PopupManager::GetUICanvas()->node);
	}
	co_await NextFrame();
}

static std::vector<std::string> FindTemplates(const std::string& folder) {
	std::filesystem::path resources = Files::Content() + "/resources";
	std::vector<std::string> paths;
	for (const auto& file : std::filesystem::recursive_directory_iterator(resources / folder)) {
		if (file.path().extension() == ".txt") {
			paths.push_back(file.path().lexically_relative(resources).replace_extension().string());
		}
	}
	std::ranges::sort(paths);
	return paths;
}

static Routine ShowGallery(Words words) {
	std::string folder = words.size() > 1 ? words[1] : "out/gallery";
	Ref<Canvas> canvas = PopupManager::GetUICanvas();
	for (const std::string& path : FindTemplates("Prefabs/UI")) {
		std::vector<Node*> before = canvas->node->GetChildren();
		Words open = {"open", path};
		Words shot = {"shot", folder + "/" + Files::Name(path) + ".png"};
		co_await ScriptPlayer::Run(open);
		co_await Seconds(0.7);
		co_await ScriptPlayer::Run(shot);
		PopupManager::ClearAllPopWindows();
		for (Node* node : canvas->node->GetChildren()) {
			if (std::ranges::find(before, node) == before.end()) {
				node->Destroy();
			}
		}
	}
}

void AddPopupCommands() {
	ScriptPlayer::AddCommand("open", "open PATH                    opens that popup, or shows that template among the popups", Open);
	ScriptPlayer::AddCommand("gallery", "gallery FOLDER               opens every popup and widget, and takes its picture", ShowGallery);
}
