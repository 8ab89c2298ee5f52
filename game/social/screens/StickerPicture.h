#pragma once

#include "engine/core/Ref.h"

class Image;
class SkeletonView;
struct SocialSticker;

// Shows a sticker: a still one on the image, a moving one on the view. False when its picture is missing: then nothing is seen.
bool ShowStickerPicture(const SocialSticker& sticker, Ref<Image> image, Ref<SkeletonView> skeleton);
