#pragma once
namespace tumbro {

// Deletes what the player has, here and in the cloud; a new player's records take its place. False when something on
// this device withstood: then the player goes on with the records in memory and may try again.
bool DeleteAccount();

}  // namespace tumbro
