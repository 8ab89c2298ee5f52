#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <type_traits>
#include <vector>

// What a client asked for.
struct TestRequest {
	std::string method; // "GET"
	std::string path; // "/list?page=2"
	std::string body;
	std::map<std::string, std::string> headers; // by name in small letters
};

// An answer, and how it goes wrong.
struct TestReply {
	int status = 200;
	std::string body;
	std::vector<std::string> headers; // "Location: /other"
	std::string version; // sent as ETag; parts of the body can then be asked for

	double delay = 0; // seconds before the answer
	double pause = 0; // seconds before each tenth of the body
	int64_t cutAfter = -1; // bytes of the body after which the connection breaks
	int64_t length = -1; // stated instead of the true one

	// What a tired server, or the login of a hotel's network, sends in place of a file.
	static TestReply Page(int status) {
		return {.status = status, .body = "<html><body>Please come back later.</body></html>", .headers = {"Content-Type: text/html; charset=utf-8"}};
	}
	static TestReply Redirect(const std::string& address) { return {.status = 302, .headers = {"Location: " + address}}; }
};

// Opens a free port on the loopback address, for servers. Returns the socket that takes clients.
int ListenLocally(int& port);

// A small web server on the loopback address that can be told to fail:
//
//	TestServer server;
//	server.On("/table.json", {.body = "{}", .delay = 0.5});
//	auto request = Http::Get(server.Url("/table.json"));
//
// It answers one client after the other; unknown paths with 404.
class TestServer {
public:
	using Answer = std::function<TestReply(const TestRequest&)>;

	TestServer();
	~TestServer();

	void On(const std::string& path, TestReply reply);
	template <class Function>
		requires std::is_invocable_r_v<TestReply, Function, const TestRequest&>
	void On(const std::string& path, Function answer) { Add(path, answer); }
	std::string Url(const std::string& path) const;
	// All that were asked so far.
	std::vector<TestRequest> Requests() const;

private:
	void Add(const std::string& path, Answer answer);
	void Run();
	void Serve(int client);
	bool Receive(int client, TestRequest& request);
	TestReply Find(const TestRequest& request);
	void Send(int client, const TestRequest& request, TestReply reply);
	bool SendAll(int client, std::string_view bytes);
	void Sleep(int client, double seconds);

	int listener = -1;
	int port = 0;
	std::atomic<bool> isStopping = false;
	mutable std::mutex lock; // for the two below
	std::map<std::string, Answer> answers;
	std::vector<TestRequest> requests;
	std::thread thread;
};
