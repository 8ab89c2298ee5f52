#include "engine/drawing/Texture.h"

#include <gtest/gtest.h>

int main(int count, char** arguments) {
	testing::InitGoogleTest(&count, arguments);
	Texture::isReadAhead = false;
	return RUN_ALL_TESTS();
}
