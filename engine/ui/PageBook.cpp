#include "engine/ui/PageBook.h"

#include "engine/core/Time.h"
#include "engine/ui/Sheet.h"
#include "engine/ui/UICamera.h"
#include "engine/values/Ease.h"

#include <algorithm>
#include <cmath>

// Shadows and lights on the pages of a book.
class PageShade : public Graphic {
public:
	void Clear() {
		mesh.Clear();
		mesh.Use(nullptr);
		MarkDirty();
	}
	// A strip whose colour changes from one side to the other.
	void AddStrip(Vector2 a, Vector2 b, Vector2 way, Color from, Color to) {
		int first = mesh.AddVertex(a, from);
		mesh.AddVertex(b, from);
		mesh.AddVertex(b + way, to);
		mesh.AddVertex(a + way, to);
		mesh.AddTriangle(first, first + 1, first + 2);
		mesh.AddTriangle(first, first + 2, first + 3);
	}
	void AddCorner(Vector2 corner, Vector2 way, Vector2 otherWay, Color from, Color to) {
		int first = mesh.AddVertex(corner, from);
		mesh.AddVertex(corner + way, to);
		mesh.AddVertex(corner + otherWay, to);
		mesh.AddTriangle(first, first + 1, first + 2);
	}

protected:
	void Build(Mesh& built) override { built = mesh; }

private:
	Mesh mesh;

	COMPONENT(PageShade, Graphic)
};

REGISTER(PageShade)
REGISTER(PageBook)

namespace {
	const float turnSeconds = 0.7f;
	const float shading = 0.4f;   // the darkness of the deepest shadows
	const float followRate = 18;  // a pulled corner is at the finger after about a tenth of a second
	const float throwSpeed = 400; // a finger that is quicker than this decides where the paper falls
	const float gutter = 0.08f;   // the width of the shadow in the middle, as a part of a page
	const float seam = 3;         // what lies below the turning paper reaches so far under its edge

	float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
	Vector2 Across(Vector2 way) { return {-way.y, way.x}; }
	Color Dark(float alpha) { return {0.2f, 0.1f, 0, alpha}; }
	Color Light(float alpha) { return {1, 1, 1, alpha}; }

	// Adds the shadow of a piece of paper with these corners: around it, and below it, for transparent pages.
	void AddShadow(PageShade& shade, const std::vector<Vector2>& corners, float reach, Color dark) {
		const size_t count = corners.size();
		Vector2 middle;
		for (Vector2 corner : corners) {
			middle += corner / float(count);
		}
		auto getOutward = [&](size_t i) {
			Vector2 side = Across((corners[(i + 1) % count] - corners[i % count]).Normalized());
			return (Dot(side, middle - corners[i % count]) > 0 ? -side : side) * reach;
		};
		for (size_t i = 0; i < count; i++) {
			Vector2 next = corners[(i + 1) % count];
			Vector2 outward = getOutward(i);
			shade.AddStrip(corners[i], next, outward, dark, Dark(0));
			shade.AddCorner(middle, corners[i] - middle, next - middle, dark, dark);
			const int steps = 6;
			for (int step = 0; step < steps; step++) {
				auto turn = [&](int part) { return Lerp(outward, getOutward(i + 1), float(part) / steps).Normalized() * reach; };
				shade.AddCorner(next, turn(step), turn(step + 1), dark, Dark(0));
			}
		}
	}

	// Where the paper bends, it turns away from the light, then towards it. `page` leads across the page, `along` to the end of
	// the fold.
	void AddBend(PageShade& shade, Vector2 fold, Vector2 page, Vector2 along, float height) {
		const struct { float start; float end; Color from; Color to; } bands[] = {
			{0, 0.07f, Dark(shading * height), Dark(shading * 0.2f * height)},
			{0.07f, 0.14f, Dark(shading * 0.2f * height), Light(0.35f * height)},
			{0.14f, 0.3f, Light(0.35f * height), Light(0)},
			{0.3f, 1, Dark(0), Dark(shading * 0.25f * height)},
		};
		for (const auto& band : bands) {
			Vector2 place = fold + page * band.start;
			shade.AddStrip(place - along, place + along, page * (band.end - band.start), band.from, band.to);
		}
	}

