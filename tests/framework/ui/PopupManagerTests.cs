/*
 * Drives a PopupManager through short written stories and through direct calls, then compares
 * stacking, depths and callbacks with what a hit test finds on the screen. The constructor
 * registers one TestPopup per Kind and subscribes to the EventManager events; Dispose ends the
 * subscriptions. Play splits a story into steps, Do turns a step into a manager call, and Seen
 * reads the outcome back from the middle of the screen. Animations advance when _game waits or
 * steps a frame, so a check made too early meets a popup halfway through its fade. What the
 * manager reports gathers in _events and _calls.
 */
using System.Numerics;
using Engine;
using OrrisKit.PopupSystem;
using OrrisKit.Samples;

namespace OrrisKit.Tests.Ui;

/// <summary>
/// Each case is a player's story. "+A1" shows popup A with parameter 1, "+A@500" with a forced depth, "-A" hides it, "^A" brings it
/// back from behind others, "*" hides all; "&amp;" before a step leaves the one before no time for its animation. A, B and C conceal what they cover, D and E do not,
/// X hides everything first. The second text lists what can be seen, from front to back, with content and depth.
/// </summary>
public sealed class PopupManagerTests : IDisposable
{
    private readonly TestGame _game = new();
    /// <summary>
    /// The lowest popup lands at 100 + 20 = 120 and the next at 140. Changing either number shifts
    /// the depths written in the stories below.
    /// </summary>
    private readonly PopupManager<Kind> _manager = new(initialDepth: 100, depthGaps: 20);
    /// <summary>
    /// Callbacks and NoteHidden both append here, so the list also proves the order in which they
    /// ran.
    /// </summary>
    private readonly List<string> _calls = [];
    private int _events;

    /// <summary>
    /// The popups start inactive and with alpha 0, so one that Seen finds at alpha 1 must have been
    /// shown and faded in by the manager.
    /// </summary>
    public PopupManagerTests()
    {
        foreach (var kind in Enum.GetValues<Kind>())
        {
            var popup = new TestPopup { DontConceal = kind is Kind.D or Kind.E, HideAll = kind == Kind.X, ShowBackground = kind == Kind.B };
            Scenes.Keep(new SceneObject(kind.ToString(), popup, new Canvas(), new CanvasGroup { Alpha = 0 }, new HitArea()).Fill().Hidden());
            _manager.RegisterPopup(popup, kind);
        }

        // These events are reached through the class and outlive a test instance, so both handlers
        // have to be removed again in Dispose.
        EventManager.OnPopupsStateChanged += CountEvent;
        EventManager.OnPopupHidden += NoteHidden;
        // Drops what was logged during setup, because the misuse test compares the whole log text.
        _game.TakeLog();
    }

    /// <summary>
    /// Names must stay one letter long: Do parses exactly the one character after the sign, and
    /// Seen prints the same name from the scene object.
    /// </summary>
    public enum Kind
    {
        A, B, C, D, E, X,
    }

