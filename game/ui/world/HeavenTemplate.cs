using SkiaSharp;

namespace Tarvello;

/// <summary>The place above the clouds where the soul of the god rests, with the ways to everything else that stands up here.</summary>
internal static class HeavenTemplate
{
    public static SceneObject Create() => new SceneObject("Heaven", new Canvas { OverridesSorting = true, Order = -1000 }, new WorldCamera(), new CameraBehaviour(), new HeavenView(
    [
        new SoulOfTheGodButtonBehaviour { Place = new(0, 382), Width = 425, Shade = SKColor.Parse("#FFB23E") },
        new GuildsButtonBehaviour { Place = new(-202, 644) },
        new HeavenPlace("Species Lab", "HEAVEN_SPECIES", "things/places/species") { Place = new(202, 694), Open = static () => Screens.Open(PopAbleType.Species) },
        new GluttonyButtonBehaviour { Place = new(-202, 894) },
        new HeavenPlace("Shop", "HEAVEN_SHOP", "things/places/shop") { Place = new(202, 932), Open = static () => Screens.Open(PopAbleType.Shop, TargetPlace.GameShopBasic) },
        new HeavenPlace("Guild Party", "HEAVEN_PARTY", "things/places/party")
        {
            Place = new(-202, 1140), RequiredLevel = static () => GameManager.Backend.NetworkConfiguration.GuildsUnlockLevelV2, Open = GuildPartyButtonBehaviour.OnClick,
        },
        new HellMineButtonBehaviour { Place = new(202, 1176) },
    ])).Fill();
}
