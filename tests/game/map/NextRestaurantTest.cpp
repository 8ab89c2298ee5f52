#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/server/APIConstants.h"
#include "game/ui/popups/UIConstants.h"
#include "tests/game/data/DataStores.h"
#include "tests/support/TestPopups.h"

// The pages on what comes after the last restaurant, for who plays alone and who has a server.
TEST_F(DataStores, TheNextRestaurantIsAnnouncedOnFourPages) {
	TestPopups popups;
	auto global = std::make_shared<TableGlobal>();
	global->link_face = "https://brindle.example/friends";
	Node::Create("config")->Add<GameConfigManager>()->tableGlobal = global;
	popups.Use(UIConstants::UIPopupComingSoon);
	for (const auto& [restaurant, name, hasServer] : {std::tuple(5, "“Pancake Peak”", false), {6, "It's a surprise!", true}}) {
		APIConstants::API_URL_CONFIG = hasServer ? "http://127.0.0.1:9/apix" : "";
		APIItemMapSupport::GetConfigureMap({{.id_map = 1}, {.id_map = restaurant}});
		int closed = 0;
		PopupManager::OpenPopupWindows(UIConstants::UIPopupComingSoon, {.onHideCallBack = [&closed] { closed++; }});
		popups.Wait(0.5);
		EXPECT_EQ(popups.Find("txtRestName")->Get<Text>()->GetText(), name);
		for (const auto& [part, isShown] : {std::pair("txtRestName", true), {"btnEmail", hasServer}, {"btnFace", true}}) {
			EXPECT_EQ(popups.Find(part) != nullptr, isShown) << part;
			EXPECT_TRUE(popups.Tap("btnNext"));
		}
		EXPECT_FALSE(popups.Find("btnInstagram")) << "it leads nowhere";
		EXPECT_EQ(closed, 0);
		EXPECT_TRUE(popups.Tap("btnNext"));
		EXPECT_EQ(closed, 1);
		EXPECT_FALSE(PopupManager::IsActivePopup(UIConstants::UIPopupComingSoon));
	}
	APIConstants::API_URL_CONFIG = "";
}
