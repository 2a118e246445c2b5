#pragma once

namespace tumbro {

void PreparePictures();  // the home's page of pictures, and the jigsaw

}  // namespace tumbro
