#include "game/foundation/Pool.h"

#include "game/foundation/Utilities.Nodes.h"

Node* QuillBarrow::CopyPoolItem(Node* item) {
	Node* copy = Utilities::InstantiateFarFromHome(item);
	copy->SetActive(false);
	copy->SetPosition(item->GetPosition());
	return copy;
}