    /// <summary>
    /// Take "+A1 +B +A2 -A": A opens at 120 and B at 140, then A is wanted again above B and moves
    /// to 160 with content 2. Hiding it uncovers B at 140, and one more "-A" or "-B" would go on
    /// from there. A second show directly on top, as in "+A1 +A2", keeps 120 instead. A forced
    /// depth is added to the normal one: "+A +B@500" gives 140 + 500 = 640.
    /// </summary>
    [Theory]
    [InlineData("+A", "A:120")]
    [InlineData("+A +B", "B:140")]
    [InlineData("+A1 +B -B", "A1:120")]
    [InlineData("+A +B +C -C -B", "A:120")]
    [InlineData("+A -A", "")]
    [InlineData("+A -A &+A", "A:120")]
    [InlineData("-A", "")]
    // The same popup twice.
    [InlineData("+A1 +A1", "A1:120")]
    [InlineData("+A1 +A2", "A2:120")]
    [InlineData("+A1 +A2 -A", "A1:120")]
    [InlineData("+A1 +A2 -A +A2", "A2:120")]
    [InlineData("+A1 +A2 -A -A", "")]
    [InlineData("+A1 +B +A2", "A2:160")]
    [InlineData("+A1 +B +A2 -A", "B:140")]
    [InlineData("+A1 +B +A2 -A -B", "A1:120")]
    [InlineData("+A1 +A2 +B -B -A", "A1:120")]
    // Popups that leave the covered one visible, and covered ones that are hidden.
    [InlineData("+A +D", "D:140 A:120")]
    [InlineData("+A1 +D -D", "A1:120")]
    [InlineData("+A +D -A", "D:140")]
    [InlineData("+A +D -A +E", "E:160 D:140")]
    [InlineData("+A +D -A -D +B", "B:120")]
    [InlineData("+A1 +A2 +D -A", "D:140 A1:120")]
    [InlineData("+A1 +A2 +D -A -D", "A1:120")]
    [InlineData("+A +B +C -B", "C:160")]
    [InlineData("+A +B +C -B -C", "A:120")]
    // Whoever asks for a covered popup gets it, without what lay over it.
    [InlineData("+A1 +B ^A", "A1:120")]
    [InlineData("+A1 +B +C ^A", "A1:120")]
    [InlineData("+A +B +C ^B -B", "A:120")]
    [InlineData("+A1 +B +A2 ^B", "B:140")]
    [InlineData("+A +D +E ^A", "A:120")]
    [InlineData("+A ^A", "A:120")]
    [InlineData("+A ^B", "A:120")]
    // Forced depths outlast concealing, restoring and a second show.
    [InlineData("+A@500", "A:620")]
    [InlineData("+A +B@500", "B:640")]
    [InlineData("+A +B@500 +C -C", "B:640")]
    [InlineData("+A +B@500 +D", "D:660 B:640")]
    [InlineData("+A@500 +D +B", "B:660 A:620")]
    [InlineData("+A@500 +D -A", "D:640")]
    [InlineData("+A@500 +D -A -D +B", "B:120")]
    [InlineData("+A1 +A2@500", "A2:620")]
    [InlineData("+A1 +A2@500 -A", "A1:120")]
    [InlineData("+D +X@500", "X:620")]
    // Hiding all never waits for popups that are hidden already.
    [InlineData("+A *", "")]
    [InlineData("+A +B *", "")]
    [InlineData("+A +B +X", "X:120")]
    [InlineData("+A1 +B +A2 +X -X", "")]
    [InlineData("+A +B * +A", "A:120")]
    [InlineData("+A +B * &+B", "B:120")]
    [InlineData("+A +B * &* +C", "C:120")]
    [InlineData("* +A", "A:120")]
    // A player is quicker than the animations.
    [InlineData("+A +B &-A", "B:120")]
    [InlineData("+C +A +B &-A", "B:140")]
    [InlineData("+C +A +B &-A -B", "C:120")]
    [InlineData("+A +B &+B", "B:140")]
    [InlineData("+A +B &+A -A", "")]
    [InlineData("+A +B -B &+B -B", "A:120")]
    [InlineData("+A +B &*", "")]
    // The last wish counts, also while an earlier one still hides everything.
    [InlineData("+D +X &+X1 &+B", "B:140")]
    [InlineData("+D &+X &+A", "A:120")]
    [InlineData("+D &+X1 &+X2", "X2:120")]
    [InlineData("+D &+X1 &+A &+X2", "X2:120")]
    // One that was on its way out and is wanted again is in front for good.
    [InlineData("+D +B &+A &+D &+E &-E", "D:160 A:140")]
    [InlineData("+B1 +B +D +E &-E &-B", "D:140 B1:120")]
    public void ThePlayerSeesAndTaps(string story, string seen)
    {
        Play(story);
        Assert.Equal(seen, Seen());
    }

