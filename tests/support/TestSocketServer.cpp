#include "tests/support/TestSocketServer.h"

#include "engine/storage/Crypto.h"
#include "tests/support/TestServer.h"

#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstdio>

namespace {
	constexpr int TEXT = 1;
	constexpr int CONTINUATION = 0;
	constexpr int CLOSE = 8;
	constexpr int LAST = 0x80;
}

TestSocketServer::TestSocketServer(std::vector<Talk> talks, const std::string& folder) : talks(std::move(talks)) {
	if (!folder.empty()) {
		MakeCertificate(folder);
	}
	listener = ListenLocally(port);
	thread = std::thread([this] { Run(); });
}

TestSocketServer::~TestSocketServer() {
	isStopping = true;
	thread.join();
	close(listener);
	SSL_CTX_free(certificate);
}

std::string TestSocketServer::Url() const {
	return (certificate ? "wss://127.0.0.1:" : "ws://127.0.0.1:") + std::to_string(port) + "/socket.io/";
}

// One that it signs itself, for 127.0.0.1.
void TestSocketServer::MakeCertificate(const std::string& folder) {
	EVP_PKEY* key = EVP_EC_gen("P-256");
	X509* paper = X509_new();
	X509_set_version(paper, 2);
	ASN1_INTEGER_set(X509_get_serialNumber(paper), 1);
	X509_gmtime_adj(X509_getm_notBefore(paper), -3600);
	X509_gmtime_adj(X509_getm_notAfter(paper), 3600);
	X509_set_pubkey(paper, key);
	X509_NAME* name = X509_get_subject_name(paper);
	X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("test"), -1, -1, 0);
	X509_set_issuer_name(paper, name);
	X509_EXTENSION* place = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "IP:127.0.0.1");
	X509_add_ext(paper, place, -1);
	X509_sign(paper, key, EVP_sha256());
	certificate = SSL_CTX_new(TLS_server_method());
	SSL_CTX_use_certificate(certificate, paper);
	SSL_CTX_use_PrivateKey(certificate, key);
	char file[16]; // where OpenSSL looks for it
	std::snprintf(file, sizeof(file), "/%08lx.0", X509_subject_name_hash(paper));
	BIO* out = BIO_new_file((folder + file).c_str(), "w");
	PEM_write_bio_X509(out, paper);
	BIO_free(out);
	X509_EXTENSION_free(place);
	X509_free(paper);
	EVP_PKEY_free(key);
}

void TestSocketServer::Run() {
	sigset_t broken; // a client that has gone is no reason to die
	sigemptyset(&broken);
	sigaddset(&broken, SIGPIPE);
	pthread_sigmask(SIG_BLOCK, &broken, nullptr);
	while (!isStopping) {
		pollfd waiting{listener, POLLIN, 0};
		if (poll(&waiting, 1, 10) == 1) {
			int handle = accept4(listener, nullptr, nullptr, SOCK_CLOEXEC);
			Serve(handle, talks[std::min(size_t(count++), talks.size() - 1)]);
			close(handle);
		}
	}
}

void TestSocketServer::Serve(int handle, const Talk& talk) {
	SSL* secure = nullptr;
	if (certificate) {
		secure = SSL_new(certificate);
		SSL_set_fd(secure, handle);
	}
	TestSocketClient client(handle, secure, isStopping);
	if ((!secure || SSL_accept(secure) == 1) && client.ReadRequest()) {
		talk(client);
	}
	// Unread bytes could reset the connection under the last words.
	shutdown(handle, SHUT_WR);
	pollfd closing{handle, POLLIN, 0};
	poll(&closing, 1, 100);
	SSL_free(secure);
}

bool TestSocketClient::ReadRequest() {
	std::string line;
	while (true) {
		std::string letter = ReadBytes(1);
		if (letter.empty()) {
			return false;
		}
		if (letter != "\n") {
			line += letter;
			continue;
		}
		line.pop_back(); // '\r'
		if (line.empty()) {
			return true;
		}
		size_t colon = line.find(": ");
		if (path.empty()) {
			path = line.substr(4, line.rfind(' ') - 4);
		} else if (colon != std::string::npos) {
			std::string name = line.substr(0, colon);
			std::transform(name.begin(), name.end(), name.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
			headers[name] = line.substr(colon + 2);
		}
		line.clear();
	}
}

void TestSocketClient::Accept() {
	std::string proof = Crypto::ToBase64(Crypto::Sha1(headers["sec-websocket-key"] + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11"));
	SendBytes("HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Accept: " + proof + "\r\n\r\n");
}

void TestSocketClient::Welcome(int pingInterval, int pingTimeout) {
	Accept();
	Send(R"(0{"sid":"one","upgrades":[],"pingInterval":)" + std::to_string(pingInterval) + R"(,"pingTimeout":)" + std::to_string(pingTimeout) + "}");
	Send("40");
}

void TestSocketClient::Send(std::string_view text) {
	SendFrame(TEXT | LAST, text);
}

void TestSocketClient::SendInPieces(std::string_view text, size_t count) {
	size_t size = text.size() / count + 1;
	for (size_t start = 0; start < text.size(); start += size) {
		SendFrame((start == 0 ? TEXT : CONTINUATION) | (start + size >= text.size() ? LAST : 0), text.substr(start, size));
	}
}

void TestSocketClient::SendFrame(int kind, std::string_view text) {
	std::string frame{char(kind)};
	if (text.size() < 126) {
		frame += char(text.size());
	} else {
		frame += char(127);
		for (int shift = 56; shift >= 0; shift -= 8) {
			frame += char(uint64_t(text.size()) >> shift);
		}
	}
	SendBytes(frame + std::string(text));
}

void TestSocketClient::SendBytes(std::string_view bytes) {
	while (!bytes.empty()) {
		ssize_t count = secure ? SSL_write(secure, bytes.data(), int(bytes.size())) : send(handle, bytes.data(), bytes.size(), MSG_NOSIGNAL);
		if (count <= 0) {
			return;
		}
		bytes.remove_prefix(size_t(count));
	}
}

std::string TestSocketClient::Receive() {
	std::string head = ReadBytes(2);
	if (head.empty() || (head[0] & 15) == CLOSE) {
		return "";
	}
	size_t size = head[1] & 127;
	if (size >= 126) {
		std::string digits = ReadBytes(size == 126 ? 2 : 8);
		size = 0;
		for (unsigned char digit : digits) {
			size = size << 8 | digit;
		}
	}
	std::string mask = ReadBytes(4);
	std::string text = ReadBytes(size);
	for (size_t i = 0; i < text.size(); i++) {
		text[i] ^= mask[i % 4];
	}
	return text;
}

// Empty when the client is gone.
std::string TestSocketClient::ReadBytes(size_t count) {
	std::string bytes;
	while (bytes.size() < count && !isStopping) {
		pollfd waiting{handle, POLLIN, 0};
		if ((!secure || SSL_pending(secure) == 0) && poll(&waiting, 1, 10) == 0) {
			continue;
		}
		std::string piece(count - bytes.size(), '\0');
		ssize_t size = secure ? SSL_read(secure, piece.data(), int(piece.size())) : recv(handle, piece.data(), piece.size(), 0);
		if (size <= 0) {
			return "";
		}
		bytes += piece.substr(0, size_t(size));
	}
	return bytes.size() == count ? bytes : "";
}
