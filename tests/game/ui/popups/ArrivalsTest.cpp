#include "game/ui/popups/Arrivals.h"
#include "game/ui/popups/PopupManager.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestPopups.h"

#include <gtest/gtest.h>

#include <tuple>
#include <utility>

namespace {
	class ArrivalsTest : public testing::Test {
	protected:
		void SetUp() override {
			came.clear();
			isIdle = isBare = true;
			interrupted.clear();
			before = {Arrivals::isMapIdle, Arrivals::isMapBare, Arrivals::findInterrupted};
			Arrivals::isMapIdle = [] { return isIdle; };
			Arrivals::isMapBare = [] { return isBare; };
			Arrivals::findInterrupted = [](const std::string&) { return interrupted; };
			popups.Add("Parcel +Canvas +UIPopWindows");
		}
		void TearDown() override { std::tie(Arrivals::isMapIdle, Arrivals::isMapBare, Arrivals::findInterrupted) = before; }

		static Action<> Come(const std::string& name) {
			return [name] { came += name + " "; };
		}
		// What has come since the last question.
		static std::string Take() { return std::exchange(came, ""); }
		void OpenDoor() { Node::Create("door")->Add<Arrivals>(); }

		TestPopups popups;
		std::tuple<bool (*)(), bool (*)(), std::string (*)(const std::string&)> before;
		static inline std::string came;
		static inline bool isIdle = true;
		static inline bool isBare = true;
		static inline std::string interrupted;
	};
}

TEST_F(ArrivalsTest, ComeAtOnceWhereNobodyMinds) {
	isIdle = false;
	Arrivals::Bring(Come("without a door"));
	EXPECT_EQ(Take(), "without a door ");
	OpenDoor();
	isIdle = true;
	Arrivals::Bring([] {
		came += "one ";
		Arrivals::Bring(Come("that leads on"));
	});
	EXPECT_EQ(Take(), "one that leads on ");
}

TEST_F(ArrivalsTest, WaitForTheMapAndForEachOther) {
	OpenDoor();
	isIdle = false;
	Node* map = Node::Create("map");
	Arrivals::Bring([] {
		came += "first ";
		isIdle = false;
	});
	Arrivals::Bring({map, [] { came += "with the map "; }});
	Arrivals::Bring(Come("last"));
	popups.Wait(1);
	EXPECT_EQ(Take(), "");
	isIdle = true;
	Arrivals::Bring(Come("pushing in"));
	popups.Wait(1);
	EXPECT_EQ(Take(), "first ");
	map->Destroy();
	popups.Step();
	isIdle = true;
	popups.Wait(1);
	EXPECT_EQ(Take(), "last pushing in ");

	isIdle = false;
	Arrivals::Bring(Come("too late"));
	PopupManager::ClearAllPopWindows();
	isIdle = true;
	popups.Wait(1);
	EXPECT_EQ(Take(), "");
}

TEST_F(ArrivalsTest, ComplainWhenNothingKeepsThem) {
	OpenDoor();
	isIdle = false;
	LogLines log;
	popups.Wait(70);
	Arrivals::Bring(Come("it"));
	popups.Wait(40);
	isBare = false; // a window is open
	popups.Wait(70);
	isBare = true;
	popups.Wait(50);
	EXPECT_EQ(log.Text(), "");
	popups.Wait(20);
	EXPECT_EQ(log.Count("has waited"), 1u);
}

TEST_F(ArrivalsTest, FindWhoGoesRoundTheDoor) {
	OpenDoor();
	popups.Wait(1);
	auto open = [this] {
		LogLines log;
		PopupManager::OpenPopupWindows("Test/Parcel");
		const size_t complaints = log.Count("interrupts a level");
		PopupManager::ClearAllPopWindows();
		popups.Step();
		return complaints;
	};
	EXPECT_EQ(open(), 0u);
	interrupted = "a level";
	EXPECT_EQ(open(), 1u);
	Arrivals::Expect();
	EXPECT_EQ(open(), 0u);
	popups.Press({0, 0});
	EXPECT_EQ(open(), 0u) << "the player has touched something";
	popups.Lift();
	EXPECT_EQ(open(), 0u);
	popups.Wait(1);
	EXPECT_EQ(open(), 1u);
	PopupManager::OpenPopupWindows("Test/Parcel");
	PopupManager::HidePopupWindows("Test/Parcel");
	EXPECT_EQ(open(), 1u) << "some only hide when they are closed";
}
