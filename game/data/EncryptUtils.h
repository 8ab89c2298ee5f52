#pragma once

#include <string>
#include <string_view>

// Encrypts texts with a password. Bytes are held in strings. What is damaged, or has another password, raises an Error.
class EncryptUtils {
public:
	// Tables and levels pass through this: the place for a cipher. They are plain texts, so nothing is changed.
	static std::string DecryptStringDefault(const std::string& text) { return text; }

	// With the build's own password, for the tool that encrypts tables. It is a setting: see BuildSettings.
	static std::string EncryptStringDefault(std::string_view text);

	// The result is Base64. The same text gives the same result.
	static std::string EncryptText(std::string_view text, std::string_view password);

	// The cipher beneath.
	static std::string AES_Encrypt(std::string_view bytes, std::string_view passwordBytes);
	static int GetSaltLength() { return 8; }

	// --- nothing calls these yet ---
	// For tables and levels that are written: like DecryptStringDefault, it changes nothing.
	static std::string EncryptStringDefault2(const std::string& text) { return text; }

	// Read what EncryptStringDefault gives.
	static std::string DecryptStringEditor(std::string_view text);
	static std::string DecryptText(std::string_view text);
	// Reads what EncryptText gives.
	static std::string DecryptText(std::string_view text, std::string_view password);

	// Like EncryptText and DecryptText, but the same text gives another result each time.
	static std::string EncryptStringRandom(std::string_view text, std::string_view password);
	static std::string DecryptStringRandom(std::string_view text, std::string_view password);
	static std::string GetRandomBytes();

	// The cipher beneath.
	static std::string AES_Decrypt(std::string_view bytes, std::string_view passwordBytes);
};
