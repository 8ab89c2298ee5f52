#include "engine/storage/Crypto.h"
#include "engine/values/Strings.h"
#include "game/foundation/BuildSettings.h"
#include "server/WebServer.h"
#include "tests/bench/Limit.h"
#include "tests/support/TestFolder.h"

#include <boost/asio/awaitable.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket.hpp>

#include <algorithm>
#include <chrono>
#include <deque>
#include <thread>

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = boost::beast::http;
using Tcp = asio::ip::tcp;
using Clock = std::chrono::steady_clock;
using Task = asio::awaitable<void>;

namespace {
	constexpr int GAMES = 2000;
	constexpr int TEAMS = 400;
	constexpr std::chrono::microseconds ROUND = std::chrono::seconds(5); // in which each game says something and wins a level

	// As far as the server can tell, a game: it listens, and asks.
	struct Game {
		Game(asio::io_context& context, int number) : number(number), talk(context), web(context), timer(context) {}

		int number;
		int player = 0;
		int team = 0;
		std::string token;
		beast::websocket::stream<Tcp::socket> talk;
		Tcp::socket web;
		asio::steady_timer timer;
		Clock::time_point saidAt;
	};

	class Crowd {
	public:
		explicit Crowd(Server::GameServer& server) {
			for (int i = 0; i < GAMES; i++) {
				Join(server, games.emplace_back(context, i));
			}
		}

		// Milliseconds that the slowest answer took.
		double Play(int port, int rounds) {
			address = Tcp::endpoint(asio::ip::address_v4::loopback(), uint16_t(port));
			begin = Clock::now() + std::chrono::seconds(2); // until then all have come
			end = begin + rounds * ROUND;
			for (Game& game : games) {
				asio::co_spawn(context, Listen(game), asio::detached);
			}
			context.run();
			return slowest;
		}

		int answers = 0;

	private:
		// Its account and team, before anybody plays. The first of a team founds it.
		static void Join(Server::GameServer& server, Game& game) {
			auto ask = [&](const std::string& command, const std::string& form) {
				return Json::Parse(server.Answer({"/apix/" + command, game.token, form}).body);
			};
			const Json login = ask("user_login_by_device_id", "grown={}&device_id=phone" + std::to_string(game.number));
			game.token = login["accessToken"].Text();
			game.player = login["data"]["user_id"].Int();
			game.team = 4 + game.number % TEAMS; // after the regulars'
			game.number < TEAMS ? ask("team_create", "team_name=Team+" + std::to_string(game.number)) : ask("team_join", "team_id=" + std::to_string(game.team));
		}

		void Note(Clock::time_point since) {
			slowest = std::max(slowest, std::chrono::duration<double, std::milli>(Clock::now() - since).count());
			answers++;
		}

		static std::string MakeEvent(const Game& game, const char* name) {
			const Json form = Json::Object({{"team_id", game.team}, {"msg", "Who has a heart for me?"}});
			return "42" + Json::List({name, form.ToText()}).ToText();
		}

		// For the team quest.
		static std::string MakePoints(int points) {
			const std::string number = std::to_string(points);
			const std::string scores = R"([{"event_id":20260602,"score":)" + number + R"(,"parts":{")" + number + "\":" + number + "}}]";
			return "score=" + scores + "&hash=" + Strings::ToHex(Crypto::Md5(scores + BuildSettings::Get().score_salt));
		}

