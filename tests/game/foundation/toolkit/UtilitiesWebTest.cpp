#include "game/foundation/toolkit/Utilities.Web.h"

#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "engine/drawing/Texture.h"
#include "engine/network/Http.h"
#include "engine/sound/AudioClip.h"
#include "engine/storage/Files.h"
#include "game/foundation/MonoManager.h"
#include "tests/support/TestFolder.h"
#include "tests/support/TestServer.h"

#include <gtest/gtest.h>

#include <unistd.h>

namespace Utilities = QuillBarrow::Utilities;

class UtilitiesWebTest : public testing::Test {
protected:
	void SetUp() override {
		Files::SetData(folder / "data");
		owner = Node::Create("owner")->Add<QuillBarrow::MonoManager>();
	}
	void TearDown() override {
		Scenes::Clear();
		Http::Stop();
		Files::SetData("");
	}
	void Run(Routine routine) {
		RoutineHandle run = owner->StartRoutine(std::move(routine));
		for (int i = 0; i < 20000 && run.IsRunning(); i++) {
			Http::Poll();
			Loop::Step(1 / 60.0);
			usleep(200);
		}
		EXPECT_FALSE(run.IsRunning());
	}
	std::string Fetch(const std::string& url) {
		std::string result = "no answer";
		Run(Utilities::DownloadFile_CRT(url, [&](std::shared_ptr<HttpRequest> request) { result = request->body; }, [&](std::string error) { result = "failed: " + error; }));
		return result;
	}

	TestFolder folder;
	TestServer server;
	Component* owner = nullptr;
};

TEST_F(UtilitiesWebTest, FetchesFiles) {
	server.On("/a", {.body = "soup"});
	EXPECT_EQ(Fetch(server.Url("/a")), "soup");
	EXPECT_EQ(Fetch(server.Url("/none")), "failed: 404 Refused");
	Run(Utilities::DownloadFile_CRT(server.Url("/a"), {}, {}));

	Files::Write(folder / "data/mine", "menu");
	Files::Write(folder / "other", "secret");
	EXPECT_EQ(Fetch(Utilities::FilepathToURL(folder / "data/mine")), "menu");
	for (const std::string& path : {folder / "other", folder / "data/../other", std::string("/etc/passwd")}) {
		EXPECT_TRUE(Fetch(Utilities::FilepathToURL(path)).starts_with("failed")) << path;
	}
}

TEST_F(UtilitiesWebTest, FetchesPicturesAndSounds) {
	Texture* texture = Texture::Make({3, 2, std::vector<Color32>(6)}, "picture");
	server.On("/picture", {.body = texture->EncodePng()});
	server.On("/page", TestReply::Page(200));
	delete texture;
	int width = -1;
	auto take = [&](Texture* picture) {
		width = picture ? picture->GetWidth() : 0;
		delete picture;
	};
	Run(Utilities::DownloadTextureCoroutine(server.Url("/picture"), take));
	EXPECT_EQ(width, 3);
	for (const char* path : {"/page", "/none"}) {
		width = -1;
		Run(Utilities::DownloadTextureCoroutine(server.Url(path), take));
		EXPECT_EQ(width, 0) << path;
		AudioClip* clip = reinterpret_cast<AudioClip*>(this);
		Run(Utilities::DownloadAudioClip_CRT(server.Url(path), [&](AudioClip* sound) { clip = sound; }));
		EXPECT_EQ(clip, nullptr) << path;
	}
}

TEST_F(UtilitiesWebTest, KnowsWhatIsMissing) {
	for (const char* text : {"It does not exist", "404 Refused", "Page Not Found"}) {
		std::runtime_error error(text);
		EXPECT_TRUE(Utilities::IsDownloadFailFailBecauseOf404(&error)) << text;
	}
	Error late("Operation timed out");
	EXPECT_FALSE(Utilities::IsDownloadFailFailBecauseOf404(&late));
	EXPECT_FALSE(Utilities::IsDownloadFailFailBecauseOf404(nullptr));
}
