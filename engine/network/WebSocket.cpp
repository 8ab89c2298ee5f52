/*
 * Runs WebSocket connections on one shared io_context, whose handlers run only inside Step and
 * Finish, so nothing here needs a lock. Start spawns Run, which resolves, connects, shakes hands
 * and then reads texts into arrived, from where Take fetches them. Send queues texts in waiting,
 * and Write sends them singly, each finished write starting the next. The destructor calls Leave,
 * after which the pending handlers hold the connection by shared pointers until it is closed.
 */
#include "engine/network/WebSocket.h"

#include "engine/core/Log.h"

#include <curl/curl.h>

#include <boost/asio/as_tuple.hpp>
#include <boost/asio/awaitable.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/connect.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>

#include <chrono>
#include <deque>
#include <type_traits>

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace websocket = boost::beast::websocket;
using boost::system::error_code;

// The connection itself, which outlives its WebSocket until the goodbye is said. ConnectionOver does the work. A plain
// Connection stands for one to a wrong address: it is over from the start.
struct WebSocket::Connection : std::enable_shared_from_this<Connection> {
	virtual ~Connection() = default;
	virtual void Start() {}
	virtual void Write() {}
	virtual void Leave() {}

	std::deque<std::string> arrived;
	std::deque<std::string> waiting; // to be sent
	// Bytes of the texts in waiting, including the one being written, which stays at the front
	// until its write is done.
	size_t waitingSize = 0;
	bool isOver = false;
	std::string reason;
};

namespace {
	using Tcp = asio::ip::tcp;
	using Plain = Tcp::socket;
	using Secure = asio::ssl::stream<Tcp::socket>;

	constexpr size_t LARGEST_TEXT = 4 << 20;
	constexpr size_t MOST_WAITING = 4 << 20; // bytes
	constexpr auto LONGEST_STEP = std::chrono::milliseconds(2);
	constexpr auto LONGEST_GOODBYE = std::chrono::seconds(1);
	constexpr auto LAST_MOMENT = std::chrono::milliseconds(300);

	// Never destroyed: a name may still be looked up when the game ends, and that can't be hurried.
	asio::io_context* context = nullptr;
	asio::io_context& Context() {
		// The first connection creates it. Until then Step and Finish have nothing to do and
		// return.
		if (!context) {
			context = new asio::io_context(1);
		}
		return *context;
	}

	struct Address {
		bool isSecure = false;
		std::string host;
		std::string port;
		std::string target; // "/path?query"

		// The Host header leaves out the scheme's usual port: a secure address gives "host" for
		// port 443, but "host:8443" for 8443.
		std::string Server() const { return port == (isSecure ? "443" : "80") ? host : host + ":" + port; }
	};

	std::string Part(CURLU* url, CURLUPart part) {
		char* text = nullptr;
		// The flag fills in the scheme's usual port when the address names none. A missing part
		// leaves text null and comes back empty.
		curl_url_get(url, part, &text, CURLU_DEFAULT_PORT);
		std::string copy = text ? text : "";
		curl_free(text);
		return copy;
	}

