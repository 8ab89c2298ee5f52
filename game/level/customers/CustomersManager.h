#pragma once

#include "engine/core/Action.h"
#include "game/foundation/SingletonPersistent.h"
#include "game/level/customers/OrderFoodPanel.h"
#include "game/level/data/CustomerItemDataInRest.h"
#include "game/level/data/FoodOrder.h"
#include "engine/motion/Tween.h"

#include <map>

namespace QuillBarrow {
	class CallInterval;
	class SpineController;
}

namespace Gameplay {
	// The guests of a level: who comes when and to which place, how they walk, wait, eat and leave. It also deals out the
	// level's orders, and finds the customer who wants a dish. Customers go by their names.
	//
	//	CustomersManager::Instance()->FindPanel("Burger", [](OrderFoodPanel* panel, int index) { ... });
	//
	// The characters are made with their restaurant, and come to all levels that are played while it stays loaded.
	class CustomersManager : public SingletonPersistent<CustomersManager> {
	public:
		struct Customer {
			Ref<Node> go;
			std::shared_ptr<OrderFoodPanel> panel;
			std::shared_ptr<QuillBarrow::SpineController> spine;
		};
		// What a restaurant has for its customers.
		struct CustomerReferences {
			Ref<Node> customersFatherTransform_s;
			CustomerItemDataInRest customerItemDataInRest;
		};

		CustomersManager();
		~CustomersManager() override;

		static constexpr int HIDE_POSITION_X = 1300; // out of sight, to the left or right; on long phones they go further

		// --- loading (CustomersManager.Loading.cpp) ---
		// Nothing when a row of the file is wrong; raises an error when the file can't be read.
		static std::optional<CustomerItemDataInRest> ReadListCustomerItemData(int restaurant);
		// Makes the restaurant's customers. False when that fails.
		bool LoadCustomers(int restaurant);
		// Puts the customers into the restaurant, out of sight.
		void SetupCustomers(int restaurant, Node* customersFatherTransform);
		// Hangs all orders at the same height, whatever the screen's shape.
		void PlaceBubbles();
		// What the current restaurant has; null when it isn't loaded.
		const CustomerReferences* GetCurrentCustomerReferences() const;
		void ForceHappySpineTime(const std::string& cus, QuillBarrow::SpineController* cusSpine);
		// A restaurant is unloaded; -1: all of them.
		void Dispose(int rest);

		// --- the level's course (CustomersManager.cpp) ---
		void OnSetupLevel();
		void ResetFireCallInterval();
		float GetDelayFirstCusTime() const;
		// The first customers come when the stage wants them, or at once.
		void CallFirst();
		void CallFirstAtOnce();
		// The additional ones of an offer come.
		void CallMore();
		// Calls end - start customers, who come one after the other.
		void CallOutCustomers(int start, int end);
		// Calls one for each free place.
		void FireAllCustomerToEmptyPos();
		int GetEmptyPosCount() const;
		int GetEmptyPositionIndex() const; // -1 when there is none
		int GetEmptyPositionIndexRandom() const;
		std::string GetInactiveCus() const; // who may come next; empty when all are there
		int GetActiveCount() const;
		// Lets a customer come in. False when no customer, order or place is free.
		bool Fire();
		void GoOffAllForGameOver(bool happy);
		void OnShutdown();
		void KillTweenerDelayFirstCus();

		// --- what happens to them ---
		void OnReachedIdle(const std::string& cus_s, bool callSound);
		void OnReachedSad(const std::string& cus_s);
		void OnReachedAngry(const std::string& cus_s);
		void OnCompletedServeItem(const std::string& cus_s);
		// After a whole run of quick serves, everybody who waits is glad with the player.
		void CheerAll();
		void OnOrderCompleted(const std::string& cus_s, bool doneByTutorial);
		const Customer& SetCustomerGoOut(const std::string& cus_s);
		void OnOrderTimeOver(const std::string& cus_s);
		// Sorts the standing customers by who covers whom.
		void SetSiblingCus();
		void SetTargetNoneAllCus();
		// The customer whose patience ran out last.
		static const Customer& GetCustomerGoOut() { return Instance()->customerGoOut; }

		// --- orders still to come (CustomersManager.Orders.cpp) ---
		FoodOrders GetOrders();
		// Null when none is left.
		const FoodOrder* GetNextOrder();
		std::optional<FoodOrders> CalculateOrdersWhenUseMustStartOrders(FoodOrder& mustBeOrder);
		// Keeps the dishes that a leaving customer didn't get. AddOrderMissQueue lets other customers ask for them.
		void CacheOrderMiss(const FoodOrder& list);
		void AddOrderMissQueue();
		void ClearListOrdersMiss();
		void GainOrdersInEndless();
		int GetTotalOrdersCount() const;
		int GetRemainOrdersCount() const;
		int GetRemainCustomersCount() const;
		static std::string LogOrders(const FoodOrders& bubbles, bool printEditor);
		std::string OrdersLog;