    /// <summary>Whoever taps faster than anything fades still has what lies on top in front, and can close it all.</summary>
    [Fact]
    public void NoHurryLeavesThePlayerWithoutAPopupInFront()
    {
        string[] steps = ["+A", "+B", "+B1", "+D", "+E", "-A", "-B", "-D", "-E"];
        // The fixed seed repeats the same stories on each run, so a failure can be reproduced.
        var dice = new Random(1);
        for (var i = 0; i < 10_000; i++)
        {
            // Joining with " &" puts the mark before the second to eighth steps, so they follow
            // one another after 0.05 seconds, in the middle of the fades.
            var story = string.Join(" &", Enumerable.Range(0, 8).Select(_ => steps[dice.Next(steps.Length)]));
            Play(story);
            // Seen demands full alpha, so the last animations need time to end first.
            _game.Wait(1);
            // The checks inside Seen throw; catching that here lets the failure message name the
            // story that caused it.
            if (Record.Exception(Seen) is { } fault)
                Assert.Fail($"{story}: {fault.Message}");
            // Empties the stack for the next story, which shares the same manager. Without it,
            // popups left over would carry into later rounds.
            _manager.HideAll();
            _game.Wait(0.3);
            Assert.Equal("", Seen());
        }
    }

    /// <summary>
    /// Exceptions come from three places here: Setup, the callback given to Show and the callback
    /// given to Hide. The manager has to carry on after each.
    /// </summary>
    [Fact]
    public void APopupThatFailsOverItsContentKeepsItsPlaceAndHoldsNobodyUp()
    {
        _manager.Show(Kind.A, "fails", onHidden: static () => throw new InvalidOperationException("meant"));
        _game.Wait(0.3);
        // TestPopup.Setup throws before it reaches base.Setup, so no content is stored and the
        // text is "A:120" rather than "Afails:120". The show still counts as one state change.
        Assert.Equal((1, "A:120"), (_events, Seen()));
        _manager.Show(Kind.B);
        _game.Wait(0.5);
        _manager.Hide(Kind.B, static () => throw new InvalidOperationException("meant"));
        _game.Wait(0.5);
        // B's hide callback threw, yet A, which B had concealed, is back at its old depth.
        Assert.Equal("A:120", Seen());
        // This runs A's throwing onHidden callback, which must not stop the popup from
        // disappearing.
        _manager.HideAll();
        _game.Wait(0.3);
        Assert.Equal("", Seen());
    }

    [Fact]
    public void EveryShowAndHideTellsItsCallerAndTheListenersOnce()
    {
        _manager.Show(Kind.A, onHidden: () => _calls.Add("A's end"));
        _game.Wait(0.3);
        _manager.Show(Kind.B, onHidden: () => _calls.Add("B's end"));
        _game.Wait(0.3);
        Assert.Equal(2, _events);
        _manager.Hide(Kind.B, () => _calls.Add("asked"));
        _game.Wait(0.3);
        // The order is fixed: first the caller of Hide, then the listeners of OnPopupHidden, then
        // the callback handed over with Show.
        Assert.Equal(["asked", "B hidden", "B's end"], _calls);
        Assert.Equal(3, _events);
        // D leaves A visible, so the next step hides a popup that lies behind another one.
        _manager.Show(Kind.D);
        _calls.Clear();
        _manager.Hide(Kind.A);
        _game.Wait(0.3);
        Assert.Equal(["A hidden", "A's end"], _calls);
        // Three changes were counted before; showing D makes four and hiding A five.
        Assert.Equal(5, _events);
        // Nothing has to fade here, so the callback must have run before Hide returns. No frame
        // passes before the check, and the event count stays at five.
        _manager.Hide(Kind.A, () => _calls.Add("was not open"));
        Assert.Equal("was not open", _calls[^1]);
        Assert.Equal(5, _events);
    }

