#include "server/WebServer.h"

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket.hpp>

#include <chrono>
#include <deque>
#include <future>
#include <optional>

using namespace Server;
namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = boost::beast::http;
namespace websocket = boost::beast::websocket;
using Tcp = asio::ip::tcp;
using boost::system::error_code;

namespace {
	constexpr size_t LARGEST_REQUEST = 16 << 20;
	constexpr size_t LARGEST_EVENT = 64 << 10;
	constexpr size_t MOST_WAITING = 4 << 20; // bytes of events for a game that doesn't take them
	constexpr auto PATIENCE = std::chrono::seconds(60);

	using Request = http::request<http::string_body>;

	std::string GetToken(const Request& request) {
		constexpr std::string_view BEARER = "Bearer ";
		std::string value(request[http::field::authorization]);
		return value.starts_with(BEARER) ? value.substr(BEARER.size()) : "";
	}

	std::string GetPath(const Request& request) {
		std::string target(request.target());
		return target.substr(0, target.find('?'));
	}

	// One game that listens. Lives as long as it reads or writes.
	class Listener : public LiveConnection, public std::enable_shared_from_this<Listener> {
	public:
		Listener(Tcp::socket socket, GameServer& game) : game(game), stream(std::move(socket)) {}
		~Listener() override { game.Leave(*this); }

		void Accept(Request newRequest) {
			request = std::move(newRequest);
			stream.set_option(websocket::stream_base::timeout{PATIENCE, PATIENCE, false});
			stream.read_message_max(LARGEST_EVENT);
			stream.async_accept(request, [this, self = shared_from_this()](error_code problem) {
				if (!problem) {
					game.Welcome(*this, GetToken(request));
					Read();
				}
			});
		}

		void Send(std::string text) override {
			waitingSize += text.size();
			waiting.push_back(std::move(text));
			if (waitingSize > MOST_WAITING) {
				Close();
			} else if (waiting.size() == 1) {
				Write();
			}
		}

		void Close() override {
			error_code ignored;
			beast::get_lowest_layer(stream).close(ignored);
		}

	private:
		void Read() {
			stream.async_read(buffer, [this, self = shared_from_this()](error_code problem, size_t) {
				if (problem) {
					game.Leave(*this);
					return;
				}
				std::string text = beast::buffers_to_string(buffer.data());
				buffer.consume(buffer.size());
				game.Hear(*this, text);
				Read();
			});
		}

		void Write() {
			stream.async_write(asio::buffer(waiting.front()), [this, self = shared_from_this()](error_code problem, size_t) {
				if (problem) { // reading fails, too, and ends it
					return;
				}
				waitingSize -= waiting.front().size();
				waiting.pop_front();
				if (!waiting.empty()) {
					Write();
				}
			});
		}

		GameServer& game;
		websocket::stream<Tcp::socket, false> stream; // false: nothing is packed
		Request request;
		beast::flat_buffer buffer;
		std::deque<std::string> waiting;
		size_t waitingSize = 0;
	};

	// One connection for requests, which may bring many. Lives as long as it reads, waits or writes.
	class Visit : public std::enable_shared_from_this<Visit> {
	public:
		Visit(Tcp::socket socket, GameServer& game, WebServer& web) : game(game), web(web), stream(std::move(socket)), timer(stream.get_executor()) {}

		void Read() {
			parser.emplace();
			parser->body_limit(LARGEST_REQUEST);
			stream.expires_after(PATIENCE);
			http::async_read(stream, buffer, *parser, [this, self = shared_from_this()](error_code problem, size_t) {
				if (!problem) {
					Take(parser->release());
				}
			});
		}

	private:
		void Take(Request request) {
			if (websocket::is_upgrade(request)) {
				std::make_shared<Listener>(stream.release_socket(), game)->Accept(std::move(request));
				return;
			}
			WebAnswer answer = web.answer({GetPath(request), GetToken(request), std::move(request.body())});
			response = {};
			response.version(request.version());
			response.result(unsigned(answer.status));
			response.keep_alive(request.keep_alive());
			response.set(http::field::content_type, answer.type);
			if (answer.isPacked) {
				response.set(http::field::content_encoding, "gzip");
			}
			response.body() = std::move(answer.body);
			response.prepare_payload();
			if (answer.isLost) {
				stream.close();
			} else if (answer.delay > 0) {
				timer.expires_after(std::chrono::microseconds(int64_t(answer.delay * 1e6)));
				timer.async_wait([this, self = shared_from_this()](error_code) { Write(); });
			} else {
				Write();
			}
		}

		void Write() {
			stream.expires_after(PATIENCE);
			http::async_write(stream, response, [this, self = shared_from_this()](error_code problem, size_t) {
				if (!problem && response.keep_alive()) {
					Read();
				} else if (!problem) {
					stream.socket().shutdown(Tcp::socket::shutdown_send, problem);
				}
			});
		}

		GameServer& game;
		WebServer& web;
		beast::tcp_stream stream;
		asio::steady_timer timer;
		beast::flat_buffer buffer;
		std::optional<http::request_parser<http::string_body>> parser;
		http::response<http::string_body> response;
	};
}

struct WebServer::Network {
	asio::io_context context{1};
	Tcp::acceptor acceptor;

	explicit Network(int port) : acceptor(context, Tcp::endpoint(asio::ip::address_v4::loopback(), uint16_t(port))) {}

	void Accept(GameServer& game, WebServer& web) {
		acceptor.async_accept([this, &game, &web](error_code problem, Tcp::socket socket) {
			if (!problem) {
				socket.set_option(Tcp::no_delay(true), problem);
				std::make_shared<Visit>(std::move(socket), game, web)->Read();
			}
			Accept(game, web);
		});
	}
};

WebServer::WebServer(GameServer& game, int port)
	: answer([&game](const WebRequest& request) { return game.Answer(request); }), network(std::make_unique<Network>(port)) {
	game.address = "http://127.0.0.1:" + std::to_string(GetPort());
	network->Accept(game, *this);
}

WebServer::~WebServer() = default;

int WebServer::GetPort() const {
	return network->acceptor.local_endpoint().port();
}

void WebServer::Run() {
	network->context.run();
}

void WebServer::Stop() {
	network->context.stop();
}

void WebServer::Do(const std::function<void()>& function) {
	auto task = std::make_shared<std::packaged_task<void()>>(function);
	std::future<void> done = task->get_future();
	asio::post(network->context, [task] { (*task)(); });
	done.get();
}
