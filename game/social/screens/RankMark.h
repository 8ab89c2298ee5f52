#pragma once

#include "engine/core/Ref.h"

#include <vector>

class Image;
class Sprite;
class Text;

// Shows a place in a list of players or teams, counted from 0: a medal for the first three, a plain disc for all others.
// Either picture may be missing. On a medal the number stands medalX beside the middle.
void ShowRankMark(int rank, Ref<Image> imgRank, Ref<Image> imgRankNormal, Ref<Text> txtRank, const std::vector<Ref<Sprite>>& medals, float medalX = 2);
