#pragma once

#include <cstdio>
#include <cstdlib>
#include <string>
#include <utility>

// Adds a thing to a map that features fill from their own files before the program starts: REGISTER_STORE and its like do so.
// When two things have one name, only one of them would ever be used, so the program ends and says which name it is.
template <class Things>
bool MakeKnown(Things& things, const std::string& name, typename Things::mapped_type thing) {
	if (!things.emplace(name, std::move(thing)).second) {
		std::fprintf(stderr, "\"%s\" is made known twice\n", name.c_str());
		std::_Exit(1);
	}
	return true;
}
