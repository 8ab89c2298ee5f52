#pragma once

#include "engine/core/Node.h"

namespace Nim::Tools {
	// The base of the few controllers of which a scene may hold several: the first one created stays, and the others
	// destroy their objects without a word. With IsDontDestroyOnLoad the one that stays outlives its scene.
	// Derived classes that have steps of their own call Base::OnCreate and Base::OnDestroy in them.
	template <class T>
	class Singleton : public Component {
	public:
		// Empty when there is none. Using it then ends the current callback with an error.
		static const Ref<T>& Instance() { return instance; }
		// The IsDontDestroyOnLoad of the controller that was created last.
		static inline bool INeedDontDestroy = false;

	protected:
		void OnCreate() override;
		void OnDestroy() override;

	private:
		static inline Ref<T> instance;
		bool IsDontDestroyOnLoad = false;

		COMPONENT_BASE(Singleton, Component, IsDontDestroyOnLoad)
	};

	template <class T>
	void Singleton<T>::OnCreate() {
		INeedDontDestroy = IsDontDestroyOnLoad;
		if (instance) {
			node->Destroy();
			return;
		}
		instance = static_cast<T*>(this);
		if (INeedDontDestroy) {
			node->SurviveSceneChange();
		}
	}

	template <class T>
	void Singleton<T>::OnDestroy() {
		if (instance.Get() == this) {
			instance = nullptr;
		}
	}
}