		// --- orders on the screen (CustomersManager.Bubbles.cpp) ---
		Node* CreateFoodOrderPanel(const std::string& cus_s, Node* go);
		void ResetFoodOrderPanel(const std::string& cus_s, Node* orderFoodPanel);
		void SetOrderFoodsToPanel(const std::string& cus_s, const FoodOrder& foodNames);
		std::vector<OrderFoodPanel*> GetCurrentActiveBubbles() const;
		// The least patient first.
		std::vector<OrderFoodPanel*> GetCurrentOrderedActiveBubbles() const;
		// Whether anybody waits who has use for groceries, or for a lollipop.
		bool HasBubbleActiveAndNotCompleted() const;
		bool HasUseForLollipop() const;
		Vector3 GetAnyScaleBubbleValid() const;
		// Gives the dish to the least patient customer who wants it. Tells whose order that is, and the place in it; null and -1
		// when nobody wants the dish.
		bool FindPanel(const std::string& serveItemName, Action<OrderFoodPanel*, int> result);
		int GetAndResetCoinAllBubbles(bool flyCoinUpEffect);
		// To the least patient customer who has use for it.
		void GiveLollipop();
		// To everybody who has use for them.
		void GiveGroceries(bool isLesson);
		void ActiveBoost_HappyHour(bool active);
		void FullFillAllOrderBar();
		// Only the bars of customers who wait on although their patience is over.
		void FullFillEmptyOrderBars();

	protected:
		void OnCreate() override;
		void OnUpdate() override;

	private:
		static void SetX(Node* customer, float x);
		float GetX(int position) const;
		// Beyond the edge of the screen.
		float GetHidePositionX(const Customer& customer) const;
		std::vector<int> GetEmptyPositions() const;
		// Raises an error when there is nobody of that name.
		Customer& GetCustomer(const std::string& name);
		// The orders of customers who are on the screen.
		std::vector<OrderFoodPanel*> GetVisiblePanels() const;
		void ShowMood(const std::string& cus_s, const std::string& animation);
		void Speak(const std::string& cus_s, CustomerSound sound);
		void ForgetCalls();
		// To be called whenever a place or a character may have become free. Nobody comes while one of them is missing.
		void CallNextCustomer();
		Customer MakeCustomer(const std::string& name);
		FoodOrders GetOrdersThatBeginAsTheTutorial();
		void UpdateMove(const std::string& name, Customer& customer);
		void UpdateAnimationState(const std::string& name, Customer& customer);
		void OnGoOffDone();
		void MoveCusOut();
		struct Farewell {
			bool isHappy = false;
			// Who is still coming in walks on to the far side, and who stands leaves to the right, where MOVE_TARGET_NONE lies.
			bool isCrossing = false;
		};
		void SendOff(const std::string& name, Farewell farewell);

		std::map<std::string, Customer> customers_s;
		std::map<int, CustomerReferences> references_s; // by restaurant
		Customer customerGoOut;
		FoodOrders orders_s;
		FoodOrders orders_miss;
		size_t missesAskedAgain = 0; // how many of orders_miss follow after orders_s
		int nextOrderIndex = 0;
		std::unique_ptr<QuillBarrow::CallInterval> shoppingCallInterval; // one customer at a time
		int idleTimesToHappy = 3;
		float moveSpeed = 400; // units in a second
		int positionsNumber = 0;
		Ref<Node> currentFather;
		int cusNumber = 0;
		Tween tweenDelayFirstCus;
		int customersServedDoneCount = 0; // also who left without a dish

		COMPONENT(CustomersManager, SingletonPersistent<CustomersManager>, idleTimesToHappy, moveSpeed)

		// --- nothing calls these yet ---
	public:
		// The restaurant's characters, on the screen or not, by name.
		static const std::map<std::string, Customer>& GetCustomers() { return Instance()->customers_s; }
		// CallMore, CallFirstAtOnce or CallFirst.
		void FireAll(bool isNeedMoreCus, bool ignoredDelayFirstCus);
		// An endless level's next step has its own time between customers. Nothing changes yet with pre.
		void OnNextEndlessLevel(bool pre);
		// A customer leaves.
		void GoOff(const std::string& cus_s, bool happy, bool forceCusGoingOnToGoOff);
		// GiveGroceries or GiveLollipop.
		void ActiveBoost_LollipopOrGroceries(bool isGroceries, bool useByTutorial);
		// The patience of everybody who waits begins anew.
		void ReRunBarActiveCus();
		void InactiveBubbleThatOutOfTime();
	};
}
