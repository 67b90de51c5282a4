// Who fills which page of the managed interface, by its id. The layout is there already when the function is called;
// with refresh the page's data have changed and its controls stay.
#pragma once

#include <functional>
#include <map>

class ManagedInterface;

std::map<int, std::function<void(ManagedInterface&, bool refresh)>>& GetPageBuilders();

// Connects the toolkit with the table, and fills it. Called once at start.
void RegisterManagedPages();
