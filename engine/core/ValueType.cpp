#include "engine/core/ValueType.h"

#include <atomic>
#include <charconv>
#include <memory>

namespace {
	char Lower(char letter) {
		return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter + 32) : letter;
	}

	template <class IsSame>
	const ValueType::Member* FindWhere(const std::vector<ValueType::Member>& members, size_t hint, IsSame isSame) {
		size_t count = members.size();
		for (size_t i = 0, place = hint < count ? hint : 0; i < count; i++, place = place + 1 < count ? place + 1 : 0) {
			if (isSame(members[place].name)) {
				return &members[place];
			}
		}
		return nullptr;
	}
}

const std::vector<ValueType::Member>& ValueType::Members() const {
	std::atomic_ref<const std::vector<Member>*> shared(members);
	if (const std::vector<Member>* known = shared.load(std::memory_order_acquire)) {
		return *known;
	}
	auto made = std::make_unique<std::vector<Member>>();
	list(*made);
	made->shrink_to_fit();
	// Two threads may get here at once: the first one's list stays, for as long as the program runs.
	const std::vector<Member>* known = nullptr;
	return shared.compare_exchange_strong(known, made.get()) ? *made.release() : *known;
}

const ValueType::Member* ValueType::FindMember(std::string_view name, bool mustBeExact, size_t hint) const {
	const std::vector<Member>& all = Members();
	const Member* member = FindWhere(all, hint, [name](std::string_view other) { return other == name; });
	if (!member && !mustBeExact) {
		member = FindWhere(all, hint, [name](std::string_view other) { return Types::IsSameName(other, name); });
	}
	return member;
}

void Types::Lister::Add(const char* name, const void* member, const ValueType& type) const {
	std::string_view text = name;
	if (text.ends_with('_')) {
		text.remove_suffix(1);
	}
	size_t offset = static_cast<const char*>(member) - static_cast<const char*>(record);
	members.push_back({text, offset, &type});
}

std::string Types::KeyText(int64_t key) {
	return std::to_string(key);
}

bool Types::ReadKey(std::string_view text, int64_t& key) {
	auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), key);
	return error == std::errc() && end == text.data() + text.size();
}

bool Types::IsSameName(std::string_view a, std::string_view b) {
	if (a.size() != b.size()) {
		return false;
	}
	for (size_t i = 0; i < a.size(); i++) {
		if (Lower(a[i]) != Lower(b[i])) {
			return false;
		}
	}
	return true;
}
