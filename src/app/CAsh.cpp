#include "app/CAsh.h"

CAsh* pAsh = nullptr;
