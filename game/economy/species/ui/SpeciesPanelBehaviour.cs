/*
 * Builds the collection page: a count and a bar of how many creatures are found, above a list with
 * one cell for each age. Create puts the page together, Setup fills it and scrolls to the first
 * age of interest, and an unlocked creature refreshes both progress and list. The cells and their
 * heights come from AgeSpeciesSubPanelBehaviour.
 */
namespace Tarvello;

/// <summary>The collection of all creatures: a walk down through time, one eon below the other.</summary>
public sealed class SpeciesPanelBehaviour : PopableObject
{
    private const float HeadHeight = 58;

    internal readonly VirtualList _loopScrollRect = new() { Cell = AgeSpeciesSubPanelBehaviour.Create, HeightOf = AgeSpeciesSubPanelBehaviour.HeightOf };
    internal readonly Bar _currentProgress = new(Look.GoldBar with { Track = Look.GoldBar.Track with { Corners = 11 },
        Fill = Look.GoldBar.Fill with { Corners = 11 } });
    internal readonly Label _currentProgressText = new("", Look.Amount with { Align = TextAlign.Right });

    public static SceneObject Create()
    {
        var panel = new SpeciesPanelBehaviour { IsTopBarVisible = true, HideAll = true };
        return Look.Page("Species", panel, "SPECIES_HEADER",
            new SceneObject("Found", panel._currentProgressText).Size(190, 36).At(Anchor.TopRight, -8, -4),
            new SceneObject("Progress", panel._currentProgress).FillTop(22, 11, 8, 212),
            Look.List("Collection", panel._loopScrollRect).Fill(-16, HeadHeight, -16, -16));
    }

    public override void Setup(object? parameter)
    {
        SetupProgress();
        var ages = GameManager.Ages.GetAll();
        _loopScrollRect.RefillFromStart(ages);
        // The first match in the list's order wins: with an unseen creature at index 2 and the
        // current age at 5 it goes to 2. No match gives -1, which becomes the top. The list has to
        // be filled before.
        _loopScrollRect.ScrollTo(Math.Max(0, ages.FindIndex(IsOfInterest)));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnSpecieUnlocked, OnSpecieUnlocked);
    }

    private void SetupProgress()
    {
        var (found, all) = (GameManager.Species.GetCurrentlyUnlocked(), GameManager.Species.GetTotalSpeciesCount());
        _currentProgressText.Text = GameManager.Language.Get("CURRENT_SPECIES_PROGRESS", found, all);
        _currentProgress.Fraction = GameManager.Species.GetCurrentUnlockProgress();
        // Sent on each refresh, after the label and the bar have their new values.
        EventManager.OnSpeciesPanelUpdateSpecies.Invoke();
    }

    /// <summary>Its eon may need another height now.</summary>
    private void OnSpecieUnlocked(int id)
    {
        SetupProgress();
        // No ScrollTo here, unlike in Setup: the player may be looking at another age.
        _loopScrollRect.Replace(GameManager.Ages.GetAll());
    }

    /// <summary>Somebody new is waiting there, or it is where the run stands.</summary>
    private static bool IsOfInterest(Age age) => age.Type == GameManager.Ages.CurrentAge()
        || GameManager.Species.GetSpeciesFromAge(age.Type).Exists(static specie => specie.IsUnlocked()
            && !GameMaster.Settings.DisplayedSpecies.Contains(specie.Id));
}
