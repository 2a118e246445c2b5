// The timer component stands in the platform, because the trusted clock needs it too.
#pragma once
#include "platform/scene/Timer.h"
