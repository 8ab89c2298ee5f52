#include "engine/motion/SkeletonView.h"
#include "engine/network/Http.h"
#include "engine/storage/Files.h"
#include "engine/ui/Keys.h"
#include "game/tools/probes/DownloadMan.h"
#include "game/tools/probes/TestOpenBox.h"
#include "game/tools/probes/TestSpine.h"
#include "game/ui/effects/SpineController.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"
#include "tests/support/TestScreen.h"
#include "tests/support/TestServer.h"

#include <gtest/gtest.h>

TEST(Probes, AddDownloadsToTheirFile) {
	TestFolder folder;
	Files::SetData(folder / "data");
	TestServer server;
	std::string content(5 << 19, 'a'); // two and a half megabytes
	content.back() = 'z';
	server.On("/large", {.body = content});
	server.On("/missing", TestReply::Page(404));
	auto wait = [](const LogLines& lines, const std::string& end) {
		for (int i = 0; i < 10000 && lines.Count(end) == 0; i++) {
			Http::Wait();
			Http::Poll();
		}
	};
	for (int i = 0; i < 2; i++) {
		LogLines lines;
		DownloadMan().DownloadFile(server.Url("/large"));
		wait(lines, "Download finished! ");
		EXPECT_EQ(lines.Count("loading"), 3u) << lines.Text(); // two whole pieces and the rest
	}
	EXPECT_EQ(Files::Size(folder / "data/Test"), 5242880);
	EXPECT_EQ(Files::ReadBytes(folder / "data/Test"), content + content);

	auto* manager = Node::Create("manager")->Add<DownloadManager>();
	int errors = 0;
	manager->onError = [&errors] { errors++; };
	LogLines lines;
	manager->DownloadFile(server.Url("/missing"));
	wait(lines, "Download error");
	manager->DownloadFile("nowhere");
	wait(lines, "download fail by connection to internet");
	EXPECT_EQ(errors, 2);
	EXPECT_EQ(Files::Size(folder / "data/Test"), 5242880);
	Http::Stop();
	Scenes::Clear();
}

TEST(Probes, FlyAlongTheirRoutes) {
	TestScreen screen;
	Node* root = screen.Make("root\n\tbox +TestOpenBox routes=[@root/first @root/second] speedModifier=2\n"
		"\tfirst\n\t\ta at=0,0\n\t\tb at=0,100\n\t\tc at=100,100\n\t\td at=100,0\n"
		"\tsecond\n\t\ta at=100,0\n\t\tb at=100,0\n\t\tc at=300,0\n\t\td at=300,0\n");
	auto* box = root->GetBelow<TestOpenBox>();
	screen.Step(15);
	EXPECT_NEAR(box->objPosition.x, 50, 6); // a frame more or less
	EXPECT_NEAR(box->objPosition.y, 75, 1);
	screen.Step(30);
	EXPECT_NEAR(box->node->GetLocalPosition().x, 100, 1);
	box->RunReset();
	screen.Step(40);
	EXPECT_NEAR(box->node->GetLocalPosition().x, 300, 1);
	box->RunReset();
	EXPECT_EQ(box->routeToGo, 0);
}

TEST(Probes, PlayASkeletonsChain) {
	auto* view = Node::Create("skeleton")->Add<SkeletonView>();
	view->SetData(SkeletonData::Read("chain", [](const std::string&) { return "bone a\nanimation B1_0 2\nanimation B1_1 0.3\nanimation B1_2 1\n"; }), "");
	auto* probe = view->node->Add<TestSpine>();
	probe->graphic = view;
	Loop::Connect(Loop::Input, Keys::Step);
	Loop::Step(0.125);
	Keys::Send(Key::Space, true);
	Loop::Step(0.125);
	Keys::Send(Key::Space, false);
	auto getAfter = [probe](int steps) {
		for (int i = 0; i < steps; i++) {
			Loop::Step(0.125);
		}
		return probe->GetController()->GetCurrent();
	};
	EXPECT_EQ(getAfter(5), "B1_0"); // two seconds at double speed
	EXPECT_EQ(getAfter(5), "B1_1"); // a third of a second, slowly
	EXPECT_EQ(getAfter(8), "B1_2");
	EXPECT_EQ(getAfter(20), "B1_2");
	Loop::Connect(Loop::Input, nullptr);
	Scenes::Clear();
}
