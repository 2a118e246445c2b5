#pragma once
namespace tumbro {

void PrepareMenus();  // the village's menus, and the arrows that lead to them

}  // namespace tumbro
