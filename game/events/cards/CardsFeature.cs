namespace Tarvello;

/// <summary>Boards of cards in events.</summary>
internal sealed class CardsFeature : Feature
{
    public CardsFeature() => OpenCalls.OnAnswer("/users/newEvents/openCard", CardGame.Book);
}
