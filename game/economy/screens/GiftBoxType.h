#pragma once

// Which look a gift box has: the everyday one, or the golden one.
enum class GiftBoxType : int { Type1, Type2 };