		Task Listen(Game& game) {
			co_await game.talk.next_layer().async_connect(address, asio::use_awaitable);
			game.talk.set_option(beast::websocket::stream_base::decorator([&game](beast::websocket::request_type& request) {
				request.set(http::field::authorization, "Bearer " + game.token);
			}));
			co_await game.talk.async_handshake("127.0.0.1", "/socket.io/?EIO=3&transport=websocket", asio::use_awaitable);
			const std::string hello = MakeEvent(game, "team_join_topic");
			co_await game.talk.async_write(asio::buffer(hello), asio::use_awaitable);
			asio::co_spawn(context, Act(game), asio::detached);
			const std::string own = "\"user_id\":" + std::to_string(game.player) + ",";
			beast::flat_buffer buffer;
			while (true) {
				co_await game.talk.async_read(buffer, asio::use_awaitable);
				const std::string text = beast::buffers_to_string(buffer.data());
				buffer.consume(buffer.size());
				if (text.find("team_chat_send_message_result") != std::string::npos && text.find(own) != std::string::npos) {
					Note(game.saidAt);
				}
			}
		}

		Task Ask(Game& game, const char* command, const std::string& form) {
			const auto start = Clock::now();
			http::request<http::string_body> request{http::verb::post, std::string("/apix/") + command, 11, form};
			request.set(http::field::host, "127.0.0.1");
			request.set(http::field::authorization, "Bearer " + game.token);
			request.prepare_payload();
			co_await http::async_write(game.web, request, asio::use_awaitable);
			beast::flat_buffer buffer;
			http::response<http::string_body> response;
			co_await http::async_read(game.web, buffer, response, asio::use_awaitable);
			if (!response.body().starts_with(R"({"status":"0")")) {
				throw std::runtime_error(command + response.body());
			}
			Note(start);
		}

		// All at their own moments of each round.
		Task Act(Game& game) {
			co_await game.web.async_connect(address, asio::use_awaitable);
			const std::string words = MakeEvent(game, "team_chat_send_message");
			const std::string win = "rest_id=1&lvl=1_1_002&is_win=1";
			const std::string quest = "event_id=20260602";
			int round = 0;
			for (auto next = begin + ROUND * game.number / GAMES; next < end; next += ROUND) {
				game.timer.expires_at(next);
				co_await game.timer.async_wait(asio::use_awaitable);
				game.saidAt = Clock::now();
				co_await game.talk.async_write(asio::buffer(words), asio::use_awaitable);
				const std::string stars = std::to_string(++round);
				const std::string score = "rest_id=1&tier=1&level=2&score=" + stars;
				const std::string save = R"(data_sync={"cr_i":{"ch":{"total_stars":)" + stars + R"(}}}&grown={"phone":)" + stars + "}";
				const std::string points = MakePoints(round);
				co_await Ask(game, "user_winlose_game", win);
				co_await Ask(game, "highscore_level_add", score);
				co_await Ask(game, "user_sync_data", save);
				co_await Ask(game, "team_quest_add_multi_v2", points);
				co_await Ask(game, "team_quest_me", quest);
			}
			game.timer.expires_at(end + std::chrono::milliseconds(500));
			co_await game.timer.async_wait(asio::use_awaitable);
			context.stop();
		}

		asio::io_context context{1};
		std::deque<Game> games;
		Tcp::endpoint address;
		Clock::time_point begin, end;
		double slowest = 0;
	};
}

// The slowest answer while 2,000 games play in 400 teams: each says something and wins a level within 5 seconds, more than
// ten times what players do.
static void AnswerFullTeams(benchmark::State& state) {
	Server::WebServer::AllowManyConnections();
	TestFolder folder;
	const auto start = Clock::now();
	auto clock = [start] { return DateTime(2026, 6, 3, 12, 0, 0).AddSeconds(std::chrono::duration<double>(Clock::now() - start).count()); };
	Server::GameServer game({.data = folder, .clock = clock});
	Crowd crowd(game);
	Server::WebServer web(game, 0);
	std::thread thread([&web] { web.Run(); });
	for (auto _ : state) {
		state.SetIterationTime(crowd.Play(web.GetPort(), 2) / 1000);
	}
	if (crowd.answers != 2 * GAMES * 6) {
		state.SkipWithError("answers are missing");
	}
	SetLimit(state, 250);
	web.Stop();
	thread.join();
}
BENCHMARK(AnswerFullTeams)->UseManualTime()->Iterations(1);
