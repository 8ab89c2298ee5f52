#include "tests/support/TestServer.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <stdexcept>

int ListenLocally(int& port) {
	int listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
	sockaddr_in address{};
	address.sin_family = AF_INET;
	address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
	socklen_t size = sizeof(address);
	auto* generic = reinterpret_cast<sockaddr*>(&address);
	if (bind(listener, generic, size) != 0 || listen(listener, 64) != 0 || getsockname(listener, generic, &size) != 0) {
		throw std::runtime_error("No port for the test server");
	}
	port = ntohs(address.sin_port);
	return listener;
}

TestServer::TestServer() {
	listener = ListenLocally(port);
	thread = std::thread([this] { Run(); });
}

TestServer::~TestServer() {
	isStopping = true;
	thread.join();
	close(listener);
}

void TestServer::On(const std::string& path, TestReply reply) {
	On(path, [reply](const TestRequest&) { return reply; });
}

void TestServer::Add(const std::string& path, Answer answer) {
	std::lock_guard guard(lock);
	answers[path] = std::move(answer);
}

std::string TestServer::Url(const std::string& path) const {
	return "http://127.0.0.1:" + std::to_string(port) + path;
}

std::vector<TestRequest> TestServer::Requests() const {
	std::lock_guard guard(lock);
	return requests;
}

void TestServer::Run() {
	while (!isStopping) {
		pollfd waiting{listener, POLLIN, 0};
		if (poll(&waiting, 1, 10) == 1) {
			int client = accept4(listener, nullptr, nullptr, SOCK_CLOEXEC);
			if (client >= 0) {
				Serve(client);
				close(client);
			}
		}
	}
}

void TestServer::Serve(int client) {
	TestRequest request;
	if (Receive(client, request)) {
		TestReply reply = Find(request);
		Sleep(client, reply.delay);
		Send(client, request, std::move(reply));
		// Say goodbye and let the client close first: else unread bytes could reset the connection under the answer.
		shutdown(client, SHUT_WR);
		pollfd closing{client, POLLIN, 0};
		poll(&closing, 1, 100);
	}
}

bool TestServer::Receive(int client, TestRequest& request) {
	constexpr size_t LARGEST = 16 << 20;
	std::string text;
	size_t end = std::string::npos;
	size_t whole = 0;
	while (end == std::string::npos || text.size() < whole) {
		pollfd waiting{client, POLLIN, 0};
		char piece[16384];
		ssize_t count = poll(&waiting, 1, 2000) == 1 ? recv(client, piece, sizeof(piece), 0) : 0;
		if (count <= 0 || text.size() > LARGEST) {
			return false;
		}
		text.append(piece, size_t(count));
		if (end == std::string::npos && (end = text.find("\r\n\r\n")) != std::string::npos) {
			size_t line = text.find("\r\n");
			request.method = text.substr(0, text.find(' '));
			request.path = text.substr(request.method.size() + 1, text.find(' ', request.method.size() + 1) - request.method.size() - 1);
			while (line < end) {
				size_t next = text.find("\r\n", line + 2);
				size_t colon = text.find(": ", line);
				std::string name = text.substr(line + 2, colon - line - 2);
				std::transform(name.begin(), name.end(), name.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
				request.headers[name] = text.substr(colon + 2, next - colon - 2);
				line = next;
			}
			whole = end + 4 + std::strtoul(request.headers["content-length"].c_str(), nullptr, 10);
		}
	}
	request.body = text.substr(end + 4);
	return true;
}

TestReply TestServer::Find(const TestRequest& request) {
	std::lock_guard guard(lock);
	requests.push_back(request);
	auto found = answers.find(request.path.substr(0, request.path.find('?')));
	return found == answers.end() ? TestReply{.status = 404, .body = "nothing here"} : found->second(request);
}

void TestServer::Send(int client, const TestRequest& request, TestReply reply) {
	std::string head;
	size_t start = 0;
	auto range = request.headers.find("range");
	if (!reply.version.empty()) {
		head += "ETag: " + reply.version + "\r\n";
		auto condition = request.headers.find("if-range");
		if (range != request.headers.end() && (condition == request.headers.end() || condition->second == reply.version)) {
			start = std::strtoul(range->second.c_str() + std::string_view("bytes=").size(), nullptr, 10);
			reply.status = start < reply.body.size() ? 206 : 416;
			start = std::min(start, reply.body.size());
			head += "Content-Range: bytes " + std::to_string(start) + "-" + std::to_string(reply.body.size() - 1) + "/" + std::to_string(reply.body.size()) + "\r\n";
		}
	}
	for (const std::string& header : reply.headers) {
		head += header + "\r\n";
	}
	std::string_view body = std::string_view(reply.body).substr(start);
	int64_t length = reply.length >= 0 ? reply.length : int64_t(body.size());
	head = "HTTP/1.1 " + std::to_string(reply.status) + (reply.status < 400 ? " Fine" : " Refused") + "\r\n" + head
		+ "Content-Length: " + std::to_string(length) + "\r\nConnection: close\r\n\r\n";
	bool isOpen = SendAll(client, head);
	if (reply.cutAfter >= 0) {
		body = body.substr(0, size_t(reply.cutAfter));
	}
	size_t piece = reply.pause > 0 ? body.size() / 10 + 1 : body.size();
	while (isOpen && !body.empty() && !isStopping) {
		Sleep(client, reply.pause);
		isOpen = SendAll(client, body.substr(0, piece));
		body.remove_prefix(std::min(piece, body.size()));
	}
}

bool TestServer::SendAll(int client, std::string_view bytes) {
	while (!bytes.empty() && !isStopping) {
		pollfd waiting{client, POLLOUT, 0};
		if (poll(&waiting, 1, 10) == 0) {
			continue;
		}
		ssize_t count = send(client, bytes.data(), bytes.size(), MSG_NOSIGNAL | MSG_DONTWAIT);
		if (count < 0) {
			return false;
		}
		bytes.remove_prefix(size_t(count));
	}
	return true;
}

// Ends early when the client has gone.
void TestServer::Sleep(int client, double seconds) {
	auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
	pollfd watched{client, POLLRDHUP, 0};
	while (!isStopping && std::chrono::steady_clock::now() < end && poll(&watched, 1, 1) == 0) {
	}
}
