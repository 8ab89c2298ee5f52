#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/core/EnumNames.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/WiredCall.h"

enum class TriggerKind { Down, Up, Click, Enter, Exit, BeginDrag, Drag, EndDrag };
ENUM_NAMES(TriggerKind, "down", "up", "click", "enter", "exit", "beginDrag", "drag", "endDrag")

// Calls a listener for any touch on its node, where no class of its own is worth it:
//
//	trigger->Add(TriggerKind::Down, Action<const PointerEvent&>(this, &Fridge::OnPress));
class EventTrigger : public Component, public TakesPress, public TakesClick, public TakesDrag, public TakesHover {
public:
	struct Entry {
		TriggerKind kind = TriggerKind::Click;
		std::vector<WiredCall> calls;
		RECORD(kind, calls)

		Listeners<const PointerEvent&> callback;
	};
	// One entry for each kind of touch that somebody listens to.
	std::vector<Entry> entries;

	void Add(TriggerKind kind, Action<const PointerEvent&> listener);
	template <class Owner, class Operation>
	void Add(TriggerKind kind, Owner* owner, Operation operation) {
		Add(kind, Action<const PointerEvent&>(owner, operation));
	}
	bool Has(TriggerKind kind) const;
	void Clear() { entries.clear(); }

	bool WantsPress() const override { return Has(TriggerKind::Down) || Has(TriggerKind::Up); }
	bool WantsClick() const override { return Has(TriggerKind::Click); }
	bool WantsDrag() const override { return Has(TriggerKind::BeginDrag) || Has(TriggerKind::Drag) || Has(TriggerKind::EndDrag); }
	bool WantsHover() const override { return Has(TriggerKind::Enter) || Has(TriggerKind::Exit); }

	void OnPointerDown(const PointerEvent& event) override { Run(TriggerKind::Down, event); }
	void OnPointerUp(const PointerEvent& event) override { Run(TriggerKind::Up, event); }
	void OnPointerClick(const PointerEvent& event) override { Run(TriggerKind::Click, event); }
	void OnPointerEnter(const PointerEvent& event) override { Run(TriggerKind::Enter, event); }
	void OnPointerExit(const PointerEvent& event) override { Run(TriggerKind::Exit, event); }
	void OnBeginDrag(const PointerEvent& event) override { Run(TriggerKind::BeginDrag, event); }
	void OnDrag(const PointerEvent& event) override { Run(TriggerKind::Drag, event); }
	void OnEndDrag(const PointerEvent& event) override { Run(TriggerKind::EndDrag, event); }

	COMPONENT(EventTrigger, Component, entries)

private:
	void Run(TriggerKind kind, const PointerEvent& event);
};
