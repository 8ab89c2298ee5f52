#include "game/data/DataManagerBase.h"

#include "engine/storage/Json.h"
#include "game/data/DataUtils.h"

namespace {
	template <class T>
	using Values = DataManagerBase::Values<T>;

	// The dictionary of this text or, when it is empty, of the document in the preferences.
	template <class T>
	Values<T> Read(const std::string& text, const std::string& storageKey) {
		if (text.empty()) {
			return DataUtils::ReadDocument<Values<T>>(storageKey);
		}
		try {
			return Json::Read<Values<T>>(text, storageKey).value_or(Values<T>());
		} catch (const std::exception& error) {
			DataUtils::LogException(error);
			return {};
		}
	}

	template <class T>
	Values<T>& Load(std::optional<Values<T>>& values, const std::string& storageKey) {
		if (!values) {
			values = Read<T>({}, storageKey);
		}
		return *values;
	}

	template <class T>
	T Find(const Values<T>& values, const std::string& key) {
		auto found = values.find(key);
		return found == values.end() ? T() : found->second;
	}
}

DataManagerBase::Values<int>& DataManagerBase::Ints() {
	return Load(intValues, GetIntStorageKey());
}

DataManagerBase::Values<float>& DataManagerBase::Floats() {
	return Load(floatValues, GetFloatStorageKey());
}

DataManagerBase::Values<std::string>& DataManagerBase::Strings() {
	return Load(stringValues, GetStringStorageKey());
}

int DataManagerBase::GetInt(const std::string& key, int missing) {
	if (!Ints().contains(key)) {
		SetInt(key, missing);
	}
	return GetInt(key);
}

std::string DataManagerBase::GetString(const std::string& key, const std::string& missing) {
	if (!Strings().contains(key)) {
		SetString(key, missing);
	}
	return GetString(key);
}

int DataManagerBase::GetInt(const std::string& key) {
	return Find(Ints(), key);
}

float DataManagerBase::GetFloat(const std::string& key) {
	return Find(Floats(), key);
}

std::string DataManagerBase::GetString(const std::string& key) {
	return Find(Strings(), key);
}

void DataManagerBase::SetInt(const std::string& key, int value) {
	Ints()[key] = value;
	if (!isOnlyInMemory) {
		SetIntSync(key, value);
		DataUtils::SetString(GetIntStorageKey(), IntValuesToJson());
	}
}

void DataManagerBase::SetFloat(const std::string& key, float value) {
	Floats()[key] = value;
	if (!isOnlyInMemory) {
		SetFloatSync(key, value);
		DataUtils::SetString(GetFloatStorageKey(), FloatValuesToJson());
	}
}

void DataManagerBase::SetString(const std::string& key, const std::string& value) {
	Strings()[key] = value;
	if (!isOnlyInMemory) {
		SetStringSync(key, value);
		DataUtils::SetString(GetStringStorageKey(), StringValuesToJson());
	}
}

bool DataManagerBase::HasKey(const std::string& key) {
	return Ints().contains(key) || Floats().contains(key) || Strings().contains(key);
}

void DataManagerBase::Delete(const std::string& key) {
	bool hadInt = Ints().erase(key) > 0;
	bool hadFloat = Floats().erase(key) > 0;
	bool hadString = Strings().erase(key) > 0;
	if (isOnlyInMemory) {
		return;
	}
	if (hadInt) {
		DataUtils::SetString(GetIntStorageKey(), IntValuesToJson());
		DataUtils::DeleteIntSync(*this, key);
	}
	if (hadFloat) {
		DataUtils::SetString(GetFloatStorageKey(), FloatValuesToJson());
		DataUtils::DeleteFloatSync(*this, key);
	}
	if (hadString) {
		DataUtils::SetString(GetStringStorageKey(), StringValuesToJson());
		DataUtils::DeleteStringSync(*this, key);
	}
}

void DataManagerBase::DeleteAll() {
	intValues.emplace();
	floatValues.emplace();
	stringValues.emplace();
	if (!isOnlyInMemory) {
		DataUtils::SetString(GetIntStorageKey(), "");
		DataUtils::SetString(GetFloatStorageKey(), "");
		DataUtils::SetString(GetStringStorageKey(), "");
	}
}

void DataManagerBase::LoadAllDatas(const std::string& intText, const std::string& floatText, const std::string& stringText) {
	intValues = Read<int>(intText, GetIntStorageKey());
	floatValues = Read<float>(floatText, GetFloatStorageKey());
	stringValues = Read<std::string>(stringText, GetStringStorageKey());
}

std::string DataManagerBase::IntValuesToJson() {
	return ToJson(Ints());
}

std::string DataManagerBase::FloatValuesToJson() {
	return ToJson(Floats());
}

std::string DataManagerBase::StringValuesToJson() {
	return ToJson(Strings());
}

void DataManagerBase::SetIntSync(const std::string& key, int value) {
	DataUtils::SetIntSync(*this, key, value);
}

void DataManagerBase::SetFloatSync(const std::string& key, float value) {
	DataUtils::SetFloatSync(*this, key, value);
}

void DataManagerBase::SetStringSync(const std::string& key, const std::string& value) {
	DataUtils::SetStringSync(*this, key, value);
}

// --- nothing calls these yet ---

float DataManagerBase::GetFloat(const std::string& key, float missing) {
	if (!Floats().contains(key)) {
		SetFloat(key, missing);
	}
	return GetFloat(key);
}
