#include "engine/core/Log.h"
#include "engine/storage/Crypto.h"
#include "engine/values/Strings.h"

#include <gtest/gtest.h>

TEST(Crypto, Digests) {
	EXPECT_EQ(Strings::ToHex(Crypto::Md5("")), "d41d8cd98f00b204e9800998ecf8427e");
	EXPECT_EQ(Strings::ToHex(Crypto::Sha1("abc")), "a9993e364706816aba3e25717850c26c9cd0d89d");
	EXPECT_EQ(Strings::ToHex(Crypto::Sha256("abc")), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
	const char* text = "what do ya want for nothing?";
	EXPECT_EQ(Strings::ToHex(Crypto::HmacSha256("Jefe", text)), "5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843");
	EXPECT_EQ(Strings::ToHex(Crypto::DeriveKey("password", "ATHENA.MIT.EDUraeburn", 1000, 48)),
		"fa82d29d29254ba13a820965681845d7b569a4d07f657fdedd4c06276589184377a115163cd04d360a03cf00394573b3");
}

TEST(Crypto, Cipher) {
	std::string key = Strings::FromHex(std::string(63, '0') + "1");
	std::string vector = Strings::FromHex(std::string(31, '0') + "2");
	std::string secret = Crypto::AesEncrypt("soup of the day!", key, vector);
	EXPECT_EQ(Crypto::ToBase64(secret), "k8DPqiaSYkGWDPw21UZNPdyEBBBMSU9A3/5fyfONO88=");
	EXPECT_EQ(Crypto::AesDecrypt(secret, key, vector), "soup of the day!");
	EXPECT_EQ(Crypto::AesDecrypt(Crypto::AesEncrypt("", key, vector), key, vector), "");

	secret.back() ^= 1;
	EXPECT_THROW(Crypto::AesDecrypt(secret, key, vector), Error);
	EXPECT_THROW(Crypto::AesDecrypt(secret.substr(1), key, vector), Error);
	EXPECT_THROW(Crypto::AesDecrypt("", key, vector), Error);
	EXPECT_THROW(Crypto::AesEncrypt("a", "short", vector), Error);
}

TEST(Crypto, Base64) {
	for (auto [bytes, text] : std::initializer_list<std::pair<std::string, const char*>>{
			{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {{'\0', '\xff', '\xfe', '\xfb'}, "AP/++w=="}}) {
		EXPECT_EQ(Crypto::ToBase64(bytes), text);
		EXPECT_EQ(Crypto::FromBase64(text), bytes);
	}
	EXPECT_EQ(Crypto::FromBase64("Zm9v\r\nZg==\n"), "foof");
	for (const char* text : {"Z", "Zg", "Zg=", "Zg==Zg==", "Z===", "====", "Zm9-", "Zm=v", "Zm9v\xc3"}) {
		EXPECT_THROW(Crypto::FromBase64(text), Error) << text;
	}
}

TEST(Crypto, Unpacks) {
	std::string soup;
	for (int i = 0; i < 40; i++) {
		soup += "soup ";
	}
	std::string packed = Strings::FromHex("1f8b08000000000002032bce2f2d50281efa040098b14e0dc8000000");
	ASSERT_TRUE(Crypto::IsGzip(packed));
	EXPECT_EQ(Crypto::Gunzip(packed, 200), soup);
	EXPECT_EQ(Crypto::Gunzip(packed + packed, 400), soup + soup);
	EXPECT_THROW(Crypto::Gunzip(packed, 199), Error);
	EXPECT_THROW(Crypto::Gunzip(packed.substr(0, 20), 200), Error);
	EXPECT_THROW(Crypto::Gunzip("{\"status\":1}", 200), Error);
	EXPECT_THROW(Crypto::Gunzip("", 200), Error);
	packed[14] ^= 8;
	EXPECT_THROW(Crypto::Gunzip(packed, 200), Error);
}
