#pragma once

#include "engine/core/Component.h"
#include "game/contests/CompetitionModels.h"
#include "game/contests/ItemRanking.h"

class ListView;

namespace EventQM {
	// What both lists of a competition do: they show names and faces as soon as those are known.
	class RivalList : public Component {
	public:
		// Shows the list anew, since its rows or what is known of their players have changed.
		virtual void InitOrReloadScrollView() = 0;

	protected:
		void OnCreate() override;
		void OnEnable() override;
		void OnDisable() override;
		static void AskForMembers(const std::vector<ItemRanking>& rows);

		Ref<ListView> scrollLeader;

	private:
		void OnMemberData();

		COMPONENT(RivalList, Component, scrollLeader)
	};
}