    [Fact]
    public void HidingAllWaitsForTheFadesButNotForEver()
    {
        _manager.Show(Kind.A, onHidden: () => _calls.Add("A's end"));
        _manager.Show(Kind.D);
        _game.Frame();
        _manager.HideAll(() => _calls.Add("done"));
        // The manager counts everything as closed as soon as HideAll is called, while the fades
        // and their callbacks are still to come.
        Assert.False(_manager.IsAnythingOpened());
        Assert.Empty(_calls);
        _game.Wait(0.3);
        // D was shown without a callback, so it adds just its event. "done" has to come after the
        // last popup has reported.
        Assert.Equal(["A hidden", "A's end", "D hidden", "done"], _calls);

        // From here on A never reports the end of its hiding, so HideAll can finish only by giving
        // up on it.
        _manager.Show(Kind.A);
        ((TestPopup)_manager.GetRegisteredPopup(Kind.A)!).NeverEndsHiding = true;
        _calls.Clear();
        _manager.HideAll(() => _calls.Add("done"));
        _manager.Show(Kind.C);
        // A second HideAll during the first is refused with a log entry, and its callback is never
        // called: "dropped" is missing from the list checked below.
        _manager.HideAll(() => _calls.Add("dropped"));
        Assert.Contains("Hide All in progress...", _game.TakeLog());
        // The two waits enclose the limit: nothing after 9.9 seconds, "done" by 10.1.
        _game.Wait(9.9);
        Assert.Empty(_calls);
        _game.Wait(0.2);
        Assert.Equal(["done"], _calls);

        _manager.Show(Kind.A);
        _manager.HideAll(() => _calls.Add("forgotten"));
        // Clearing the registration while A still blocks the hide must release the waiting caller
        // by the next frame, without the long wait.
        _manager.ClearRegisteredPopups();
        _game.Frame();
        Assert.Equal("forgotten", _calls[^1]);
    }

    [Fact]
    public void TheBackgroundLiesBehindTheFrontMostPopupThatWantsIt()
    {
        Assert.Equal((false, 0), (_manager.IsBackgroundRequired(), _manager.GetBackgroundDepth()));
        Play("+B +D");
        // B stands at 120 and wants a background, so that lies one below, at 119. D in front at
        // 140 asks for none and does not move it.
        Assert.Equal((true, 119), (_manager.IsBackgroundRequired(), _manager.GetBackgroundDepth()));
        Play("-B");
        Assert.False(_manager.IsBackgroundRequired());
    }

    [Fact]
    public void ATapBesideAPopupOrOnItsExitClosesTheFrontOne()
    {
        Scenes.Keep(PopupSamples.Create());
        _game.Wait(0.5);
        // At first the background covers the exit of Profile, so a tap there would not reach it.
        // The tap in the corner closes what lies in front and frees the exit.
        Assert.Equal("Background", HitTest.Find(Middle("Profile/Exit"))!.Name);
        Tap(new Vector2(20, 20));
        Assert.Equal("Exit", HitTest.Find(Middle("Profile/Exit"))!.Name);
        Tap(Middle("Profile/Exit"));
        Assert.False(Scenes.Root.Find("Background")!.IsActive);
        Tap(Middle("Open"));
        Tap(Middle("Profile/Ask"));
        Tap(Middle("Yes"));
        Assert.Equal("Good", HitTest.Find(Middle("Good"))!.Name);
        Tap(Middle("Good"));
        Assert.Equal("Open", HitTest.Find(Middle("Open"))!.Name);

        static Vector2 Middle(string name) => Scenes.Root.Find(name)!.Box.WorldCenter;

        // Press and release need a frame between them, or the game would not see the button down.
        // The half second afterwards lets the popup animations finish before the next hit test.
        void Tap(Vector2 place)
        {
            Input.ReportPointer(place);
            Input.ReportButton(true);
            _game.Frame();
            Input.ReportButton(false);
            _game.Wait(0.5);
        }
    }

    [Fact]
    public void MisuseIsLoggedAndChangesNothing()
    {
        _manager.RegisterPopup(new TestPopup(), Kind.A);
        _manager.Show((Kind)77);
        ((Popup)_manager.GetRegisteredPopup(Kind.A)!).SetDepth(5);
        // The three messages follow the order of the three calls. The second registration of A is
        // refused, 77 is no registered kind, and SetDepth is refused because A is not shown.
        Assert.Equal("Given popup already exists: A\nCan't find popup of type: 77\nCan't set depth the popup is disabled", _game.TakeLog());
        Assert.Equal("", Seen());
    }

