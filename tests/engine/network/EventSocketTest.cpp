#include "engine/network/EventSocket.h"

#include "engine/core/Object.h"
#include "engine/values/Clock.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"
#include "tests/support/TestSocketServer.h"

#include <gtest/gtest.h>

#include <unistd.h>

#include <atomic>
#include <chrono>
#include <cstdlib>

namespace {
	class EventSocketTest : public testing::Test {
	protected:
		void TearDown() override {
			EventSocket::Stop();
			Clock::UseSystem();
		}

		// As the frame loop does it.
		template <class Condition>
		bool PollUntil(Condition isDone) {
			auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
			while (!isDone() && std::chrono::steady_clock::now() < end) {
				EventSocket::Poll();
				usleep(500);
			}
			return isDone();
		}

		// Keeps a note of what the socket itself tells.
		std::shared_ptr<EventSocket> Connect(const std::string& url, EventSocketOptions options = {}) {
			auto socket = EventSocket::Connect(url, std::move(options));
			for (const char* event : {"connect", "disconnect", "connect_error", "error", "reconnect_attempt", "reconnecting", "reconnect"}) {
				socket->On(event).Add([this, event](const Json& arguments) { notes.push_back(event + arguments.ToText()); });
			}
			return socket;
		}
		bool HasNoted(const std::string& text) const { return !notes.empty() && notes.back().find(text) != std::string::npos; }

		std::vector<std::string> notes;
	};

	class Guest : public Object {
	public:
		void OnWord(const Json& arguments) { heard += arguments[0].Text("nothing") + " "; }
		void OnAnything() { heard += "something "; }
		static std::string heard;
	};
	std::string Guest::heard;

	// Until the client leaves.
	void Listen(TestSocketClient& client) {
		while (!client.Receive().empty()) {
		}
	}
}

TEST_F(EventSocketTest, TalksBothWays) {
	std::string large(200000, 'x');
	TestSocketServer server({[&](TestSocketClient& client) {
		EXPECT_EQ(client.path, "/socket.io/?EIO=3&transport=websocket&name=Anna%20%26%20Ben");
		EXPECT_EQ(client.headers["x-key"], "secret");
		client.Welcome();
		EXPECT_EQ(client.Receive(), R"(42["join","{\"team_id\":12}"])");
		EXPECT_EQ(client.Receive(), R"(42["say",{"text":"🍔\n"},[1,2.5,null]])");
		EXPECT_EQ(client.Receive(), R"(420["ask"])");
		client.Send(R"(430["yes",3])");
		EXPECT_TRUE(client.Receive() == "42[\"large\",\"" + large + "\"]");
		client.Send(R"(42["word","ü"])");
		client.SendInPieces(R"(42["word","in pieces"])", 7);
		client.Send(R"(42["unknown",{}])");
		client.Send(R"(451-["picture",{"_placeholder":true,"num":0}])");
		client.SendBytes(std::string("\x82\x01x", 3));
		client.Send(R"(42["word"])");
		client.Send(R"(4217["word","17"])");
		EXPECT_EQ(client.Receive(), "4317[]");
		client.Send("42[\"end\",\"" + large + "\"]");
		EXPECT_EQ(client.Receive(), R"(42["more"])");
		client.Send(R"(42["word","to nobody"])");
		client.Send(R"(42["end"])");
		Listen(client);
	}});
	auto socket = Connect(server.Url(), {.query = {{"name", "Anna & Ben"}}, .headers = {{"X-Key", "secret\r\nX-Other: 1"}}});
	socket->Emit("lost");
	std::string answer;
	socket->On("connect").Add([&](const Json&) {
		socket->Emit("join", {Json::Object({{"team_id", 12}}).ToText()});
		socket->Emit("say", {Json::Object({{"text", "🍔\n"}}), Json::List({1, 2.5, nullptr})});
		socket->Emit("ask", {}, [&](const Json& arguments) { answer = arguments.ToText(); });
		socket->Emit("large", {large});
	});
	Guest::heard.clear();
	auto guest = std::make_unique<Guest>();
	Guest other;
	socket->On("word").Add([](const Json&) { throw Error("a listener's own trouble"); });
	socket->On("word").Add(guest.get(), &Guest::OnWord);
	socket->On("end").Add(&other, &Guest::OnAnything);
	EXPECT_TRUE(PollUntil([&] { return Guest::heard.ends_with("something "); }));
	EXPECT_EQ(Guest::heard, "ü in pieces nothing 17 something ");
	guest.reset();
	Guest::heard.clear();
	socket->Emit("more");
	EXPECT_TRUE(PollUntil([&] { return !Guest::heard.empty(); }));
	EXPECT_EQ(Guest::heard, "something ");
	EXPECT_EQ(answer, R"(["yes",3])");
	EXPECT_EQ(notes, std::vector<std::string>{"connect[]"});
}

