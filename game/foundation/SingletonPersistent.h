#pragma once

#include "engine/core/Node.h"

// The base of the managers that live from start-up to the app's end: AudioManager, PopupManager, GameManager.
//
//	class AudioManager : public SingletonPersistent<AudioManager> {
//		COMPONENT(AudioManager, SingletonPersistent<AudioManager>)
//	protected:
//		void OnCreate() override { Base::OnCreate(); ... }
//	};
//
// The first one created stays. A later one logs an error and destroys its object at the frame's end; until then its own
// set-up still runs, so a derived class asks IsRegistered before it touches anything that all share.
// Nothing is made on demand: some scene or template must hold the manager.
template <class T>
class SingletonPersistent : public Component {
public:
	// Empty when there is none. Using it then ends the current callback with an error.
	static const Ref<T>& Instance() { return instance; }
	static bool IsInstanced() { return instance.IsAlive(); }

protected:
	void OnCreate() override;
	// False for a duplicate that is about to go.
	bool IsRegistered() const { return instance.Get() == this; }

private:
	static inline Ref<T> instance;

	COMPONENT_BASE(SingletonPersistent, Component)
};

template <class T>
void SingletonPersistent<T>::OnCreate() {
	if (!instance) {
		instance = static_cast<T*>(this);
	} else {
		Log::Error("Duplicate SingletonPersistent " + T::type.name + " at go: " + node->name + ". Origin go: " + instance->node->name);
		node->Destroy();
	}
	node->SurviveSceneChange();
}
