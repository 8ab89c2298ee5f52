#include "engine/drawing/Texture.h"

#include <gtest/gtest.h>

#include <iostream>

int main(int count, char** arguments) {
	testing::InitGoogleTest(&count, arguments);
	Texture::isReadAhead = false;
	const int result = RUN_ALL_TESTS();
	// ./test tells by it what goes wrong only afterwards.
	std::cout << (result == 0 ? "All tests hold" : "Not all tests hold") << std::endl;
	return result;
}
