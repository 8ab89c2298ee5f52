#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// Digests, ciphers and packed data. Bytes are held in strings. Failures raise an Error.
// A digest is raw bytes: Strings::ToHex(Crypto::Md5(text)) is its usual text form.
namespace Crypto {
	std::string Md5(std::string_view bytes);
	std::string Sha1(std::string_view bytes);
	std::string Sha256(std::string_view bytes);
	std::string HmacSha256(std::string_view key, std::string_view bytes);

	// PBKDF2 with HMAC-SHA1: makes a key of so many bytes from a password.
	std::string DeriveKey(std::string_view password, std::string_view salt, int rounds, int length);
	// AES-256 in CBC mode with PKCS#7 padding. The key has 32 bytes, the initialisation vector 16.
	std::string AesEncrypt(std::string_view bytes, std::string_view key, std::string_view vector);
	// A wrong key or damaged data nearly always raises an Error; now and then it gives garbage.
	std::string AesDecrypt(std::string_view bytes, std::string_view key, std::string_view vector);

	// The standard alphabet, with padding. Decoding passes over white space and refuses everything else that is not Base64.
	std::string ToBase64(std::string_view bytes);
	std::string FromBase64(std::string_view text);

	bool IsGzip(std::string_view bytes);
	// Unpacks gzip data. Raises an Error when it is damaged, cut off, or larger than the limit once unpacked.
	std::string Gunzip(std::string_view bytes, size_t limit);
}
