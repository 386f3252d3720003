namespace Tarvello;

/// <summary>A finger that holds on to it may be drawn on to the next one. With the gamepad the directions do that while A is held.</summary>
internal interface IDrawnAlong;
