#pragma once

#include "engine/core/Node.h"

// The base of controllers that live with their scene: MapController, TopbarMap. The last one created is the instance, so
// that a screen may be built anew before the old one is gone. A template may set IsPersistence: then the first one stays,
// also through changes of the scene, and later ones destroy their objects.
// Derived classes that have steps of their own call Base::OnCreate and Base::OnDestroy in them.
template <class T>
class Singleton : public Component {
public:
	// Empty when there is none. Using it then ends the current callback with an error.
	static const Ref<T>& Instance() { return m_Instance; }

protected:
	void OnCreate() override;
	void OnDestroy() override;

private:
	static inline Ref<T> m_Instance;
	bool IsPersistence = false;

	COMPONENT_BASE(Singleton, Component, IsPersistence)
};

template <class T>
void Singleton<T>::OnCreate() {
	if (IsPersistence && m_Instance && m_Instance.Get() != this) {
		node->Destroy();
		return;
	}
	m_Instance = static_cast<T*>(this);
	if (IsPersistence) {
		node->SurviveSceneChange();
	}
}

template <class T>
void Singleton<T>::OnDestroy() {
	if (m_Instance.Get() == this) {
		m_Instance = nullptr;
	}
}
