/*
 * Builds the scene tree of the top bar: avatar, balances and settings button in a panel, and the
 * currency flights above it. Create makes the behaviour first, because the buttons are bound to
 * its methods, and then stores labels, boxes and objects in its fields as each piece comes into
 * being. Avatar and Balance build the parts, and Across gives each balance its share of the row.
 * Slot behaviours and flights come last, since they need the boxes of finished icons.
 */
using SkiaSharp;

namespace Tarvello;

internal static class TopBarTemplate
{
    /// <summary>
    /// Corners of 38 are half of the avatar's 76, which makes it round: change both together.
    /// </summary>
    private static readonly PanelStyle Portrait = new() { Fill = SKColor.Parse("#4A292A"), Corners = 38, Border = Look.Gold, BorderWidth = 4 };

    public static SceneObject Create()
    {
        // The first pair of insets clears the avatar, which ends at 12 + 76 = 88, and the settings
        // button, which takes 14 + 64 = 78 from the right. The second suits a row without them.
        var bar = new TopBarBehaviour
        {
            _canvasGroup = new CanvasGroup(),
            _playerStatsCanvas = new Canvas(),
            _powderAnimationCanvas = new Canvas(),
            _anchoringSetups = [new(new(120, 0), new(-88, 0)), new(new(14, 0), new(-14, 0))],
        };
        var avatar = Avatar(bar).At(Anchor.Left, 12, 0);
        var settings = new SceneObject("Settings", new HitArea(), new Button(bar.ShowSettings)) { Look.Icon("settings", 52).At(Anchor.Center) }.Size(64, 64).At(Anchor.Right, -14);
        var jules = Balance("Jules", "jules", out bar._julesCurrencyLabel, out var energyPulse);
        // This slot holds a second line of text, so its amount gives up height: 4 and 22 replace
        // the two zeros that Balance set.
        jules.Find("Amount")!.Fill(52, 4, 8, 22);
        jules.Add(new SceneObject("Per Second", bar._energyPerSecondLabel = new Label("", Look.Small with { Color = Look.Gold, Size = 15 })).Fill(52, 30, 8, 4));
        var watts = Balance("Watts", "watts", out bar._wattsCurrencyLabel, out var powderPulse);
        var gems = Balance("Gems", "gems", out bar._omegaCurrencyLabel, out _);
        // Fills the whole gems slot, so that the balance itself is the button, and starts hidden.
        bar._shopButton = new SceneObject("Shop", new HitArea(), new Button(bar.ShowShop))
        {
            new SceneObject("Plus", new Panel(Look.GreenBadge)) { Look.Text("+", Look.Tiny with { Size = 20 }).Fill(0, 0, 0, 2) }.Size(24, 24).At(Anchor.BottomLeft, 30, 2),
        }.Fill().Hidden();
        gems.Add(bar._shopButton);

        var boost = new Label("", Look.Tiny with { Color = Look.Lilac });
        bar._extraLevelBoostBehaviour = new ExtraLevelBoostBehaviour { _text = boost };
        var balances = new SceneObject("Balances")
        {
            Across(jules, 0, 0.391f),
            Across(watts, 0.391f, 0.706f),
            Across(gems, 0.706f, 1),
            new SceneObject("Extra Level", boost, bar._extraLevelBoostBehaviour).FillBottom(17, 1).Hidden(),
        }.Fill();
        bar._toChangeAnchoring = balances.Box;
        bar._sceneObjectsToRemoveWhenHiddenAvatarAndSettings = [avatar, settings];
        var panel = new SceneObject("Panel", new Panel(Look.TopBar)) { avatar, balances, settings }.FillTop(92, 14, 8, 12);
        // Needs the panel's box, so it can't be added where the slot is made. The gems get no such
        // behaviour, hence their discarded pulse.
        jules.Add(new EnergyCurrencySlotBehaviour { _place = new(jules.Find("Icon")!.Box, panel.Box), _animation = energyPulse });
        watts.Add(new PowderCurrencySlotBehaviour { _place = new(watts.Find("Icon")!.Box, panel.Box), _animation = powderPulse });

        return new SceneObject("Top Bar", bar._playerStatsCanvas, bar._canvasGroup, bar)
        {
            panel,
            new SceneObject("Flights", bar._powderAnimationCanvas)
            {
                FlightTemplates.Energy(jules.Find("Icon")!.Box),
                FlightTemplates.Powder(watts.Find("Icon")!.Box),
            }.Fill(),
        }.Fill();
    }

    private static SceneObject Avatar(TopBarBehaviour bar)
    {
        var face = new Picture { CatchesPointer = false };
        var badge = Look.Badge("1", Look.GreenBadge, "Level").At(Anchor.BottomRight, -18, -6).PivotAt(0, 0);
        return new SceneObject("Avatar", new Panel(Portrait), new Button(bar.ShowCharacterPopup), new TopBarAvatar(face, badge.Find("Text")!.Get<Label>()!))
        {
            new SceneObject("Face", face).Size(56, 56).At(Anchor.Center),
            badge,
        }.Size(76, 76);
    }

    private static SceneObject Balance(string name, string picture, out CountingLabel amount, out CurrencyIconAnimationBehaviour pulse)
    {
        var icon = Look.Icon(picture, 44).At(Anchor.Left, 4).PivotAt(0.5f, 0.5f);
        var label = new Label("", Look.Amount);
        amount = new CountingLabel(label);
        pulse = new CurrencyIconAnimationBehaviour { _currencyImageRectTransform = icon.Box };
        return new SceneObject(name, new Panel(Look.Hollow), amount, pulse)
        {
            icon,
            new SceneObject("Amount", label).Fill(52, 0, 8, 0),
        };
    }

    /// <summary>From one share of the row's width to another, and as high as every balance.</summary>
    private static SceneObject Across(SceneObject balance, float from, float to)
    {
        // Inner edges give way by 4 each, so neighbours stand 8 apart, while the row's outer edges
        // stay flush. The anchors then change only in X: 0.391 to 0.706 gives the watts 31.5 % of
        // the width.
        balance.Fill(from == 0 ? 0 : 4, 18, to == 1 ? 0 : 4, 18);
        balance.Box.AnchorMin = balance.Box.AnchorMin with { X = from };
        balance.Box.AnchorMax = balance.Box.AnchorMax with { X = to };
        return balance;
    }
}
