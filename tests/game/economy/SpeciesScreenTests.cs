/*
 * Follows three species through the collection screen: one found beforehand, one found while the
 * screen is open and one found while another popup is. The steps build on each other in a single
 * game, and DisplayedSpecies in the settings records who has already been shown. The waits matter,
 * since the screen takes up a change only as frames pass.
 */
namespace Tarvello.Tests;

/// <summary>The collection of creatures.</summary>
public sealed class SpeciesScreenTests
{
    [Fact]
    public void WhoIsFoundShowsHisBonusAndAppearsOnce()
    {
        // Research 1 leads to species 12 and asks for level 7, which is where the 7 on Charnia's
        // card and the research named in its description come from.
        using var game = new ScreensGame(
            researches: [new() { Id = 1, Name = "RESEARCH_EYES_OPEN", SpecieIdToUnlock = 12, Requirements = new Requirements { Level = 7 } }],
            ages: [new() { Id = 1, Type = AgeType.Archean }]);
        GameManager.Species.Initialize(new GameSave { Species = [Specie(11, "SPECIE_LUCA", Rarity.Common), Specie(12, "SPECIE_CHARNIA", Rarity.Legendary),
            Specie(13, "SPECIE_BANGIA", Rarity.Rare)] });
        GameManager.Player.UnlockSpecie(11);
        game.Show(PopAbleType.Species);
        game.Wait(1);
        Assert.StartsWith("1 ", game.Text("Species/Found"));
        Assert.Equal("+5% " + IconStringGetter.GetIcon(TextIcon.Watt), game.Text("Luca/Gain"));
        Assert.Equal((true, false, false), (IsFound(game, "Luca"), IsFound(game, "Charnia"), IsFound(game, "Bangiomorpha")));
        Assert.Contains("7", game.Text("Charnia/Level"), StringComparison.Ordinal);
        // Only the species that is found is noted as shown; the locked cards beside it are not.
        Assert.Equal([11], GameMaster.Settings.DisplayedSpecies);
        game.Click("Charnia");
        game.Wait(0.3);
        Assert.Contains("Research: Eyes Open", game.Text("About/Text"), StringComparison.Ordinal);

        // Its research ends while the player looks.
        GameManager.Player.UnlockSpecie(12);
        // The screen isn't opened again: the open one has to notice the new species by itself.
        game.Wait(1);
        Assert.True(IsFound(game, "Charnia"));
        Assert.StartsWith("2 ", game.Text("Species/Found"));
        Assert.Equal([11, 12], GameMaster.Settings.DisplayedSpecies);

        // Whoever is found while the player reads something else waits for him.
        GameMaster.PopupManager.HideAll();
        game.Wait(1);
        game.Show(PopAbleType.Settings);
        GameManager.Player.UnlockSpecie(13);
        game.Wait(1);
        // The settings are still open, so the discovery is held back until they are closed.
        Assert.False(game.IsShown("New Species/Discovery"));
        GameMaster.PopupManager.HideAll();
        game.Wait(1);
        Assert.True(game.IsShown("New Species/Discovery"));
    }

    /// <summary>
    /// Each card has this group, found or not, and only its opacity tells them apart. The
    /// comparison is exact, so a half-visible one counts as not found.
    /// </summary>
    private static bool IsFound(ScreensGame game, string name) => game.Find(name + "/Found").Get<CanvasGroup>()!.Alpha == 1;

    private static Specie Specie(int id, string name, Rarity rarity) =>
        new() { Id = id, Name = name, Rarity = rarity, BelongAge = AgeType.Archean, CurrencyTypeModifier = CurrencyType.Watts, Modifier = 0.05f };
}
