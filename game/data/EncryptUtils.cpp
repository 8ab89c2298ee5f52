#include "game/data/EncryptUtils.h"

#include "engine/core/Log.h"
#include "engine/storage/Crypto.h"
#include "engine/values/Random.h"
#include "game/foundation/BuildSettings.h"

namespace {
	// Files that were encrypted with other numbers than these can't be read.
	constexpr int ROUNDS = 1000;
	constexpr int KEY_SIZE = 32;
	constexpr int VECTOR_SIZE = 16;

	std::string GetPassword() {
		std::string password = BuildSettings::Get().text_password;
		if (password.empty()) {
			throw Error("This build has no text_password in its BuildSettings");
		}
		return password;
	}

	// The key, and behind it the initialisation vector.
	std::string DeriveKey(std::string_view passwordBytes) {
		std::string salt = Crypto::FromBase64(BuildSettings::Get().text_salt);
		if (salt.size() != size_t(EncryptUtils::GetSaltLength())) {
			throw Error("This build needs a text_salt of 8 bytes in its BuildSettings");
		}
		return Crypto::DeriveKey(passwordBytes, salt, ROUNDS, KEY_SIZE + VECTOR_SIZE);
	}
}

std::string EncryptUtils::EncryptStringDefault(std::string_view text) {
	return EncryptText(text, GetPassword());
}

std::string EncryptUtils::EncryptText(std::string_view text, std::string_view password) {
	return Crypto::ToBase64(AES_Encrypt(text, Crypto::Sha256(password)));
}

std::string EncryptUtils::AES_Encrypt(std::string_view bytes, std::string_view passwordBytes) {
	std::string key = DeriveKey(passwordBytes);
	return Crypto::AesEncrypt(bytes, std::string_view(key).substr(0, KEY_SIZE), std::string_view(key).substr(KEY_SIZE));
}

// --- nothing calls these yet ---

std::string EncryptUtils::DecryptStringEditor(std::string_view text) {
	return DecryptText(text, GetPassword());
}

std::string EncryptUtils::DecryptText(std::string_view text) {
	return DecryptText(text, GetPassword());
}

std::string EncryptUtils::DecryptText(std::string_view text, std::string_view password) {
	return AES_Decrypt(Crypto::FromBase64(text), Crypto::Sha256(password));
}

std::string EncryptUtils::EncryptStringRandom(std::string_view text, std::string_view password) {
	return EncryptText(GetRandomBytes() + std::string(text), password);
}

std::string EncryptUtils::DecryptStringRandom(std::string_view text, std::string_view password) {
	std::string whole = DecryptText(text, password);
	if (whole.size() < size_t(GetSaltLength())) {
		throw Error("The encrypted text is too short");
	}
	return whole.substr(GetSaltLength());
}

std::string EncryptUtils::GetRandomBytes() {
	return SecureRandom::Bytes(GetSaltLength());
}

std::string EncryptUtils::AES_Decrypt(std::string_view bytes, std::string_view passwordBytes) {
	std::string key = DeriveKey(passwordBytes);
	return Crypto::AesDecrypt(bytes, std::string_view(key).substr(0, KEY_SIZE), std::string_view(key).substr(KEY_SIZE));
}
