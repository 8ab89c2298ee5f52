#include "game/start/PopupCommands.h"

#include "engine/play/ScriptPlayer.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/values/Format.h"
#include "game/data/AssetBundleSupport.h"
#include "game/data/TableBundleUI.h"
#include "game/economy/UIUtils.Rewards.h"
#include "game/ui/popups/Arrivals.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/popups/UIPopWindows.h"
#include "game/ui/texts/Translations.h"

#include <algorithm>
#include <filesystem>

using Words = ScriptPlayer::Words;

static Node* GetPopups() {
	if (!PopupManager::GetUICanvas()) {
		throw Error("there are no popups in this scene yet");
	}
	return PopupManager::GetUICanvas()->node;
}

// Raises an error when there is no such template, or when it has mistakes.
static Node* GetTemplate(const std::string& path) {
	const std::string file = Files::Resource(path);
	if (file.empty()) {
		throw Error("there is no template " + path);
	}
	Node* original = Template::Get(path);
	for (const std::string& problem : Template::GetProblems()) {
		if (problem.starts_with("Template " + file)) {
			throw Error(problem);
		}
	}
	return original;
}

// Popups open as the game opens them; other templates are shown among them.
static Routine Open(Words words) {
	const std::string& path = words[1];
	Node* popups = GetPopups();
	Node* original = GetTemplate(path);
	if (AssetBundleSupport::ListUIModel.empty()) {
		TableBundleUI::LoadLocalCfg(); // start-up hasn't come to the tables yet
	}
	Arrivals::Expect();
	if (original->Get<UIPopWindows>()) {
		PopupManager::OpenPopupWindows(path);
		if (!PopupManager::IsActivePopup(path)) {
			throw Error("the popup " + path + " doesn't open");
		}
	} else {
		Template::Make(path, popups);
	}
	co_await NextFrame();
}

// Opens a box with a gift, which the player then has.
static Routine GiveGift(Words words) {
	const std::string& look = words[1];
	GetPopups(); // raises an error on the splash, where the player has no purse yet
	Arrivals::Expect();
	GameRewardSetup setup;
	for (size_t i = 2; i < words.size(); i += 2) {
		setup.gameRewards.config.push_back({.type = REWARD_TYPE(int(ScriptPlayer::Number(words, i))), .quantity = int(ScriptPlayer::Number(words, i + 1)), .resId = 1});
	}
	if (look == "chest" || look == "special") {
		UIUtils::CreateChest(setup, look == "special" ? ChestType::Special : ChestType::Normal);
	} else {
		UIUtils::CreateGiftBox(setup, look == "golden" ? GiftBoxType::Type2 : GiftBoxType::Type1);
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

// Texts shrink to fit their places. Smaller than this, nobody reads them on a phone.
static void CheckSizes(Node* node) {
	constexpr float SMALLEST = 28;
	Text* label = node->Get<Text>();
	float scale = node->GetWorldScale().x / GetPopups()->GetWorldScale().x;
	if (label && !label->GetText().empty() && label->GetShownFontSize() * scale < SMALLEST) {
		throw Error(Format("{0} is too small to read in {1}: {2}", node->GetPath(), Translations::GetLanguage(), label->GetText()));
	}
	for (Node* child : node->GetChildren()) {
		if (child->IsActive()) {
			CheckSizes(child);
		}
	}
}

static Routine CheckLanguages() {
	const std::string before = Translations::GetLanguage();
	for (const std::string& language : Files::ListFolders(Files::Content() + "/resources/Text")) {
		Translations::SetLanguage(language);
		co_await NextFrame();
		CheckSizes(GetPopups());
	}
	Translations::SetLanguage(before);
}

static Routine ShowGallery(Words words) {
	for (const std::string& path : FindTemplates("Prefabs/UI")) {
		std::vector<Node*> before = GetPopups()->GetChildren();
		Words open = {"open", path};
		Words shot = {"shot", words[1] + "/" + Files::Name(path) + ".png"};
		co_await ScriptPlayer::Run(open);
		co_await Seconds(0.7);
		co_await ScriptPlayer::Run(shot);
		co_await CheckLanguages();
		PopupManager::ClearAllPopWindows();
		for (Node* node : GetPopups()->GetChildren()) {
			if (std::ranges::find(before, node) == before.end()) {
				node->Destroy();
			}
		}
	}
}

void AddPopupCommands() {
	ScriptPlayer::AddCommand("open PATH", "opens that popup, or shows that template among the popups", Open);
	ScriptPlayer::AddCommand("gift gift|golden|chest|special [TYPE QUANTITY]...", "a box with these rewards, told by their numbers in REWARD_TYPE", GiveGift);
	ScriptPlayer::AddCommand("gallery FOLDER", "opens every popup and widget, takes its picture, and finds texts too small to read", ShowGallery);
}
