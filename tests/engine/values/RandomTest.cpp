#include "engine/values/Random.h"

#include <gtest/gtest.h>

#include <climits>
#include <set>

TEST(Random, SameSeedSameNumbersEverywhere) {
	RandomSource source(1);
	EXPECT_EQ(source.Next(), 0x910a2dec89025cc1);
	source.Seed(7);
	int whole = source.Range(0, 1000);
	float part = source.Range(-1.f, 1.f);
	Random::Seed(7);
	EXPECT_EQ(Random::Range(0, 1000), whole);
	EXPECT_EQ(Random::Range(-1.f, 1.f), part);
}

TEST(Random, RangesKeepTheirEnds) {
	struct Case {
		int from, to;
		std::set<int> numbers;
	};
	RandomSource source(5);
	for (const Case& row : {Case{0, 3, {0, 1, 2}}, Case{-2, 0, {-2, -1}}, Case{4, 4, {4}}, Case{4, 5, {4}}, Case{3, 1, {3, 2}}}) {
		std::set<int> drawn;
		for (int i = 0; i < 200; i++) {
			drawn.insert(source.Range(row.from, row.to));
		}
		EXPECT_EQ(drawn, row.numbers) << row.from << " to " << row.to;
	}
	for (int i = 0; i < 1000; i++) {
		EXPECT_LT(source.Range(INT_MIN, INT_MAX), INT_MAX);
		float value = source.Range(0.1f, 0.3f);
		EXPECT_TRUE(value >= 0.1f && value <= 0.3f);
	}
	EXPECT_EQ(source.Range(0.3f, 0.3f), 0.3f);
}

TEST(Random, SpreadsEvenly) {
	RandomSource source(11);
	int counts[10] = {};
	double sum = 0;
	for (int i = 0; i < 100'000; i++) {
		counts[source.Range(0, 10)]++;
		sum += source.Value();
	}
	for (int count : counts) {
		EXPECT_NEAR(count, 10'000, 500);
	}
	EXPECT_NEAR(sum / 100'000, 0.5, 0.01);
}

TEST(Random, SecureSourceCanBeForeseenOnlyOnDemand) {
	EXPECT_NE(SecureRandom::Bytes(16), SecureRandom::Bytes(16));
	SecureRandom::Seed(3);
	std::string bytes = SecureRandom::Bytes(16);
	SecureRandom::Seed(3);
	EXPECT_EQ(SecureRandom::Bytes(16), bytes);
	SecureRandom::UseSystem();
	EXPECT_NE(SecureRandom::Bytes(16), bytes);
	EXPECT_EQ(SecureRandom::Bytes(0), "");
}
