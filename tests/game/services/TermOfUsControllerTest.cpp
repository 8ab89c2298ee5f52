#include "game/spare/TermOfUsController.h"

#include "engine/device/Device.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "tests/game/data/DataStores.h"
#include "tests/support/TestPopups.h"

#include <algorithm>

class TermOfUsTest : public DataStores {};

TEST_F(TermOfUsTest, AsksUntilTheyAreAccepted) {
	TestPopups screen;
	auto global = std::make_shared<TableGlobal>();
	global->link_policy = "https://rules.example";
	Node::Create("config")->Add<GameConfigManager>()->tableGlobal = global;
	Device::SetAnswer("ShowAlert", false);
	EXPECT_TRUE(TermOfUsController::CheckShowTermOfUs());
	screen.Step(2);
	EXPECT_TRUE(TermOfUsController::CheckShowTermOfUs()) << "they were only read";
	EXPECT_GT(std::ranges::count(Device::GetCalls(), "https://rules.example", &DeviceCall::text), 0);
	Device::SetAnswer("ShowAlert", true);
	screen.Step(3);
	EXPECT_FALSE(TermOfUsController::CheckShowTermOfUs());
	Device::ClearCalls();
	screen.Step(3);
	EXPECT_TRUE(Device::GetCalls().empty());
}
