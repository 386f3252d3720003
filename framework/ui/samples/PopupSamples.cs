/*
 * Stacks popups over a page to show how the dimmed background moves between them. Create makes one
 * PopupManager, and the windows, their buttons and the background all go through it, so it alone
 * knows what is open. The local Window function builds a window and registers it under its Kind,
 * and the buttons then show or hide by that Kind. When the page starts, Opening shows the profile
 * and then the question over it.
 */
using Engine;
using OrrisKit.PopupSystem;
using SkiaSharp;
using static OrrisKit.Samples.SampleLook;

namespace OrrisKit.Samples;

/// <summary>Popups over a page: a profile, and a question that leaves the profile visible behind the dimmed background.</summary>
internal static class PopupSamples
{
    private enum Kind
    {
        /// <summary>
        /// The key a window is registered and shown under; its name also becomes the name of the
        /// scene object.
        /// </summary>
        Profile, Question, Thanks,
    }

    [Sample("framework popups")]
    public static SceneObject Create()
    {
        var popups = new PopupManager<Kind>(initialDepth: 100, depthGaps: 20);
        var backgroundGroup = new CanvasGroup();
        var backgroundCanvas = new Canvas();
        var setter = new BackgroundSetter(popups);
        var background = new PopupBackgroundBehaviour { _setter = setter, _cnvs = backgroundCanvas, _cnvsGroup = backgroundGroup };
        // The two popups are shown from OnStart and not here, because the windows are registered
        // only while the initializer below runs. The order matters too: the question has to come
        // second to lie over the profile.
        var page = new SceneObject("Popups", new Panel(Night), new SampleServices(), setter, new Opening(() =>
        {
            popups.Show(Kind.Profile);
            popups.Show(Kind.Question);
        }))
        {
            Text("POPUPS", Title).FillTop(48, top: 18),
            PillButton("Open", "OPEN PROFILE", VioletPill, () => popups.Show(Kind.Profile)).Size(240, 62).At(Anchor.Top, 0, -90),
            new SceneObject("Background", background, backgroundCanvas, backgroundGroup, new Panel(new SKColor(0x0C, 0x06, 0x22, 0x98)), new Button(background.OnClick) { PressedScale = 1 }).Fill(),
            Window(Kind.Profile, "PROFILE", "Ruler of three eons, keeper of 412 archeans.", 560, 720, isDialog: false,
                PillButton("Ask", "DELETE SAVE", OrangePill, () => popups.Show(Kind.Question))),
            Window(Kind.Question, "ARE YOU SURE?", "Nobody can bring it back.", 480, 280, isDialog: true,
                PillButton("Yes", "YES", GreenPill, () => popups.Show(Kind.Thanks)), PillButton("No", "NO", VioletPill, () => popups.Hide(Kind.Question))),
            Window(Kind.Thanks, "GONE", "A new world begins.", 480, 280, isDialog: false,
                PillButton("Good", "GOOD", GreenPill, () => popups.HideAll())),
        }.Fill();
        // Called last, when the setter, canvas and group are assigned and the whole page is put
        // together.
        background.OnSpawned();
        return page;

        // Besides building the window this registers it, so a new Kind needs a call to Window
        // before anything shows it.
        SceneObject Window(Kind kind, string title, string text, float width, float height, bool isDialog, params ReadOnlySpan<SceneObject> buttons)
        {
            // An empty point 14 in from the top right corner; SamplePopup adds its exit button to
            // it.
            var corner = new SceneObject("Corner").Size(0, 0).At(Anchor.TopRight, -14, -14);
            var popup = new SamplePopup
            {
                DontConceal = isDialog, ShowBackground = true, HaveExitButton = true, MainExitButtonParent = corner, Closed = _ => popups.Hide(kind),
            };
            var row = new SceneObject("Buttons", new Row { Spacing = 16, Align = Align.Center });
            foreach (var button in buttons)
                row.Add(button.Size(190, 62));
            // Starts hidden and at alpha 0, because AnimateShow activates the object and then
            // fades it in; at full alpha it could flash up first.
            var window = new SceneObject(kind.ToString(), popup, new Canvas(), new CanvasGroup { Alpha = 0 })
            {
                new SceneObject("Window", new Panel(SampleLook.Window))
                {
                    Text(title, Title).FillTop(48, top: 28), Text(text, Body with { Align = TextAlign.Center }).FillTop(30, top: 96), row.FillBottom(62, bottom: 30), corner,
                }.Size(width, height),
            }.Fill().Hidden();
            popups.RegisterPopup(popup, kind);
            return window;
        }
    }

    private sealed class BackgroundSetter(PopupManager<Kind> popups) : PopupBackgroundSetter
    {
        /// <summary>
        /// One above the depth the manager gives for the background. It is asked for anew on each
        /// read, so it follows popups as they open and close.
        /// </summary>
        public override int TargetDepth => popups.GetBackgroundDepth() + 1;

        public override bool IsBackgroundRequired => popups.IsBackgroundRequired();

        /// <summary>
        /// No Kind is passed, so the manager decides which popup a tap on the background closes.
        /// </summary>
        public override void OnClick() => popups.Hide();
    }

    private sealed class Opening(Action open) : Component
    {
        protected override void OnStart() => open();
    }
}
