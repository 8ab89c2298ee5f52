#include "game/foundation/toolkit/NetMan.h"

#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "engine/network/Http.h"
#include "engine/scene/Template.h"
#include "tests/support/TestServer.h"

#include <gtest/gtest.h>

#include <unistd.h>

using QuillBarrow::NetMan;

class NetManTest : public testing::Test {
protected:
	void TearDown() override {
		Scenes::Clear();
		Http::Stop();
	}
	void Start() {
		Node* probe = Template::Read("NetMan +NetMan interval=0.1 host=\"" + server.Url("/") + "\"", "test");
		probe->Clone();
		Template::Discard(probe);
	}
	void WaitForRequests(size_t count) {
		for (int i = 0; i < 20000 && server.Requests().size() < count; i++) {
			Step();
		}
		for (int i = 0; i < 5; i++) {
			Step();
		}
	}
	void Step() {
		Http::Poll();
		Loop::Step(1 / 60.0);
		usleep(500);
	}

	TestServer server;
};

TEST_F(NetManTest, TellsWhetherTheNetworkWorks) {
	EXPECT_THROW(NetMan::IsOnlinee(), Error);
	server.On("/", {.headers = {"Date: Sun, 15 Nov 2026 08:12:31 GMT"}});
	Start();
	EXPECT_THROW(NetMan::IsOnlinee(), Error) << "it doesn't know yet";
	EXPECT_THROW(NetMan::AvgRequestTimee(), Error);
	WaitForRequests(2);
	EXPECT_TRUE(NetMan::IsOnlinee());
	EXPECT_EQ(NetMan::Datee().ToText("s"), "2026-11-15T08:12:31");
	EXPECT_LT(NetMan::AvgRequestTimee(), 1);

	server.On("/", {.status = 503, .headers = {"Date: Mon, 16 Nov 2026 08:12:31 GMT"}});
	WaitForRequests(server.Requests().size() + 2);
	EXPECT_TRUE(NetMan::IsOfflinee());
	EXPECT_EQ(NetMan::Datee().ToText("s"), "2026-11-15T08:12:31") << "the first one stays";
}