TEST_F(EventSocketTest, ComesBackAfterADrop) {
	Clock::SetManual(DateTime(2026, 6, 1));
	TestSocketServer server({
		[](TestSocketClient& client) { client.Welcome(); },
		[](TestSocketClient& client) { client.SendBytes("HTTP/1.1 503 Busy\r\n\r\n"); },
		[](TestSocketClient& client) {
			client.Welcome();
			client.Send(R"(42["word"])");
			Listen(client);
		},
	});
	auto socket = Connect(server.Url(), {.reconnectDelay = 2});
	ASSERT_TRUE(PollUntil([&] { return HasNoted("disconnect"); }));
	EXPECT_FALSE(socket->IsConnected());
	Clock::Advance(0.9); // two seconds, a bit more or less
	socket->Open(); // it's at it already
	EventSocket::Poll();
	EXPECT_EQ(notes.size(), 2u);
	Clock::Advance(2.2);
	ASSERT_TRUE(PollUntil([&] { return HasNoted("connect_error"); }));
	Clock::Advance(1.9); // four seconds
	EventSocket::Poll();
	EXPECT_EQ(notes.size(), 5u);
	Clock::Advance(4.2);
	ASSERT_TRUE(PollUntil([&] { return socket->IsConnected(); }));
	EXPECT_EQ(notes, (std::vector<std::string>{"connect[]", R"(disconnect["The server ended the connection"])", "reconnect_attempt[1]",
		"reconnecting[1]", R"(connect_error["503 Busy"])", "reconnect_attempt[2]", "reconnecting[2]", "reconnect[2]", "connect[]"}));
}

TEST_F(EventSocketTest, EndsAConnectionThatMakesNoSense) {
	const std::string texts[] = {"", "x", "0", "0{}", "0[1", R"(0{"pingInterval":0,"pingTimeout":0})", "4", "4x", "42", "42{", "42[]", "42[1]",
		R"(42{"word":1})", R"(42/other,["word"])", R"(42["connect"])", "43", "437[]", "44{", "42" + std::string(100000, '['), "42[\"\xff\"]"};
	std::vector<TestSocketServer::Talk> talks;
	for (const std::string& text : texts) {
		talks.push_back([text](TestSocketClient& client) {
			client.Welcome();
			client.Send(text);
			Listen(client);
		});
	}
	// A mask, which only clients use; a frame larger than all memory; and no WebSocket at all.
	for (const std::string& bytes : {std::string("\x81\x81mask1"), "\x81\x7f" + std::string(8, '\x7f'), std::string("HTTP/1.1 200 OK\r\n\r\n")}) {
		talks.push_back([bytes](TestSocketClient& client) {
			client.Welcome();
			client.SendBytes(bytes);
			Listen(client);
		});
	}
	talks.push_back([](TestSocketClient& client) {
		client.Accept();
		client.Send("40");
		Listen(client);
	});
	talks.push_back([](TestSocketClient& client) { client.SendBytes(std::string(100000, 'x')); });
	TestSocketServer server(talks);
	for (size_t i = 0; i < talks.size(); i++) {
		SCOPED_TRACE(i < std::size(texts) ? texts[i].substr(0, 50) : std::to_string(i));
		LogLines log;
		notes.clear();
		auto socket = Connect(server.Url());
		EXPECT_TRUE(PollUntil([&] { return HasNoted(i < talks.size() - 2 ? "disconnect" : "connect_error"); }));
		EXPECT_EQ(log.Count(server.Url().substr(0, server.Url().find("/socket.io"))), 1u) << log.Text();
		EXPECT_EQ(log.Count(), 1u) << log.Text();
	}
}

