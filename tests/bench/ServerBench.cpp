#include "engine/network/Http.h"
#include "server/WebServer.h"
#include "tests/bench/Limit.h"
#include "tests/support/TestFolder.h"

#include <cstdlib>
#include <thread>

// A push of changed progress, from the game's request to its answer, with as much kept as a player has after some weeks. One
// comes after the other, so at most one core is at work.
static void AnswerRequests(benchmark::State& state) {
	TestFolder folder;
	Server::GameServer game({.data = folder});
	Server::WebServer web(game, 0);
	std::thread thread([&web] { web.Run(); });
	const std::string address = "http://127.0.0.1:" + std::to_string(web.GetPort()) + "/apix/";
	std::string token;
	auto ask = [&](const std::string& command, HttpOptions::Pairs form) {
		form.emplace_back("device_id", "phone");
		auto request = Http::Post(address + command, {.headers = {{"Authorization", "Bearer " + token}}, .form = form});
		while (!request->IsDone()) {
			Http::Wait();
			Http::Poll();
		}
		return Json::Parse(request->body);
	};
	token = ask("user_login_by_device_id", {{"grown", "{}"}})["accessToken"].Text();

	Json document = Json::Object();
	for (int level = 0; level < 500; level++) {
		document.Set("level_" + std::to_string(level), level);
	}
	Json whole = Json::Object();
	for (int store = 0; store < 100; store++) {
		whole.Set("store_" + std::to_string(store), Json::Object({{"ch", document.ToText()}}));
	}
	int round = 0;
	std::string lastTime;
	auto push = [&](const Json& parts) {
		const Json answer = ask("user_sync_data", {{"data_sync", parts.ToText()}, {"grown", Json::Object({{"phone", ++round}}).ToText()}, {"last_time_sync", lastTime}});
		lastTime = answer["data"]["last_time_sync"].Text();
		return answer;
	};
	push(whole);
	// Only the server's own work counts, not the way to it and back.
	clockid_t clock;
	pthread_getcpuclockid(thread.native_handle(), &clock);
	auto work = [clock] {
		timespec time;
		clock_gettime(clock, &time);
		return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
	};
	for (auto _ : state) {
		const double start = work();
		std::string change = R"({"ch":{"level_7":)" + std::to_string(round) + "}}";
		const Json answer = push(Json::Object({{"store_1", change}, {"store_2", change}}));
		if (answer["status"].Text() != "0") {
			state.SkipWithError("the server refuses");
			break;
		}
		state.SetIterationTime(work() - start);
	}
	SetLimit(state, 3);
	Http::Stop();
	web.Stop();
	thread.join();
}
BENCHMARK(AnswerRequests)->UseManualTime()->MinTime(1);
