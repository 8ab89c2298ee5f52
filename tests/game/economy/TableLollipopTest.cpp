#include "game/economy/APILollipopSupport.h"

#include <gtest/gtest.h>

// The first price whose seconds fit is the one to pay.
TEST(TableLollipopTest, KeepsTheUsualPricesInTheirOrder) {
	auto table = TableLollipop::Parse({R"([{"level": 1}, {"level": 2, "capacity": 7, "costs_speed_up": {"60": 1, "7200": 9}}])", "test"});
	auto list = [&](int row) {
		std::string prices;
		for (auto [seconds, gems] : table->data[row].costs_speed_up) {
			prices += std::to_string(seconds) + ":" + std::to_string(gems) + " ";
		}
		return prices;
	};
	EXPECT_EQ(list(0), "10800:10 7200:8 3600:6 0:4 ");
	EXPECT_EQ(list(1), "10800:10 7200:9 3600:6 0:4 60:1 ");
	EXPECT_EQ(APILollipopSupport::MaxLevelLollipop, 2);
	EXPECT_EQ(APILollipopSupport::ArrayLollipop[1].capacity, 7);
	APILollipopSupport::GetConfigureLollipop({});
}
