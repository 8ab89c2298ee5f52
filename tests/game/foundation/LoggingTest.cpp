#include "engine/core/Scenes.h"
#include "game/foundation/ExceptionMan.h"
#include "game/foundation/LogMan.h"
#include "game/foundation/Logger.h"

#include <gtest/gtest.h>

using namespace GlobalQuills::ExceptionMan;
using QuillBarrow::LogMan;

namespace Server {
	class Probe {};
}

TEST(LoggingTest, LinesNameTheirSource) {
	std::string line;
	int number = Log::Subscribe([&](const LogMessage& message) { line = Log::KindName(message.kind) + (": " + message.text); });
	Logger* logger = Logger::Instance();
	logger->Debug<Server::Probe>("list.count={0}", 3);
	EXPECT_EQ(line, "Log: [DEBUG] [Probe] list.count=3");
	logger->Warning<Server::Probe>("slow");
	EXPECT_EQ(line, "Warning: [WARNING] [Probe] slow");
	// Answers of a server are no formats.
	logger->Error<Server::Probe>(R"({"status": {"id": 0}})");
	EXPECT_EQ(line, R"(Error: [ERROR] [Probe] {"status": {"id": 0}})");
	logger->Test<Server::Probe>("{0} and {open", 3);
	EXPECT_EQ(line, "Log: [TEST] [Probe] {0} and {open");
	Log::Unsubscribe(number);
}

TEST(LoggingTest, ErrorsLookAlike) {
	EXPECT_STREQ(GetException().what(), "[test]\n\n(Empty log)");
	EXPECT_STREQ(GetException("text", nullptr, 5).what(), "[test]\n\ntext | null | 5");
	EXPECT_STREQ(GetException_DeseriError("{secret}", "a.json", "line 1").what(), "[test]\n\nDeseri fail: line 1 |  | a.json");
	EXPECT_STREQ(GetException_File("a.json", "gone", 2).what(), "[test]\n\ngone | 2\nPath: a.json");
	EXPECT_STREQ(GetException_Bundle("a.zip", "icon").what(), "[test]\n\n(Empty log) | \nPath: a.zip | \nNeeded asset: icon");
}

TEST(LoggingTest, AFaultyListenerHarmsNobody) {
	int lines = 0;
	int faulty = Log::Subscribe([](const LogMessage&) { throw Error("full"); });
	int other = Log::Subscribe([&](const LogMessage&) { lines++; });
	EXPECT_NO_THROW(Log::Info("hello"));
	EXPECT_EQ(lines, 1);
	Log::Unsubscribe(faulty);
	Log::Unsubscribe(other);
}

TEST(LoggingTest, CollectsErrorsOfALevel) {
	static bool isPlaying;
	isPlaying = false;
	auto before = std::exchange(LogMan::isInGameplay, [] { return isPlaying; });
	LogMan* man = Node::Create("log")->Add<LogMan>();
	man->SetIsActive(true);
	man->SetIsActive(true);
	Log::Error("on the map");
	EXPECT_EQ(man->Text(), "");

	isPlaying = true;
	Log::Warning("a warning");
	Log::Error("atlasRequested wasn't listened to");
	EXPECT_EQ(man->Text(), "");
	man->StateContentCmd = [] { return "(state)"; };
	Log::Error("burnt {0}");
	Log::Error("again");
	EXPECT_TRUE(man->Text().starts_with("[Error](state) #1 "));
	EXPECT_NE(man->Text().find("(GP)\nburnt {0}\n"), std::string::npos);
	EXPECT_NE(man->Text().find("#2 "), std::string::npos);
	EXPECT_NE(man->Text().find("\tat LoggingTest_"), std::string::npos) << "where it came from:\n" << man->Text();
	EXPECT_EQ(man->Text().find("#3 "), std::string::npos);

	Scenes::Clear();
	LogMan::isInGameplay = before;
	Log::Error("nobody collects this");
}
