#include "galaxy/Door.h"

#include "app/CAsh.h"

Door& GetDoor() {
  return *pAsh->door;
}
