/*
 * Has no members, so implementing it only marks a type.
 */
namespace Tarvello.MiniGames;

public interface IMiniGame;
