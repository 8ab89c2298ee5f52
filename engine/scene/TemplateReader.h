#pragma once

#include "engine/scene/Template.h"
#include "engine/storage/Json.h"

#include <string>
#include <string_view>
#include <vector>

// Reads the text of one template into a tree of nodes. Used by Template only.
class TemplateReader {
public:
	TemplateReader(const std::string& text, const std::string& source, std::vector<std::string>& problems);
	std::vector<Node*> Read();
	void Report(int line, const std::string& problem);
	// Tells the log, but only once: several bundles can hold the same file.
	static void Report(std::vector<std::string>& problems, const std::string& problem);

private:
	// A field as it was written; set when the whole tree is there, since it may refer to any part of it.
	struct Field {
		Component* component;
		std::string name;
		Json value;
		int line;
	};

	// The kinds of lines.
	void ReadLine(std::string_view text);
	void LeaveOut(size_t level);
	void ReadMore(size_t level);
	void ReadObject(size_t level);
	void ReadFields();
	void CloseBelow(size_t level);

	Node* FindPlace(std::string_view name, const std::string& used);
	void SetPlace(Node* node, const std::string& key, const Json& value);
	Component* FindOrAdd(Node* node, const std::string& name);
	void SetFields();
	void BindByName(Node* node);
	void BindByName(Node* node, std::string_view name, const ValueType& type, char* target);

	// These raise an Error with the reason when the value doesn't fit.
	void Fill(const ValueType& type, void* target, const Json& value, const Field& field);
	void FillList(const ValueType& type, void* target, const Json& value, const Field& field);
	void FillRecord(const ValueType& type, void* target, const Json& value, const Field& field);
	void FillReference(const ValueType& type, void* target, const Json& value, const Field& field);
	Node* FindObject(const Component* from, const std::string& path) const;

	// Pieces of a line.
	void SkipBlanks();
	bool AtEnd() const { return at >= text.size() || text[at] == '#'; }
	std::string ReadWord(std::string_view stops);
	std::string ReadName();
	std::string ReadQuoted();
	Json ReadValue(bool isInside = false);
	Json ReadList();
	Json ReadRecord();
	static Json Plain(const std::string& word);

	const std::string whole;
	const std::string source;
	std::vector<std::string>& problems;
	std::string_view text; // the current line
	size_t at = 0;
	int line = 0;

	std::vector<Node*> roots;
	std::vector<Node*> open; // the node of each level of indentation that the next lines can go below
	std::vector<Component*> openComponents; // the last component of each
	std::vector<Field> fields;
};