TEST_F(EventSocketTest, SendsNoFloods) {
	TestSocketServer server({[](TestSocketClient& client) {
		client.Welcome();
		usleep(300000); // and reads nothing
	}});
	auto socket = Connect(server.Url());
	socket->On("connect").Add([&](const Json&) {
		for (int i = 0; i < 100; i++) {
			socket->Emit("word", {std::string(1000000, 'x')});
		}
	});
	EXPECT_TRUE(PollUntil([&] { return HasNoted("Too much waits"); }));
}

TEST_F(EventSocketTest, TellsWhyItCantConnect) {
	TestSocketServer silent({Listen});
	TestSocketServer closed({[](TestSocketClient& client) { client.SendBytes("HTTP/1.1 401 Unauthorized\r\nContent-Length: 0\r\n\r\n"); }});
	const std::pair<std::string, std::string> cases[] = {
		{"ws://127.0.0.1:1/socket.io/", "Connection refused"},
		{"ws://nobody..invalid/socket.io/", "ost not found"}, // no name server is asked, which might be silent
		{silent.Url(), "doesn't answer"},
		{closed.Url(), "401 Unauthorized"},
		{"", "Not the address"},
		{"file:///etc/passwd", "Not the address"},
		{"ws://", "Not the address"},
		{"ws://127.0.0.1:99999/", "Not the address"},
	};
	for (const auto& [url, reason] : cases) {
		SCOPED_TRACE(url);
		notes.clear();
		auto socket = Connect(url, {.connectTimeout = 0.3});
		EXPECT_TRUE(notes.empty());
		EXPECT_TRUE(PollUntil([&] { return !notes.empty(); }));
		EXPECT_TRUE(HasNoted("connect_error") && HasNoted(reason)) << notes.back();
	}
}

TEST_F(EventSocketTest, TrustsOnlyProperCertificates) {
	TestFolder folder;
	TestSocketServer server({[](TestSocketClient& client) {
		client.Welcome();
		client.Send("42[\"word\",\"" + std::string(100000, 'x') + "\"]");
		Listen(client);
	}}, folder);
	// The same place by another address: not every machine knows the name localhost.
	std::string otherAddress = server.Url().replace(server.Url().find("127.0.0.1"), 9, "0.0.0.0");
	auto socket = Connect(server.Url());
	EXPECT_TRUE(PollUntil([&] { return HasNoted("connect_error") && HasNoted("certificate verify failed"); }));
	setenv("SSL_CERT_DIR", (folder / "").c_str(), 1);
	socket = Connect(otherAddress);
	notes.clear();
	EXPECT_TRUE(PollUntil([&] { return HasNoted("connect_error") && HasNoted("certificate verify failed"); }));
	socket = Connect(server.Url());
	size_t size = 0;
	socket->On("word").Add([&](const Json& arguments) { size = arguments[0].Text().size(); });
	EXPECT_TRUE(PollUntil([&] { return size == 100000; }));
	unsetenv("SSL_CERT_DIR");
}

TEST_F(EventSocketTest, NoticesASilentServer) {
	std::atomic<int> pings = 0;
	TestSocketServer server({[&](TestSocketClient& client) {
		client.Welcome(50, 300);
		for (; pings < 10; pings++) {
			EXPECT_EQ(client.Receive(), "2");
			client.Send("3");
		}
		Listen(client);
	}});
	auto socket = Connect(server.Url());
	EXPECT_TRUE(PollUntil([&] { return HasNoted("fell silent"); }));
	EXPECT_EQ(pings, 10);
}

TEST_F(EventSocketTest, StaysAwayWhenTheServerSaysSo) {
	Clock::SetManual(DateTime(2026, 6, 1));
	TestSocketServer server({
		[](TestSocketClient& client) {
			client.Accept();
			client.Send(R"(0{"pingInterval":25000,"pingTimeout":5000})");
			client.Send(R"(44"Not authorized")");
			Listen(client);
		},
		[](TestSocketClient& client) {
			client.Welcome();
			client.Send("41");
			Listen(client);
		},
	});
	auto socket = Connect(server.Url());
	for (const char* note : {R"(error["Not authorized"])", R"(disconnect["The server ended the connection"])"}) {
		EXPECT_TRUE(PollUntil([&] { return HasNoted(note); }));
		Clock::Advance(60);
		EventSocket::Poll();
		EXPECT_TRUE(HasNoted(note)) << notes.back();
		socket->Open();
	}
	EXPECT_TRUE(PollUntil([&] { return server.CountClients() == 3; }));
}

