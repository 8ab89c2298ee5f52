#pragma once

// Why the player's belongings change. Analytics events are named by it.
enum class CURRENCY_CHANGE_TYPE : int { PURCHASE = 0, EARNED = 1, SPENT = 2, EMAIL_GIFT = 3, EMAIL_FORCESET = 4 };
