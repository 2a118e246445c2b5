#pragma once

namespace tumbro {

void PrepareVideos();

}  // namespace tumbro
