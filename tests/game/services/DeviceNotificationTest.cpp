#include "game/services/DeviceNotification.h"

#include "engine/core/Scenes.h"
#include "engine/device/App.h"
#include "engine/device/Device.h"
#include "engine/device/Notifications.h"
#include "engine/storage/Files.h"
#include "engine/values/Clock.h"
#include "game/data/GameConfigManager.h"
#include "game/data/TableGlobal.h"
#include "game/services/DeviceHelper.h"
#include "tests/support/TestFolder.h"

#include <gtest/gtest.h>

TEST(DeviceNotificationTest, PlansRemindersUnlessTheyAreSwitchedOff) {
	TestFolder folder;
	Files::SetData(folder);
	Clock::SetManual(DateTime(2026, 5, 1, 12, 0, 0, TimeKind::Local));
	auto* configs = Node::Create("GameConfigManager")->Add<GameConfigManager>();
	configs->tableGlobal = std::make_shared<TableGlobal>();

	DeviceNotification::SendNotification(60.5, "Come back!", 9000);
	DeviceNotification::SendNotification(90, "Come back!", 9000, "Hearts");
	DeviceNotification::Cancel(9000);
	const auto& planned = Notifications::GetScheduled();
	ASSERT_EQ(planned.size(), 2u) << "one number is good for many";
	EXPECT_EQ(planned[0].title, App::GetName());
	EXPECT_EQ(planned[0].time, Clock::Now().AddSeconds(60.5));
	EXPECT_EQ(planned[1].title, "Hearts");
	EXPECT_EQ(Notifications::GetChannels().size(), 1u);

	Clock::Advance(70);
	Notifications::Check();
	EXPECT_EQ(Notifications::GetShown().size(), 1u);
	DeviceNotification::CancelAll();
	EXPECT_TRUE(planned.empty() && Notifications::GetShown().empty());
	configs->tableGlobal->enable_local_notification = 0;
	DeviceNotification::SendNotification(60, "Come back!", 9000);
	EXPECT_TRUE(planned.empty());

	Notifications::Check();
	Scenes::Clear();
	Clock::UseSystem();
	Files::SetData("");
}

TEST(DeviceHelperTest, TwoGigabytesAreLittle) {
	Device::SetMemory(2048);
	EXPECT_TRUE(DeviceHelper::IsLowDeviceRam());
	Device::SetMemory(2049);
	EXPECT_FALSE(DeviceHelper::IsLowDeviceRam());
	Device::SetMemory(0);
}
