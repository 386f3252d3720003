/*
 * Sends simulated gamepad input through `GamepadOverrideManager` and checks which action runs. The
 * manager is put into the static `GameMaster` for each test and taken out again on disposal.
 * Button actions made by `Does` append their names to `_done`, so one list shows both what ran and
 * in which order. Tests register places, items or extra buttons, and then either press buttons
 * with `Press` or call the selection and drop methods directly.
 */
using Engine;

namespace OrrisKit.Tests.Ui;

/// <summary>What a gamepad's button does: the place in front is asked first, then what is chosen, then what always holds.</summary>
public sealed class GamepadTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly GamepadOverrideManager _manager;
    private readonly List<string> _done = [];

    public GamepadTests()
    {
        _manager = _game.Add(new GamepadOverrideManager());
        GameMaster.GamepadControlsOverrideManager = _manager;
        // Two entries share B on purpose: the one added later is expected to answer.
        _manager._baseButtons.AddRange([Does("base A", GamePadButton.A), Does("base B", GamePadButton.B), Does("base B later", GamePadButton.B), Does("base X", GamePadButton.X)]);
        // The manager needs a connected gamepad and a moment to notice it before a test presses
        // anything.
        Gamepad.ReportConnection(true);
        _game.Wait(0.05);
    }

    public void Dispose()
    {
        // The field is static and would otherwise carry this manager into the next test.
        GameMaster.GamepadControlsOverrideManager = null;
        _game.Dispose();
    }

    [Fact]
    public void ThePlaceInFrontComesFirstAndMayBeTheOnlyOne()
    {
        // Nothing is bound to Y, so this round adds only two names to `_done`.
        Press(PadButton.A, PadButton.B, PadButton.Y);
        var front = _game.Add(new GamepadOverrideComponentBehaviour());
        front._baseButtons.Add(Does("front A", GamePadButton.A));
        front.RegisterMyselfOnControlManager();
        // Registering twice must count as once, since a single unregistration below has to bring
        // the base buttons back.
        front.RegisterMyselfOnControlManager();
        var item = Item(Does("item B", GamePadButton.B));
        // With the place in front, A goes to it, B to the chosen item, and X, bound by neither,
        // falls through to the base.
        _manager.RegisterSelectables([item], false, 0);
        Press(PadButton.A, PadButton.B, PadButton.X);
        // While muted, only the front's own A still answers; B and X do nothing.
        front.MuteOtherButtons = true;
        Press(PadButton.A, PadButton.B, PadButton.X);
        front.UnregisterMyselfOnControlManager();
        Press(PadButton.A);
        Assert.Equal(["base A", "base B later", "front A", "item B", "base X", "front A", "base A"], _done);
    }

    [Fact]
    public void ChoosingGoesOnlyWhereThereIsSomething()
    {
        var told = new List<int>();
        var items = Enumerable.Range(0, 10).Select(index =>
        {
            var item = Item();
            // Selection is noted as the index and deselection as its negative. Item 0 gives 0 for
            // both, so the leading 0 below is item 0 being left.
            item.OnSelectedAction = () => told.Add(item.IsSelected ? index : -index);
            return (IGamepadSelectableController)item;
        }).ToList();
        var place = _game.Add(new GamepadOverrideComponentBehaviour());
        place.RegisterSelectables(items, true, 4);
        // Drops what registration itself reported, so only the moves below are compared.
        told.Clear();
        // In ten items with rows of four, there is nothing before 0. From 5, down leads to 5 + 4 =
        // 9; down again would be 13 and next would be 10, both outside, so 9 stays chosen.
        place.TrySelectPrevious();
        place.ChangeSelectable(5);
        place.TryGoDownOnGrid();
        place.TryGoDownOnGrid();
        place.TrySelectNext();
        Assert.Equal((9, true, false), (place.CurrentSelectedIndex, items[9].IsSelected, items[5].IsSelected));
        place.IsGridSelectable = false;
        place.TryGoUpOnGrid();
        Assert.Equal(9, place.CurrentSelectedIndex);
        // What was chosen hears that it no longer is.
        Assert.Equal([0, 5, -5, 9], told);

        Gamepad.ReportConnection(false);
        _game.Wait(0.05);
        // With no gamepad connected the registration is ignored, and the ten earlier items remain.
        place.RegisterSelectables([], false, 0);
        Assert.Equal(10, place.Selectables!.Count);
    }

    [Fact]
    public void ItemsAreGatheredOneAFrame()
    {
        var place = _game.Add(new GamepadOverrideComponentBehaviour());
        Component[] all = [Item(), _game.Add(new CanvasGroup()), Item(), Item()];
        place.RegisterSelectablesAsync(all.ToList(), false, 0);
        // Gathering is spread over frames, so nothing is chosen right after the call.
        Assert.Null(place.CurrentSelectedObject);
        _game.Wait(0.2);
        // The canvas group cannot be selected and is left out, which makes three of four.
        Assert.Equal(3, place.Selectables!.Count);
        Assert.Same(all[0], place.CurrentSelectedObject);
        all[0].SceneObject.SetActive(false);
        // The overload for a dictionary also skips the first item, which is now inactive, leaving
        // two.
        place.RegisterSelectablesAsync(all.Select(static (item, index) => (index, item)).ToDictionary(), false, 0);
        _game.Wait(0.2);
        Assert.Equal(2, place.Selectables!.Count);
    }

    [Fact]
    public void ButtonsForEverywhereCanBeAddedAndTakenBack()
    {
        List<GamepadButtonConfig> more = [Does("more A", GamePadButton.A), Does("more Y", GamePadButton.Y)];
        _manager.ExtendBaseButtons(7, more);
        // Adding the same buttons under the same number again must not double them, as one removal
        // has to clear them.
        _manager.ExtendBaseButtons(7, more);
        Press(PadButton.A, PadButton.Y);
        // Nothing was added under 8, so this must not disturb the base buttons, of which four
        // remain at the end.
        _manager.RemoveBaseButtonsExtension(8, more);
        _manager.RemoveBaseButtonsExtension(7, more);
        Press(PadButton.A, PadButton.Y);
        Assert.Equal(["more A", "more Y", "base A"], _done);
        Assert.Equal(4, _manager._baseButtons.Count);
    }

    [Fact]
    public void OnlyTheFirstPlaceThatTakesItGetsWhatIsDropped()
    {
        Zone[] zones = [new(false), new(true), new(true)];
        var thing = new Thing();
        var dragged = new GamepadSelectableDraggableComponent();
        Scenes.Keep(new SceneObject("thing", thing, dragged));
        // No place is registered yet, so this drop must reach no zone; otherwise the counts below
        // would be higher.
        dragged.TryDrop();
        var place = new GamepadSelectableControllerWithDropZonesComponentBehaviour();
        Scenes.Keep(new SceneObject("place", new Zones(zones), place));
        _manager.RegisterOverrideController(place);
        Assert.True(dragged.IsAbleToDropDraggable());
        dragged.TryDrop();
        // The first zone refuses, the second takes the thing, and the third, though willing, is
        // not asked to take it too.
        Assert.Equal([0, 1, 0], zones.Select(static zone => zone.Drops));
    }

    [Fact]
    public void AHeldDirectionGoesOnAndTheFirstGamepadIsRemembered()
    {
        Assert.Equal((true, "true"), (_manager.GamepadUsed, PlayerData.LoadData("gamepad_used_v3")));
        _manager._baseButtons.Add(Does("down", GamePadButton.LeftStickDown));
        _manager.ExtendBaseButtons(1, []);
        // The stick leans mostly downwards, and the small sideways part must not count as another
        // direction.
        Gamepad.ReportStick(new(0.1f, -0.9f));
        _game.Wait(0.2);
        // The direction acts once at first and repeats only when it is held for longer.
        Assert.Single(_done);
        _game.Wait(0.5);
        Assert.InRange(_done.Count, 3, 5);
        // The stick is never reported back at rest, so only the lost connection can end the
        // repetition.
        Gamepad.ReportConnection(false);
        _game.Wait(0.1);
        var count = _done.Count;
        _game.Wait(1);
        Assert.Equal((count, false), (_done.Count, BaseGamepadOverride.IsGamepadConnected));
    }

    private GamepadButtonConfig Does(string what, GamePadButton button) => new(() => _done.Add(what), null, button);

    private GamepadSelectableControllerComponentBehaviour Item(params GamepadButtonConfig[] buttons)
    {
        var item = new GamepadSelectableControllerComponentBehaviour();
        item._baseButtons.AddRange(buttons);
        return _game.Add(item);
    }

    /// <summary>
    /// Presses the buttons one after another, with time after both press and release so that each
    /// change is noticed by itself.
    /// </summary>
    private void Press(params PadButton[] buttons)
    {
        foreach (var button in buttons)
        {
            Gamepad.ReportButton(button, true);
            _game.Wait(0.05);
            Gamepad.ReportButton(button, false);
            _game.Wait(0.05);
        }
    }

    private sealed class Thing : Component, IGamepadOverrideDraggable
    {
        public void TryDrop()
        {
        }
    }

    private sealed class Zones(Zone[] zones) : Component, IDragDestinationsRegister
    {
        public List<IGamepadOverrideDragDestination> GetDropZones() => [.. zones];
    }

    private sealed class Zone(bool takes) : IGamepadOverrideDragDestination
    {
        /// <summary>
        /// Counts drops instead of only noting one, so that a second delivery would show.
        /// </summary>
        public int Drops { get; private set; }

        public SceneObject? DraggableDestinationSelectionGraphics => null;

        public bool IsAbleToBeDropped(IGamepadOverrideDraggable draggable) => takes;

        public void GamepadOverrideTryDrop(IGamepadOverrideDraggable draggable) => Drops++;

        public void ChangeSelected(bool isSelected)
        {
        }
    }
}