	Address ReadAddress(std::string text) {
		if (text.starts_with("ws://") || text.starts_with("wss://")) {
			text.replace(0, 2, "http");
		}
		std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), curl_url_cleanup);
		CURLUcode problem = curl_url_set(url.get(), CURLUPART_URL, text.c_str(), CURLU_URLENCODE);
		Address address{text.starts_with("https://"), Part(url.get(), CURLUPART_HOST), Part(url.get(), CURLUPART_PORT), Part(url.get(), CURLUPART_PATH)};
		if (problem != CURLUE_OK || (!address.isSecure && !text.starts_with("http://"))) {
			throw Error("Not the address of a socket");
		}
		std::string query = Part(url.get(), CURLUPART_QUERY);
		address.target += query.empty() ? "" : "?" + query;
		return address;
	}

	std::string FirstLine(const std::string& text) {
		return text.substr(0, text.find_first_of("\r\n")); // a line break would begin another header
	}

	// A connection over a Plain or a Secure stream.
	template <class Stream>
	class ConnectionOver : public WebSocket::Connection {
	public:
		ConnectionOver(Address address, const HttpOptions::Pairs& headers) : address(std::move(address)), stream(MakeStream()) {
			// A longer message makes the read fail, which ends the connection. Without
			// fragmenting, each text goes out as one frame.
			stream.read_message_max(LARGEST_TEXT);
			stream.auto_fragment(false);
			// The headers are copied, since the decorator runs at the handshake, long after the
			// constructor has returned. Of two pairs with the same name the later one wins,
			// because set replaces.
			stream.set_option(websocket::stream_base::decorator([headers](websocket::request_type& request) {
				for (const auto& [name, value] : headers) {
					request.set(FirstLine(name), FirstLine(value));
				}
			}));
		}

		void Start() override {
			// Run uses the bare this, so the handler holds the shared pointer until Run has ended.
			// That pointer doesn't exist yet in the constructor, which is why Start is a separate
			// call.
			asio::co_spawn(Context(), Run(), [self = shared_from_this()](std::exception_ptr) {});
		}

		// Sends one text after the other, then the goodbye.
		void Write() override {
			if (!isOpen || isWriting || isOver) {
				return;
			}
			// Beast allows one write at a time. The goodbye counts as one too and never resets the
			// flag, so nothing is sent after it.
			isWriting = !waiting.empty() || isLeaving;
			if (!waiting.empty()) {
				// The buffer only points at the front text, so that must stay in the queue until
				// the handler runs. Adding texts at the back of a deque doesn't move it.
				stream.async_write(asio::buffer(waiting.front()), [this, self = shared_from_this()](error_code problem, size_t) {
					isWriting = false;
					waitingSize -= waiting.front().size();
					waiting.pop_front();
					if (!problem) { // else reading fails, too, and ends the connection
						Write();
					}
				});
			} else if (isLeaving) {
				stream.async_close(websocket::close_code::normal, [this, self = shared_from_this()](error_code) {
					patience.cancel();
					Break();
				});
			}
		}

		void Leave() override {
			isLeaving = true;
			// Before the handshake is done there is nobody to say goodbye to. Closing the socket
			// makes a pending step fail, and so ends Run.
			if (!isOpen || isOver) {
				Break();
				return;
			}
			// This one second covers the waiting texts and the goodbye together; then the socket
			// is closed, whatever is left. The handler ignores its error because a cancelled timer
			// may close the socket as well.
			patience.expires_after(LONGEST_GOODBYE);
			patience.async_wait([this, self = shared_from_this()](error_code) { Break(); });
			Write();
		}

	private:
		using Talk = websocket::stream<Stream, false>; // false: nothing is packed, which would take long to compile

		Talk MakeStream() {
			if constexpr (std::is_same_v<Stream, Secure>) {
				// From the system's folder only the certificate that is needed is read. Its one file of all takes too long for a frame.
				SSL_CTX_set_default_verify_dir(certificates.native_handle());
				return Talk(Context(), certificates);
			} else {
				return Talk(Context());
			}
		}

		asio::awaitable<void> Run() {
			try {
				co_await Connect();
				isOpen = true;
				// Texts that were sent while connecting have only been queued, and start on their
				// way here.
				Write();
				while (!isLeaving) {
					co_await Read();
				}
				co_return; // the goodbye is still to be said
			} catch (const boost::system::system_error& problem) {
				reason = Explain(problem.code());
			} catch (const std::exception& problem) {
				reason = problem.what();
			}
			// Reached only through a failure. Texts in arrived stay there to be taken.
			isOver = true;
			patience.cancel();
			Break();
		}

		asio::awaitable<void> Connect() {
			auto places = co_await resolver.async_resolve(address.host, address.port, asio::use_awaitable);
			// Leave may have come during the lookup, when there was no open socket whose closing
			// could stop Run.
			if (isLeaving) {
				throw Error("Cancelled");
			}
			Tcp::socket& socket = beast::get_lowest_layer(stream);
			co_await asio::async_connect(socket, places, asio::use_awaitable);
			socket.set_option(Tcp::no_delay(true));
			if constexpr (std::is_same_v<Stream, Secure>) {
				Secure& secure = stream.next_layer();
				// All of this must be set before the handshake. Checking the peer alone would
				// accept a valid certificate of another host, so the callback compares the name.
				// The server also gets the name, to choose the right certificate if it serves
				// several hosts.
				secure.set_verify_mode(asio::ssl::verify_peer);
				secure.set_verify_callback(asio::ssl::host_name_verification(address.host));
				SSL_set_tlsext_host_name(secure.native_handle(), address.host.c_str());
				co_await secure.async_handshake(asio::ssl::stream_base::client, asio::use_awaitable);
			}
			websocket::response_type response;
			// As a tuple the error is returned, not thrown, so the response can still be read: a
			// declined upgrade gives a reason such as "403 Forbidden".
			auto [problem] = co_await stream.async_handshake(response, address.Server(), address.target, asio::as_tuple(asio::use_awaitable));
			if (problem == websocket::error::upgrade_declined) {
				throw Error(std::to_string(response.result_int()) + " " + std::string(response.reason()));
			}
			if (problem) {
				throw boost::system::system_error(problem);
			}
		}

		asio::awaitable<void> Read() {
			beast::flat_buffer buffer;
			do {
				// One message may come in several pieces, which the buffer collects. The 0 leaves
				// their size to Beast.
				co_await stream.async_read_some(buffer, 0, asio::use_awaitable);
				if (isLeaving) {
					co_return; // async_close reads by itself, and only one may read at a time
				}
			} while (!stream.is_message_done());
			if (stream.got_text()) { // the game speaks only in texts
				arrived.emplace_back(static_cast<const char*>(buffer.data().data()), buffer.size());
			}
		}

		std::string Explain(error_code problem) const {
			// Beast's reason is set once the server's close frame has arrived; the two errors
			// stand for an end without one.
			if (stream.reason() || problem == asio::error::eof || problem == asio::ssl::error::stream_truncated) {
				return "The server ended the connection";
			}
			// When the server has sent no WebSocket's answer and closed at once, Beast may only say "not connected".
			error_code http = beast::http::error::bad_version;
			// The category covers all of Beast's HTTP parsing errors at once; bad_version serves
			// only to get at it.
			bool isNoSocket = problem == asio::error::not_connected || problem.category() == http.category();
			return isNoSocket ? "The server sent something that is no WebSocket" : problem.message();
		}

		void Break() {
			error_code ignored;
			// Closing also cancels what is pending on the socket, so those handlers still run,
			// with an error, and let go of the connection.
			beast::get_lowest_layer(stream).close(ignored);
		}

		const Address address;
		// Must stand before stream, since members are initialized in this order and MakeStream
		// already uses it.
		asio::ssl::context certificates{asio::ssl::context::tls_client};
		Talk stream;
		Tcp::resolver resolver{Context()};
		asio::steady_timer patience{Context()};
		bool isOpen = false;
		bool isWriting = false;
		bool isLeaving = false;
	};

	std::shared_ptr<WebSocket::Connection> MakeConnection(const std::string& url, const HttpOptions::Pairs& headers) {
		// A wrong address doesn't throw out of the WebSocket's constructor; it shows through
		// IsOver and Reason.
		try {
			Address address = ReadAddress(url);
			if (address.isSecure) {
				return std::make_shared<ConnectionOver<Secure>>(address, headers);
			}
			return std::make_shared<ConnectionOver<Plain>>(address, headers);
		} catch (const std::exception& problem) {
			auto none = std::make_shared<WebSocket::Connection>();
			none->isOver = true;
			none->reason = problem.what();
			return none;
		}
	}
}

