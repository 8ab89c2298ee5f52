#include "engine/ui/UIRenderer.h"

#include "engine/core/Node.h"
#include "engine/drawing/Painter.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/DevDraw.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"
#include "engine/ui/UICamera.h"

namespace {
	Color background = {0, 0, 0, 1};
	int buildCount = 0;
	const Region* currentRegion = nullptr;

	// From the world to the painter's pixels, which count from the top left.
	Affine GetScreenPlace() {
		float scale = UICamera::GetPixelsPerUnit();
		return {{scale, 0}, {0, -scale}, UICamera::GetScreenSize() / 2};
	}
}

void UIRenderer::SetBackground(Color color) {
	background = color;
}

void UIRenderer::Draw() {
	Canvas::FitAll();
	Layout::Step();
	if (!Painter::IsDrawing()) {
		return;
	}
	Painter::Begin(background);
	DrawCanvases();
	DevDraw::Draw();
	Painter::End();
}

void UIRenderer::DrawCanvases() {
	DrawList list;
	const Affine toScreen = GetScreenPlace();
	for (const DrawList::Item* item : list.Sort()) {
		const DrawList::Look& look = item->look;
		if (look.alpha <= 0 || (look.isClipped && (look.clip.width <= 0 || look.clip.height <= 0))) {
			continue;
		}
		if (look.isClipped) {
			Vector2 corner = toScreen.Point({look.clip.x, look.clip.y + look.clip.height});
			Vector2 size = look.clip.Size() * toScreen.right.x;
			Painter::PushClip({corner.x, corner.y, size.x, size.y});
		}
		Region region = look.region ? look.region->Move(toScreen) : Region();
		currentRegion = look.region ? &region : nullptr;
		Guard("drawing", [&] { item->graphic->Draw(toScreen * look.view * item->graphic->node->GetWorld(), look.alpha); });
		currentRegion = nullptr;
		if (look.isClipped) {
			Painter::PopClip();
		}
	}
}

std::vector<Graphic*> UIRenderer::FindAll(Vector2 screen) {
	return DrawList().FindAll(UICamera::ToWorld(screen));
}

Graphic* UIRenderer::FindTop(Vector2 screen) {
	std::vector<Graphic*> all = FindAll(screen);
	return all.empty() ? nullptr : all[0];
}

int UIRenderer::GetBuildCount() {
	return buildCount;
}

void UIRenderer::CountBuild() {
	buildCount++;
}

const Region* UIRenderer::GetRegion() {
	return currentRegion;
}
