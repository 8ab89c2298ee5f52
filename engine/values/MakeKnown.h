#pragma once

#include <cstdio>
#include <cstdlib>
#include <string>
#include <utility>

// Puts a thing into a list that features fill from their own files before the program starts: what REGISTER_STORE and its like
// do. A name that was copied along would silently switch one of the two off, so the program ends and says which name it is.
template <class Things>
bool MakeKnown(Things& things, const std::string& name, typename Things::mapped_type thing) {
	if (!things.emplace(name, std::move(thing)).second) {
		std::fprintf(stderr, "\"%s\" is made known twice\n", name.c_str());
		std::_Exit(1);
	}
	return true;
}