	// Mirrors everything at the line through the point that runs across the way.
	Affine Mirror(Vector2 point, Vector2 way) {
		auto turn = [&](Vector2 step) { return step - way * (2 * Dot(step, way)); };
		return {turn({1, 0}), turn({0, 1}), point - turn(point)};
	}

	Sheet* GetSheet(Node* page) {
		auto* sheet = page->Get<Sheet>();
		return sheet ? sheet : page->Add<Sheet>();
	}
}

// --- places ---

Vector2 PageBook::GetPageSize() const {
	return node->GetSize() * Vector2(0.5f, 1);
}

Vector2 PageBook::GetRestingCorner(bool isTurned) const {
	Vector2 size = GetPageSize();
	return {isTurned ? -size.x : size.x, isUpper ? size.y / 2 : -size.y / 2};
}

// No corner can be pulled farther than the paper reaches from both ends of the fold in the middle.
Vector2 PageBook::KeepAttached(Vector2 place) const {
	Vector2 size = GetPageSize();
	Vector2 near(0, isUpper ? size.y / 2 : -size.y / 2);
	auto pull = [&](Vector2 end, float reach) {
		Vector2 way = place - end;
		if (way.Length() > reach) {
			place = end + way.Normalized() * reach;
		}
	};
	pull(near, size.x);
	pull(-near, size.Length());
	return place;
}

bool PageBook::CanTurnTo(int paper) const {
	return paper >= 0 && paper <= std::min(EndFlippingPaper + 1, int(papers.size()));
}

Node* PageBook::GetFront(int paper) const {
	return paper >= 0 && paper < int(papers.size()) ? papers[paper].Front : nullptr;
}

Node* PageBook::GetBack(int paper) const {
	return paper >= 0 && paper < int(papers.size()) ? papers[paper].Back : nullptr;
}

// --- turning ---

void PageBook::OnCreate() {
	if (EndFlippingPaper < 0) {
		EndFlippingPaper = int(papers.size()) - 1;
	}
	if (btnPrevious) {
		btnPrevious->onClick.Add(this, &PageBook::GoPrevious);
	}
	if (btnNext) {
		btnNext->onClick.Add(this, &PageBook::GoNext);
	}
	from = to = currentPaper;
	UpdatePages();
}

void PageBook::OnResize() {
	Show();
}

void PageBook::OnDisable() {
	Land();
}

void PageBook::UpdatePages() {
	for (const Paper& paper : papers) {
		for (Node* page : {paper.Front.Get(), paper.Back.Get()}) {
			if (page) {
				bool isLeft = page == paper.Back;
				page->SetAnchors({isLeft ? 0 : 0.5f, 0}, {isLeft ? 0.5f : 1, 1});
				page->SetOffsets({}, {});
			}
		}
	}
	Show();
}

void PageBook::ShowPageStart() {
	int wanted = std::clamp(currentPaper, 0, std::max(std::min(EndFlippingPaper + 1, int(papers.size())), 0));
	Land();
	currentPaper = wanted;
	if (!IsOn()) {
		from = to = wanted;
	}
	if (wanted != to) {
		Begin(wanted, false);
		Glide(wanted, turnSeconds);
	}
	Show();
}

void PageBook::GoNext() {
	Land();
	if (CanTurnTo(to + 1)) {
		currentPaper = to + 1;
		ShowPageStart();
	}
}

void PageBook::GoPrevious() {
	Land();
	if (CanTurnTo(to - 1)) {
		currentPaper = to - 1;
		ShowPageStart();
	}
}

void PageBook::Begin(int paper, bool isUpperCorner) {
	from = to;
	to = paper;
	isUpper = isUpperCorner;
	corner = GetRestingCorner(to < from);
	onTurn.Raise();
}

void PageBook::Glide(int paper, float seconds) {
	if (paper == from) {
		std::swap(from, to);
	}
	currentPaper = to;
	finger = -1;
	glideStart = corner;
	glideSeconds = seconds;
	glided = 0;
}

