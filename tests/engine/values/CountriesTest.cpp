#include "engine/values/Countries.h"

#include <gtest/gtest.h>

TEST(Countries, AreCalledAsInThePlayersLanguage) {
	EXPECT_EQ(Countries::Translate("Spain", "Spanish"), "España");
	EXPECT_EQ(Countries::Translate("Spain", "English"), "Spain");
	EXPECT_EQ(Countries::Translate("Atlantis", "Spanish"), "Atlantis");
	EXPECT_EQ(Countries::Translate("Spain", "Dolphin"), "Spain");
}