    public void Dispose()
    {
        EventManager.OnPopupsStateChanged -= CountEvent;
        EventManager.OnPopupHidden -= NoteHidden;
        _game.Dispose();
    }

    /// <summary>
    /// The pause after a step depends on the step that follows it. "+A +B &amp;-A" waits 0.7
    /// seconds after +A, 0.05 after +B and 0.7 after -A, so a story ends with the animations
    /// settled.
    /// </summary>
    private void Play(string story)
    {
        var steps = story.Split(' ');
        for (var i = 0; i < steps.Length; i++)
        {
            Do(steps[i].TrimStart('&'));
            if (i + 1 == steps.Length || steps[i + 1][0] != '&')
                _game.Wait(0.7);
            else
                _game.Wait(0.05);
        }
    }

    private void Do(string step)
    {
        if (step == "*")
        {
            _manager.HideAll();
            return;
        }

        var kind = Enum.Parse<Kind>(step[1..2]);
        if (step[0] == '-')
        {
            _manager.Hide(kind);
            return;
        }

        if (step[0] == '^')
        {
            _manager.Uncover(kind);
            return;
        }

        var parts = step[2..].Split('@');
        _manager.Show(kind, parts[0] == "" ? null : parts[0], parts.Length > 1 ? int.Parse(parts[1]) : 0);
    }

    /// <summary>Taps the middle of the screen, takes away what was hit, and taps again, until nothing is left.</summary>
    private string Seen()
    {
        // Switching off BlocksRaycasts on the popup just hit lets the next probe reach the one
        // behind it. That yields the order from front to back and also ends the loop.
        var seen = new List<string>();
        var taken = new List<CanvasGroup>();
        while (HitTest.Find(Screen.Size / 2) is { } hit)
        {
            var popup = hit.Get<TestPopup>()!;
            Assert.Equal(1, popup.CanvasGroup!.Alpha);
            Assert.True(popup.IsVisible);
            seen.Add($"{hit.Name}{popup.Content}:{popup.Canvas!.Order}");
            popup.CanvasGroup.BlocksRaycasts = false;
            taken.Add(popup.CanvasGroup);
        }

        // The manager's own idea of the front popup must match the first hit. With nothing open
        // both sides are null.
        Assert.Equal(seen.FirstOrDefault(), _manager.GetCurrentPopup<TestPopup>() is { } front ? $"{front.SceneObject.Name}{front.Content}:{front.Canvas!.Order}" : null);
        // Counts the active popups in the scene as well, so one that is active but cannot be hit
        // fails the test.
        Assert.Equal(seen.Count, Scenes.Root.GetInChildren<TestPopup>(includeInactive: false).Count());
        // Gives the popups their raycasts back, since a test may go on tapping or call Seen again.
        foreach (var group in taken)
            group.BlocksRaycasts = true;
        return string.Join(' ', seen);
    }

    private void CountEvent() => _events++;

    private void NoteHidden(IPopup popup) => _calls.Add(((Component)popup).SceneObject.Name + " hidden");

    private sealed class TestPopup : SamplePopup
    {
        public bool NeverEndsHiding { get; set; }

        /// <summary>
        /// The text "fails" stands for content that cannot be set up. Other parameters go to the
        /// base class, whose Content is what Seen prints.
        /// </summary>
        public override void Setup(object? parameter)
        {
            if (parameter is "fails")
                throw new InvalidOperationException("meant");
            base.Setup(parameter);
        }

        /// <summary>
        /// Holding back the base call leaves the hide unfinished for the manager, which the test of
        /// the HideAll limit relies on.
        /// </summary>
        protected override void OnHidden()
        {
            if (!NeverEndsHiding)
                base.OnHidden();
        }
    }
}