// Ends a turn at once.
void PageBook::Land() {
	if (!IsTurning()) {
		return;
	}
	// A paper that a finger still holds falls back.
	if (finger >= 0) {
		currentPaper = to = from;
		finger = -1;
	}
	from = to;
	Show();
}

void PageBook::OnUpdate() {
	if (!IsTurning()) {
		return;
	}
	if (finger >= 0) {
		FollowFinger(Time::unscaledDelta);
		Show();
		return;
	}
	glided += Time::unscaledDelta / std::max(glideSeconds, 0.01f);
	if (glided >= 1) {
		Land();
		return;
	}
	Vector2 size = GetPageSize();
	Vector2 end = GetRestingCorner(to > from);
	float rise = lift * size.y * std::abs(end.x - glideStart.x) / (2 * size.x) * std::sin(glided * float(M_PI));
	corner = KeepAttached(Lerp(glideStart, end, Ease::InOutSine(glided)) + Vector2(0, isUpper ? -rise : rise));
	Show();
}

// --- touches ---

bool PageBook::SuitsDrag(Vector2 way) const {
	return std::abs(way.x) > std::abs(way.y) && (IsTurning() || CanTurnTo(to + (way.x < 0 ? 1 : -1)));
}

void PageBook::OnBeginDrag(const PointerEvent& event) {
	Vector2 way = event.position - event.pressPosition;
	if (finger >= 0 || !SuitsDrag(way)) {
		return;
	}
	Vector2 middle = node->GetRect().Center();
	Vector2 pressed = UICamera::ToLocal(node, event.pressPosition) - middle;
	// A paper that still turns is caught where it is.
	if (!IsTurning()) {
		Begin(to + (way.x < 0 ? 1 : -1), pressed.y > 0);
	}
	finger = event.finger;
	fingerPlace = lastFingerPlace = UICamera::ToLocal(node, event.position) - middle;
	heightOffset = corner.y - pressed.y;
	fingerSpeed = 0;
}

void PageBook::OnDrag(const PointerEvent& event) {
	if (event.finger == finger) {
		fingerPlace = UICamera::ToLocal(node, event.position) - node->GetRect().Center();
	}
}

void PageBook::FollowFinger(float seconds) {
	if (seconds <= 0) {
		return;
	}
	fingerSpeed = Lerp(fingerSpeed, (fingerPlace.x - lastFingerPlace.x) / seconds, 0.4f);
	lastFingerPlace = fingerPlace;
	// The paper bends upwards by itself, most of all in the middle.
	Vector2 size = GetPageSize();
	float across = std::clamp(fingerPlace.x / size.x, -1.f, 1.f);
	float rise = lift * size.y * std::sqrt(1 - across * across);
	Vector2 wanted = KeepAttached({fingerPlace.x, fingerPlace.y + heightOffset + (isUpper ? -rise : rise)});
	corner = KeepAttached(Lerp(corner, wanted, 1 - std::exp(-followRate * seconds)));
}

void PageBook::OnEndDrag(const PointerEvent& event) {
	if (event.finger != finger) {
		return;
	}
	bool isToLeft = std::abs(fingerSpeed) > throwSpeed ? fingerSpeed < 0 : corner.x < 0;
	float way = std::abs(corner.x - GetRestingCorner(isToLeft).x) / (2 * GetPageSize().x);
	Glide(isToLeft ? std::max(from, to) : std::min(from, to), turnSeconds * std::sqrt(way));
}

// --- what is seen ---

void PageBook::Show() {
	for (const Paper& paper : papers) {
		for (Node* page : {paper.Front.Get(), paper.Back.Get()}) {
			if (page) {
				GetSheet(page)->Hide();
			}
		}
	}
	int before = std::min(from, to);
	int after = std::max(from, to);
	Node* left = GetBack(before - 1);
	Node* right = GetFront(after);
	for (Node* page : {left, right}) {
		if (page) {
			GetSheet(page)->ShowWhole();
		}
	}
	Node* front = IsTurning() ? GetFront(before) : nullptr;
	Node* back = IsTurning() ? GetBack(after - 1) : nullptr;
	SortPages({left, right, front, GetShade(lowShade)->node, back, GetShade(highShade)->node});
	ShowBent(front, back);
	if (btnPrevious) {
		btnPrevious->node->SetActive(CanTurnTo(to - 1));
	}
	if (btnNext) {
		btnNext->node->SetActive(CanTurnTo(to + 1));
	}
}

