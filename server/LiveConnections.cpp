#include "server/LiveConnections.h"

using namespace Server;

void LiveConnections::Add(LiveConnection& connection, const Visitor& visitor) {
	Remove(connection);
	connection.visitor = visitor;
	players[visitor.player].insert(&connection);
}

void LiveConnections::Remove(LiveConnection& connection) {
	SetTeam(connection, 0);
	Remove(players, connection.visitor.player, connection);
}

void LiveConnections::SetTeam(LiveConnection& connection, int team) {
	Remove(teams, connection.team, connection);
	connection.team = team;
	if (team != 0) {
		teams[team].insert(&connection);
	}
}

LiveConnections::Group LiveConnections::OfPlayer(int player) const {
	return Find(players, player);
}

LiveConnections::Group LiveConnections::OfTeam(int team) const {
	return Find(teams, team);
}

LiveConnections::Group LiveConnections::Find(const Groups& groups, int number) {
	auto found = groups.find(number);
	return found == groups.end() ? Group() : found->second;
}

void LiveConnections::Remove(Groups& groups, int number, LiveConnection& connection) {
	auto found = groups.find(number);
	if (found != groups.end() && found->second.erase(&connection) && found->second.empty()) {
		groups.erase(found);
	}
}
