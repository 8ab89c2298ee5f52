#pragma once

#include "server/Call.h"

#include <set>
#include <unordered_map>

namespace Server {
	// A game that listens: it sends and gets events as long as it is connected, in the form of Socket.IO 2.
	class LiveConnection {
	public:
		virtual ~LiveConnection() = default;
		virtual void Send(std::string text) = 0;
		virtual void Close() = 0;

		const Visitor& GetVisitor() const { return visitor; }
		int GetTeam() const { return team; } // whose news it hears; 0 for none

	private:
		friend class LiveConnections;
		Visitor visitor;
		int team = 0;
	};

	// All games that listen. Those of a player or a team are found without looking at the others, however many there are.
	class LiveConnections {
	public:
		using Group = std::set<LiveConnection*>;

		void Add(LiveConnection& connection, const Visitor& visitor);
		void Remove(LiveConnection& connection);
		void SetTeam(LiveConnection& connection, int team);

		// These give a copy, since a game that is told something may leave at once.
		Group OfPlayer(int player) const;
		Group OfTeam(int team) const;

	private:
		using Groups = std::unordered_map<int, Group>;
		static Group Find(const Groups& groups, int number);
		static void Remove(Groups& groups, int number, LiveConnection& connection);

		Groups players;
		Groups teams;
	};
}
