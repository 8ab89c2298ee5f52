#pragma once

#include <atomic>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

struct ssl_st;
struct ssl_ctx_st;

// One client of a TestSocketServer, as the server sees it.
class TestSocketClient {
public:
	std::string path; // "/socket.io/?EIO=3"
	std::map<std::string, std::string> headers; // by name in small letters

	// Becomes a WebSocket.
	void Accept();
	// The same, and lets the client in. Times are in milliseconds.
	void Welcome(int pingInterval = 25000, int pingTimeout = 5000);
	void Send(std::string_view text);
	// One text in so many frames.
	void SendInPieces(std::string_view text, size_t count);
	void SendBytes(std::string_view bytes);
	// The next text. Answers nothing by itself. Empty once the client is gone.
	std::string Receive();

private:
	friend class TestSocketServer;
	TestSocketClient(int handle, ssl_st* secure, const std::atomic<bool>& isStopping) : handle(handle), secure(secure), isStopping(isStopping) {}
	bool ReadRequest();
	void SendFrame(int kind, std::string_view text);
	std::string ReadBytes(size_t count);

	int handle;
	ssl_st* secure;
	const std::atomic<bool>& isStopping;
};

// A small Socket.IO server on the loopback address. What it says to its clients is told by functions, the first for the
// first client, the last for all that follow. A connection ends with its function.
//
//	TestSocketServer server({[](TestSocketClient& client) {
//		client.Welcome();
//		EXPECT_EQ(client.Receive(), R"(42["hello"])");
//	}});
//	auto socket = EventSocket::Connect(server.Url());
class TestSocketServer {
public:
	using Talk = std::function<void(TestSocketClient&)>;

	// With a folder it speaks TLS. Who takes the folder for SSL_CERT_DIR trusts it.
	explicit TestSocketServer(std::vector<Talk> talks, const std::string& folder = {});
	~TestSocketServer();

	std::string Url() const;
	int CountClients() const { return count; }

private:
	void MakeCertificate(const std::string& folder);
	void Run();
	void Serve(int handle, const Talk& talk);

	const std::vector<Talk> talks;
	ssl_ctx_st* certificate = nullptr;
	int listener = -1;
	int port = 0;
	std::atomic<int> count = 0;
	std::atomic<bool> isStopping = false;
	std::thread thread;
};
