#pragma once

// RECORD lists the members of a struct once, for templates, JSON and the log.
// RECORD(a, b, c) in a struct gives it Members(self, visit), which calls visit("a", self.a) and so on, in this order.
// RECORD_OF(Base, a, b) visits the members of Base first. Up to 340 members.

#define MEMBERS_AGAIN ()
#define MEMBERS_EXPAND(...) MEMBERS_EXPAND3(MEMBERS_EXPAND3(MEMBERS_EXPAND3(MEMBERS_EXPAND3(__VA_ARGS__))))
#define MEMBERS_EXPAND3(...) MEMBERS_EXPAND2(MEMBERS_EXPAND2(MEMBERS_EXPAND2(MEMBERS_EXPAND2(__VA_ARGS__))))
#define MEMBERS_EXPAND2(...) MEMBERS_EXPAND1(MEMBERS_EXPAND1(MEMBERS_EXPAND1(MEMBERS_EXPAND1(__VA_ARGS__))))
#define MEMBERS_EXPAND1(...) MEMBERS_EXPAND0(MEMBERS_EXPAND0(MEMBERS_EXPAND0(MEMBERS_EXPAND0(__VA_ARGS__))))
#define MEMBERS_EXPAND0(...) __VA_ARGS__
#define MEMBERS_EACH(action, ...) __VA_OPT__(MEMBERS_EXPAND(MEMBERS_STEP(action, __VA_ARGS__)))
#define MEMBERS_STEP(action, first, ...) action(first) __VA_OPT__(MEMBERS_NEXT MEMBERS_AGAIN(action, __VA_ARGS__))
#define MEMBERS_NEXT() MEMBERS_STEP

#define MEMBERS_VISIT(member) visit(#member, self.member);

#define RECORD(...) \
	template <class Self, class Visit> \
	static void Members([[maybe_unused]] Self& self, [[maybe_unused]] Visit&& visit) { \
		MEMBERS_EACH(MEMBERS_VISIT, __VA_ARGS__) \
	}

#define RECORD_OF(Base, ...) \
	template <class Self, class Visit> \
	static void Members(Self& self, Visit&& visit) { \
		Base::Members(self, visit); \
		MEMBERS_EACH(MEMBERS_VISIT, __VA_ARGS__) \
	}

// A type whose members RECORD or COMPONENT describes.
template <class T>
concept HasMembers = requires(T& value) { T::Members(value, [](const char*, auto&) {}); };
