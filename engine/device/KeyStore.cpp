#include "engine/device/KeyStore.h"

#include "engine/core/Log.h"
#include "engine/storage/Crypto.h"
#include "engine/storage/Files.h"
#include "engine/values/Random.h"

#include <sys/stat.h>

namespace {
	// What is locked: the start vector, the encrypted text, and a seal that shows whether both are whole.
	constexpr size_t VECTOR = 16;
	constexpr size_t SEAL = 32;
	constexpr size_t HALF_KEY = 32; // the first half encrypts, the second one seals

	// New files belong to their owner alone while it lives.
	struct OnlyMine {
		mode_t before = umask(0077);
		~OnlyMine() { umask(before); }
	};

	const std::string& GetKey() {
		static std::string key;
		static std::string keptIn;
		const std::string path = Files::Join(Files::Data(), "secrets.key");
		if (keptIn != path) {
			key = Files::Exists(path) ? Files::ReadBytes(path) : "";
			if (key.size() != 2 * HALF_KEY) { // new or damaged
				key = SecureRandom::Bytes(2 * HALF_KEY);
				OnlyMine onlyMine;
				Guard("the key of secrets", [&] { Files::Write(path, key); });
			}
			keptIn = path;
		}
		return key;
	}

	std::string Seal(std::string_view bytes) {
		return Crypto::HmacSha256(GetKey().substr(HALF_KEY), bytes);
	}
}

std::string KeyStore::Lock(std::string_view secret) {
	if (secret.empty()) {
		return {};
	}
	std::string vector = SecureRandom::Bytes(VECTOR);
	std::string bytes = vector + Crypto::AesEncrypt(secret, GetKey().substr(0, HALF_KEY), vector);
	return Crypto::ToBase64(bytes + Seal(bytes));
}

std::string KeyStore::Unlock(std::string_view locked) {
	try {
		std::string bytes = Crypto::FromBase64(locked);
		if (bytes.size() <= VECTOR + SEAL) {
			return {};
		}
		std::string seal = bytes.substr(bytes.size() - SEAL);
		bytes.resize(bytes.size() - SEAL);
		return seal == Seal(bytes) ? Crypto::AesDecrypt(bytes.substr(VECTOR), GetKey().substr(0, HALF_KEY), bytes.substr(0, VECTOR)) : "";
	} catch (const Error&) {
		return {}; // no text that Lock has made
	}
}
