#pragma once

#include "engine/core/Members.h"

#include <string>

// What all rows of the shop have.
struct StoreItemCfg {
	std::string name; // a text key
	int id = 0;
	int type = 0;
	std::string img;
	float posX = 0;
	float posY = 0;
	float iconPosX = 0;
	float iconPosY = 0;
	float iconWidth = 0;
	float iconHeight = 0;
	int sales = 0;
	std::string saleImg;
	int hide = 0; // 1: it isn't offered
	RECORD(name, id, type, img, posX, posY, iconPosX, iconPosY, iconWidth, iconHeight, sales, saleImg, hide)
};