// The paper is folded over along a line half way between the pulled corner and the place where it lay.
void PageBook::ShowBent(Node* front, Node* back) {
	Rect book = node->GetRect();
	Vector2 middle = book.Center();
	Vector2 start = GetRestingCorner(false);
	Vector2 way = (corner - start).Normalized();
	Vector2 fold = middle + (start + corner) / 2;
	Region paper(Rect{middle.x, book.y, book.width / 2, book.height});
	if (!IsTurning() || way == Vector2()) {
		if (front) {
			GetSheet(front)->ShowWhole();
		}
		ShowShades(Region(), {}, {});
		return;
	}
	Affine mirror = Mirror(fold, way);
	Region flap = paper.Cut(fold, -way).Move(mirror);
	if (front) {
		Region whole(Rect{middle.x - seam, book.y - seam, book.width / 2 + 2 * seam, book.height + 2 * seam});
		GetSheet(front)->ShowPart({}, whole.Cut(fold + way * seam, way));
	}
	if (back) {
		GetSheet(back)->ShowPart(mirror * Mirror(middle, {1, 0}), flap);
	}
	ShowShades(flap, fold, way);
}

void PageBook::ShowShades(const Region& flap, Vector2 fold, Vector2 way) {
	PageShade* low = GetShade(lowShade);
	PageShade* high = GetShade(highShade);
	low->Clear();
	high->Clear();
	Rect book = node->GetRect();
	float width = book.width / 2;
	Vector2 top(book.Center().x, book.Max().y);
	Vector2 bottom(book.Center().x, book.y);
	for (float side : {-1.f, 1.f}) {
		low->AddStrip(top, bottom, {side * gutter * width, 0}, Dark(shading * 0.6f), Dark(0));
	}
	GetSheet(low->node)->ShowPart({}, Region(book));
	GetSheet(high->node)->ShowPart({}, flap);
	if (flap.IsEmpty()) {
		return;
	}

	// The higher the paper, the wider its shadow on the others.
	float height = std::sqrt(std::max(1 - corner.x * corner.x / (width * width), 0.f));
	AddShadow(*low, flap.GetCorners(), 0.14f * width * height, Dark(shading * height));
	AddBend(*high, fold, way * width, Across(way) * (book.width + book.height), height);
	Affine mirror = Mirror(fold, way);
	high->AddStrip(mirror.Point(top), mirror.Point(bottom), mirror.Direction({gutter * width, 0}), Dark(shading * 0.6f), Dark(0));
}

// The pages keep together where the first of them stands, so that what the template has above them stays there.
void PageBook::SortPages(const std::vector<Node*>& topmost) {
	std::vector<Node*> order;
	for (const Paper& paper : papers) {
		for (Node* page : {paper.Front.Get(), paper.Back.Get()}) {
			if (page && std::find(topmost.begin(), topmost.end(), page) == topmost.end()) {
				order.push_back(page);
			}
		}
	}
	std::copy_if(topmost.begin(), topmost.end(), std::back_inserter(order), [](Node* page) { return page != nullptr; });
	int first = int(node->GetChildCount());
	for (Node* page : order) {
		first = std::min(first, page->GetSiblingIndex());
	}
	for (size_t i = 0; i < order.size(); i++) {
		if (order[i]->GetSiblingIndex() != first + int(i)) {
			order[i]->SetSiblingIndex(first + int(i));
		}
	}
}

PageShade* PageBook::GetShade(Ref<PageShade>& shade) {
	if (!shade) {
		shade = Node::Create("shade", node)->Add<PageShade>();
		shade->SetTappable(false);
	}
	return shade;
}
