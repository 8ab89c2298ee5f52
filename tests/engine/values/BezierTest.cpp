#include "engine/values/Bezier.h"

#include <gtest/gtest.h>

TEST(BezierTest, CurvesMeetTheirEnds) {
	Vector2 start(0, 0), control(10, 20), end(20, 0);
	EXPECT_EQ(Bezier::Bezier2(start, control, end, 0), start);
	EXPECT_EQ(Bezier::Bezier2(start, control, end, 0.5f), Vector2(10, 10));
	EXPECT_EQ(Bezier::Bezier2(start, control, end, 1), end);

	Bezier curve({0, 0}, {0, 8}, {0, 8}, {8, 0});
	EXPECT_EQ(curve.GetPointAtTime(0.5f), Vector3(4, 6));
	curve.p3 = {16, 0};
	EXPECT_EQ(curve.GetPointAtTime(1), Vector3(16, 0));
}
