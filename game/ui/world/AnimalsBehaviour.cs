namespace Tarvello;

/// <summary>Creatures come to live in the world once the research that made them is completed.</summary>
public sealed class AnimalsBehaviour : Component
{
    internal Specie[] _animals = [];

    public void Refresh()
    {
        foreach (var animal in _animals)
            animal.Object.ChangeActive(GameManager.Researches.GetById(animal.ResearchId) is { IsCompleted: true });
    }

    protected override void OnEnable()
    {
        Listen(EventManager.OnResearchesStateChanged, Refresh);
        Refresh();
    }

    internal readonly record struct Specie(int ResearchId, SceneObject Object);
}
