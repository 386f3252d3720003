/*
 * Tests the gate that shows a hint once a requirement holds and removes things once another one
 * does. The first test builds a gate from a kind given in words, plays steps that change clicks,
 * popups or the gate itself, and compares what is visible after each. The second checks the
 * sorting order of a gated canvas next to the bottom menu. xUnit makes a new instance for each
 * case, so the fields start fresh and Dispose ends the game after each one.
 */
namespace Tarvello.Tests;

/// <summary>A hint comes when its rule holds, makes room for screens, and ends as its own screen says.</summary>
public sealed class FeatureGateTests : IDisposable
{
    private readonly MainScreen _game = new();
    private readonly SceneObject _hand = new("Hand");
    private readonly SceneObject _goes = new("Goes");
    private readonly CanvasGroup _part = new();

    public void Dispose() => _game.Dispose();

    /// <summary>Steps: "clicks" the rule holds, "open" and "close" a screen, "off" the gate, "done" its end. Behind each, what is seen: the hand, or nothing, and "!" once it has ended.</summary>
    [Theory]
    [InlineData("always", "clicks:hand open: close:hand done:!")]
    [InlineData("always over screens", "open: clicks:hand close:hand off: on:hand")]
    [InlineData("always stays", "clicks:hand done:hand! open:hand!")]
    [InlineData("once", "clicks:hand open:! close:!")]
    [InlineData("once", "open: clicks: close:hand open:!")]
    [InlineData("once", "clicks:hand off:!")]
    [InlineData("once stays", "clicks:hand open:hand!")]
    [InlineData("other family", "clicks: open: close:")]
    [InlineData("base story", "clicks:!")]
    public void AHintComesAndGoes(string kind, string steps)
    {
        // The kind is searched for words, so they can be combined: "once stays" sets both flags.
        // Five clicks meet the rule that shows the hand, and a hundred meet the rule that ends the
        // gate.
        var gate = new FeatureSceneObjectEnablerDisabler
        {
            _toEnableOnReqMet = [_hand], _toDestroy = [_goes], _toDestroyComponents = [_part], _customHelperId = 77, _sideQuest = kind != "base story",
            _showRequirement = new Requirements { NumberOfClicks = 5 }, _destroyRequirement = new Requirements { NumberOfClicks = 100 },
            _showOneTimeOnly = kind.Contains("once"), _showWhenPopupEnabled = kind.Contains("over screens"), _finalStateOfElementsToEnable = kind.Contains("stays"),
            RequiredFamilySlot = kind == "other family" ? Family.Plants : Family.Unknown,
        };
        Scenes.Keep(new SceneObject("Gate", gate, _part) { _hand, _goes });
        // Requirements are looked at again when the currency event fires. With no clicks the hand
        // must start hidden, or the later steps would prove nothing.
        GameManager.Player.NumberOfClicks = 0;
        EventManager.OnCurrencyChanged.Invoke();
        Assert.False(_hand.IsActiveSelf);

        // A step such as "open:" splits into a name and an empty text, and the empty text means
        // that neither the hand nor the end is seen.
        foreach (var step in steps.Split(' ').Select(static step => step.Split(':')))
        {
            switch (step[0])
            {
                case "clicks": GameManager.Player.NumberOfClicks = 5; break;
                case "done": GameManager.Player.NumberOfClicks = 100; break;
                case "open": _game.Show(PopAbleType.Settings); break;
                case "close": GameMaster.PopupManager.Hide(); break;
                case "off" or "on": gate.SceneObject.SetActive(step[0] == "on"); break;
            }

            _game.Wait(0.5);
            EventManager.OnCurrencyChanged.Invoke();
            // The mark for the end needs both the object and the component to be destroyed; one
            // alone does not count.
            var seen = (_hand.IsActive ? "hand" : "") + (_goes.IsDestroyed && _part.IsDestroyed ? "!" : "");
            // The name of the step stands on both sides only so that a failure tells which step it
            // was.
            Assert.Equal((step[0], step[1]), (step[0], seen));
        }

        // The helper id is noted for the player once the hand was shown. The wrong family never
        // gets that far, and the base story ends at the first click step without showing it.
        Assert.Equal(kind is not ("other family" or "base story"), GameManager.Player.DisplayedStoryHelpers?.Contains(77) == true);
        // Giving the gate its family makes the waiting hint appear at last. For the other kinds
        // the hand is gone or the end has come already, so the same check must be false.
        gate.SetFamilySlot(Family.Plants);
        EventManager.OnCurrencyChanged.Invoke();
        Assert.Equal(kind == "other family", _hand.IsActive && !_goes.IsDestroyed);
    }

    [Fact]
    public void AGatedButtonStaysAboveTheMenu()
    {
        var canvas = new Canvas { Order = 5 };
        var menu = new BottomMenuBehaviour();
        menu._otherCanvases.Add(new FeatureSceneObjectEnablerDisabler { _canvas = canvas, _sideQuest = true });
        Scenes.Keep(new SceneObject("Menu", menu._mainCanvas, menu._canvasGroup, menu) { new SceneObject("Gated", canvas, menu._otherCanvases[0]) });
        _game.Show(PopAbleType.Settings);
        // Opening a popup lifts the menu, and the canvas registered in it must be lifted too, 15
        // above the depth of the popups.
        Assert.Equal((GameMaster.PopupManager.TargetDepth + 15, true), (canvas.Order, canvas.OverridesSorting));

        canvas.SceneObject.SetActive(false);
        // The depth is given while the canvas is inactive and has to be kept, so that it is in
        // force once the canvas is active again.
        menu._otherCanvases[0].SetDepth(300);
        canvas.SceneObject.SetActive(true);
        _game.Wait(0.1);
        Assert.Equal(300, canvas.Order);
    }
}
