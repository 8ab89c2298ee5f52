#include "game/data/RestaurantQueue.h"

#include <gtest/gtest.h>

TEST(RestaurantQueueTest, KeepsTheOrder) {
	for (int id : {4, 6, 7, 6}) {
		RestaurantQueue::AddToListQueueDownload(id);
		RestaurantQueue::AddRestaurantToList(id);
	}
	RestaurantQueue::AddFirstQueueDownload(7);
	RestaurantQueue::AddFirstQueueDownload(2);
	EXPECT_EQ(RestaurantQueue::listDownloadQueueRest, (std::vector<int>{2, 4, 6, 7}));
	RestaurantQueue::RemoveFromListQueueDownload(6);
	EXPECT_FALSE(RestaurantQueue::IsQueueDownload(6));
	RestaurantQueue::ClearListQueueDownload();

	EXPECT_EQ(RestaurantQueue::ListIDDownloadMapRestaurant, (std::vector<int>{4, 6, 7}));
	RestaurantQueue::RemoveCurrentIndex();
	EXPECT_EQ(RestaurantQueue::GetCurrentIndex(), 6);
	RestaurantQueue::ClearListRestaurantDownload();
	EXPECT_EQ(RestaurantQueue::GetCurrentIndex(), -1);
	RestaurantQueue::RemoveCurrentIndex();
}