WebSocket::WebSocket(const std::string& url, const HttpOptions::Pairs& headers) : connection(MakeConnection(url, headers)) {
	connection->Start();
}

WebSocket::~WebSocket() {
	connection->Leave();
}

void WebSocket::Send(std::string text) {
	// A text that would exceed the limit is dropped: with 10 bytes left, one of 10 is taken and
	// one of 11 ends the connection. Write then starts nothing more, and Leave closes the socket
	// without a goodbye.
	if (connection->waitingSize + text.size() > MOST_WAITING) {
		connection->isOver = true;
		connection->reason = "Too much waits to be sent";
		return;
	}
	connection->waitingSize += text.size();
	connection->waiting.push_back(std::move(text));
	connection->Write();
}

std::optional<std::string> WebSocket::Take() {
	if (connection->arrived.empty()) {
		return std::nullopt;
	}
	std::string text = std::move(connection->arrived.front());
	connection->arrived.pop_front();
	return text;
}

bool WebSocket::IsOver() const {
	return connection->isOver;
}

const std::string& WebSocket::Reason() const {
	return connection->reason;
}

bool WebSocket::HasNews() const {
	return connection->isOver || !connection->arrived.empty();
}

void WebSocket::Step(double seconds) {
	if (!context) {
		return;
	}
	// A context that has run out of work stays stopped, and without this would run no handlers
	// later.
	context->restart();
	if (seconds > 0) {
		// Returns after the first handler or when the time is up; the loop below takes whatever
		// else is ready.
		context->run_one_for(std::chrono::duration_cast<std::chrono::microseconds>(std::chrono::duration<double>(seconds)));
	}
	// Takes no more than this time from the frame, however much arrives.
	auto end = std::chrono::steady_clock::now() + LONGEST_STEP;
	// The clock is read between handlers, so a single one isn't interrupted.
	while (context->poll_one() > 0 && std::chrono::steady_clock::now() < end) {
	}
}

void WebSocket::Finish() {
	if (context) {
		context->restart();
		// Returns early once no work is left. A connection that is still open keeps a read
		// pending, and so uses up the full time.
		context->run_for(LAST_MOMENT);
	}
}