TEST_F(EventSocketTest, SaysTheLastWordsBeforeItCloses) {
	std::atomic<int> count = 0;
	TestSocketServer server({[&](TestSocketClient& client) {
		client.Welcome();
		EXPECT_EQ(client.Receive(), R"(42["leave"])");
		EXPECT_EQ(client.Receive(), "41");
		EXPECT_EQ(client.Receive(), "");
		count++;
	}});
	auto socket = Connect(server.Url());
	auto next = [&](int number) {
		EXPECT_TRUE(PollUntil([&] { return socket->IsConnected(); }));
		socket->Emit("leave");
		if (number == 1) {
			// From within a listener, as a new login does it.
			socket = Connect(server.Url());
		} else if (number == 2) {
			socket->Close();
		} else {
			EventSocket::Stop();
		}
	};
	for (int number : {1, 2, 3}) {
		next(number);
		socket->Open();
		EXPECT_TRUE(PollUntil([&] { return count == number; }));
	}
	EXPECT_EQ(notes, (std::vector<std::string>{"connect[]", "connect[]", "connect[]"}));
}

// The goodbye reads what still arrives, and must be the only one who does.
TEST_F(EventSocketTest, SaysGoodbyeWhileMessagesArriveInPieces) {
	std::atomic<int> count = 0;
	TestSocketServer server({[&](TestSocketClient& client) {
		client.Welcome();
		EXPECT_EQ(client.Receive(), R"(42["talk"])");
		for (int i = 0; i < 100; i++) {
			client.SendInPieces(R"(42["word"])", 10);
			usleep(50);
		}
		EXPECT_EQ(client.Receive(), "41");
		count++;
	}});
	for (int number = 1; number <= 20; number++) {
		auto socket = Connect(server.Url());
		EXPECT_TRUE(PollUntil([&] { return socket->IsConnected(); }));
		socket->Emit("talk");
		int words = 0;
		socket->On("word").Add([&](const Json&) { words++; });
		EXPECT_TRUE(PollUntil([&] { return words >= number; }));
		socket->Close();
		EXPECT_TRUE(PollUntil([&] { return count == number; }));
	}
}

TEST_F(EventSocketTest, IsSilentOnceNobodyHoldsIt) {
	TestSocketServer server({[](TestSocketClient& client) {
		client.Welcome();
		client.SendBytes(std::string("\x81\x0a" "42[\"word\"]" "\x81\x0a" "42[\"word\"]", 24));
		Listen(client);
	}});
	auto socket = Connect(server.Url());
	int count = 0;
	socket->On("word").Add([&](const Json&) {
		count++;
		socket = nullptr;
	});
	EXPECT_TRUE(PollUntil([&] { return !socket; }));
	usleep(20000);
	EventSocket::Poll();
	EXPECT_EQ(count, 1);
}

// In fast runs, connecting takes only a few frames. So does an event with which the server answers.
TEST_F(EventSocketTest, KeepsUpWithFastRuns) {
	TestSocketServer server({[](TestSocketClient& client) {
		usleep(100000);
		client.Welcome();
		EXPECT_EQ(client.Receive(), R"(420["ask"])");
		EXPECT_EQ(client.Receive(), "2");
		usleep(100000);
		client.Send("430[]");
		client.Send("3");
		EXPECT_EQ(client.Receive(), R"(42["say"])");
		EXPECT_EQ(client.Receive(), "2");
		usleep(100000);
		client.Send(R"(42["said"])");
		client.Send("3");
		Listen(client);
	}});
	auto socket = Connect(server.Url());
	bool isAnswered = false;
	socket->On("connect").Add([&](const Json&) { socket->Emit("ask", {}, [&](const Json&) { socket->Emit("say"); }); });
	socket->On("said").Add([&](const Json&) { isAnswered = true; });
	int frames = 0;
	for (; !isAnswered && frames < 100; frames++) {
		EventSocket::Wait();
		EventSocket::Poll();
	}
	EXPECT_LT(frames, 9);
}
