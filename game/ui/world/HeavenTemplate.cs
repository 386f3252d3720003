namespace Tarvello;

/// <summary>The place above the clouds where the soul of the god rests, with the ways to everything else that stands up here.</summary>
internal static class HeavenTemplate
{
    public static SceneObject Create() => new SceneObject("Heaven", new Canvas { OverridesSorting = true, Order = -1000 }, new WorldCamera(), new CameraBehaviour(), new HeavenView(Places)).Fill();

    /// <summary>From far to near. They are made anew for each size of the window.</summary>
    private static HeavenPlace[] Places() =>
    [
        new SoulOfTheGodButtonBehaviour { Wide = new(0, 560, 1.45f), Tall = new(0, 390, 1), Screen = PopAbleType.SoulOfTheGodEnhancePanel },
        new GuildsButtonBehaviour { Wide = new(-520, 500, 1.12f), Tall = new(-205, 632, 0.92f), Screen = PopAbleType.GuildPopup },
        new HeavenPlace("Species Lab", "HEAVEN_SPECIES", "species")
        {
            Wide = new(520, 520, 1.12f), Tall = new(207, 672, 0.92f), Screen = PopAbleType.Species, Open = static () => Screens.Open(PopAbleType.Species),
        },
        new GluttonyButtonBehaviour { Wide = new(-850, 800, 1.36f), Tall = new(-194, 890, 0.9f), Level = 1, Screen = PopAbleType.Gluttony },
        new HeavenPlace("Shop", "HEAVEN_SHOP", "shop")
        {
            Wide = new(850, 820, 1.36f), Tall = new(197, 908, 1), Level = 1, Screen = PopAbleType.Shop, Open = static () => Screens.Open(PopAbleType.Shop, TargetPlace.GameShopBasic),
        },
        new GuildPartyPlace { Wide = new(-370, 1020, 1.5f), Tall = new(-178, 1132, 1.08f), Level = 2, Screen = PopAbleType.GuildPartyPopup },
        new HellMineButtonBehaviour { Wide = new(370, 1030, 1.5f), Tall = new(180, 1152, 1.08f), Level = 2, Screen = PopAbleType.HellMinePopup },
    ];
}
