/*
 * Puts popups, notices and shared widgets on view, each in a state that is prepared for it. Most
 * samples hand SampleGame.Show a popup type, with a function that prepares the game's state, one
 * that makes the popup's parameter, or both. Where a popup has to be built by hand, the sample
 * creates it, calls OnSpawned, registers it with the PopupManager and only then shows it. Pieces
 * goes that way too: it adds a Gallery to a sample game, and the gallery builds its page once it
 * starts.
 */
namespace Tarvello;

/// <summary>The shared pieces side by side, and the questions that every screen can ask.</summary>
internal static class PieceSamples
{
    /// <summary>
    /// The parameter is a function, so the question is read when that function is called and not
    /// while the arguments are put together.
    /// </summary>
    [Sample("question")]
    public static SceneObject Question() => SampleGame.Show(PopAbleType.ConfirmPopup, parameter: static () => GameMaster.QuitQuestion);

    /// <summary>
    /// Hides the second button and replaces both the header and the text of the remaining one.
    /// </summary>
    [Sample("question with one answer")]
    public static SceneObject OneAnswer() => SampleGame.Show(PopAbleType.ConfirmPopup, parameter: static () => new ConfirmPopup.SetupConfig(null, "CANT_CONNECT_TO_THE_SERVER_RETRY") { HideNoButton = true, HeaderText = "NO_CONNECTION", YesButtonText = "TRY_AGAIN" });

    /// <summary>
    /// The value after the key, "6h", goes along as an argument for the text. CreateView supplies a
    /// picture of the guild's fire for the same popup.
    /// </summary>
    [Sample("question about a guild")]
    public static SceneObject GuildQuestion() => SampleGame.Show(PopAbleType.ConfirmPopup, SampleRuns.Typical, static () => new ConfirmPopup.SetupConfig(null, "CONFIRM_OPEN_GUILD_PARTY", "6h") { CreateView = FireView.Create });

    [Sample("question about what is lost")]
    public static SceneObject LastQuestion() => SampleGame.Show(PopAbleType.ConfirmPopup, SampleRuns.Typical, static () => new ConfirmPopup.SetupConfig(null, "CONFIRM_GOD_SOUL_DISSASEMBLY") { YesButtonColor = ButtonColor.Red, CreateView = SoulPlace.CreateView });

    /// <summary>
    /// This text takes two arguments, a duration and an amount, where the guild's takes one.
    /// </summary>
    [Sample("question about the glutton")]
    public static SceneObject GluttonQuestion() => SampleGame.Show(PopAbleType.ConfirmPopup, SampleRuns.Typical, static () => new ConfirmPopup.SetupConfig(null, "GLUTTONY_CONFIRM_START", "2h", "4.99m") { CreateView = GluttonyPopupBehaviour.CreateView });

    /// <summary>
    /// The same popup with a long text, to see how its window copes with the height.
    /// </summary>
    [Sample("question with much to say")]
    public static SceneObject LongQuestion() => SampleGame.Show(PopAbleType.ConfirmPopup, SampleRuns.Typical, static () => new ConfirmPopup.SetupConfig(null, "DATA_CONSENT_INFO_EXTENDED", "Tarvello") { HeaderText = "DO_NOT_SELL_HEADER" });

    [Sample("main screen new player")]
    public static SceneObject NewPlayer() => SampleGame.Show();

    /// <summary>
    /// Amounts far beyond early play: 1.2345e153 fits a double but is much too large for a float.
    /// They try out how the top bar shortens numbers.
    /// </summary>
    [Sample("main screen late player")]
    public static SceneObject LatePlayer() => SampleGame.Show(prepare: static () =>
    {
        GameManager.Player.NumberOfDoneBigBangs = 3;
        GameManager.Pocket.Jules.Initialize(1.2345e153);
        GameManager.Pocket.Watts.Initialize(9.8765e98);
        GameManager.Pocket.Premium.Initialize(1234567);
        SampleRuns.LogIn();
        GameManager.Settings.CurrentFrameId = 2;
    });

    [Sample("consent")]
    public static SceneObject Consent() => SampleGame.Show(PopAbleType.PrivacyPolicyPopup);

    [Sample("age gate")]
    public static SceneObject AgeGate() => SampleGame.Show(PopAbleType.Private);

    /// <summary>
    /// The same popup as the age gate, but the state is set beforehand: privacy completed, terms
    /// accepted and an age chosen. That state alone makes the difference between the two samples.
    /// </summary>
    [Sample("age and consent")]
    public static SceneObject AgeAndConsent() => SampleGame.Show(PopAbleType.Private, static () =>
    {
        (GameManager.Player.CompletePrivacy, GameManager.Player.IsTermsOfServiceAndPrivacyPolicyAccepted) = (true, true);
        GameManager.Player.SelectedAge = 34;
    });

    [Sample("do not sell")]
    public static SceneObject DoNotSell() => SampleGame.Show(PopAbleType.DoNotSellMyData);

    [Sample("nickname")]
    public static SceneObject Nickname() => SampleGame.Show(PopAbleType.ChangeNickname, static () => SampleRuns.Reach(AgeType.Jura, level: 12));

    [Sample("information")]
    public static SceneObject Information() => SampleGame.Show(PopAbleType.InformationPopup, parameter: static () => new InformationPopup.SetupConfig("PLAY_HINT_RESEARCH"));

    /// <summary>
    /// The reward comes from the game's own configuration, so this picture changes when the
    /// configuration does.
    /// </summary>
    [Sample("app review")]
    public static SceneObject AppReview() => SampleGame.Show(PopAbleType.AppReview, parameter: static () => Reward.FromRewardModel(GameMaster.ScriptableObjectConfigsManager.AppReviewRewardConfig.Reward));

    /// <summary>
    /// Needs a slot and a popup on one screen, so it puts both together by hand and doesn't go
    /// through SampleGame.Show.
    /// </summary>
    [Sample("acknowledge")]
    public static SceneObject Acknowledge() => SampleGame.Create(null, static screens =>
    {
        // Takes up 130 to 270 from the top.
        screens.Add(new GdprAgeGateAndPrivacySettingSlot().Create().FillTop(140, 130, 16, 16));
        var made = InformationPopupBehaviour.Create();
        screens.Add(made);
        var popup = made.Get<InformationPopupBehaviour>()!;
        // Called once the popup is in the tree and before it is registered and shown; the gallery
        // below keeps to the same order.
        popup.OnSpawned();
        // Show is given only a type, so the popup has to be registered under that type first.
        // Unknown serves for a popup made just for this sample.
        GameMaster.PopupManager.RegisterPopup(popup, PopAbleType.Unknown);
        GameMaster.PopupManager.Show(PopAbleType.Unknown, new InformationPopupBehaviour.SetupConfig(null, "PLAY_HINT_BIG_BANG", ReqCheckbox: true));
    });

    [Sample("alert", After = 0.4)]
    public static SceneObject Alert() => SampleGame.Create(null, static _ => AlertManager.Show("NOT_ENOUGH_ENERGY_ALERT", "12.5t"));

    [Sample("notification", After = 0.6)]
    public static SceneObject Notification() => SampleGame.Create(null, static _ =>
    {
        // Both messages are queued before the event that shows them, so the sample has more than
        // one waiting.
        EventManager.OnAddToQueueNotificationPopup.Invoke("The first cell was researched");
        EventManager.OnAddToQueueNotificationPopup.Invoke("Research of stromatolites has begun");
        EventManager.OnShowNotifications.Invoke();
    });

    /// <summary>
    /// The sample doesn't lift the block again.
    /// </summary>
    [Sample("waiting", After = 1.2)]
    public static SceneObject Waiting() => SampleGame.Create(null, static _ => InputBlocker.Block());

    [Sample("pieces")]
    public static SceneObject Pieces()
    {
        // A whole game is set up first, because the gallery needs the "Screens" object and the
        // PopupManager when it starts.
        var sample = SampleGame.Show();
        sample.Add(new Gallery());
        return sample;
    }

    private sealed class Gallery : Component
    {
        protected override void OnStart()
        {
            // The page needs a popup behind it to be registered and shown like any other screen.
            var screen = new Shown { IsTopBarVisible = true };
            var toggle = new FancyToggle { IsOn = true };
            var slider = Look.NewSlider();
            // Sets a value between the ends without going through the slider's usual change.
            slider.SetSilently(0.4f);
            // Kept in a variable because it is needed twice: the page is built with it, and it is
            // set up once the page is shown.
            var tabs = new TabMenu();
            // What follows is placed by hand from the top: buttons 76 to 216, price 230 to 302,
            // slider 330 to 374, field 400 to 460, card 480 to 576, the empty state from 600. A
            // taller piece means moving everything below it.
            var page = Look.Page("Pieces", screen, "CONFIRM_HEADER",
                Look.Tabs("Tabs", tabs, (0, "YES", 0), (1, "NO", 0), (2, "CONFIRM_HEADER", 5)).FillTop(56),
                new SceneObject("Buttons", new Grid { CellSize = new(214, 64), Spacing = new(12) })
                {
                    // Five colours and one switched off make six cells. In rows of three they need
                    // 3 × 214 + 2 × 12 = 666 in width and 2 × 64 + 12 = 140 in height, just what
                    // the grid is given.
                    Button(ButtonColor.Blue), Button(ButtonColor.Gold), Button(ButtonColor.Green), Button(ButtonColor.Red), Button(ButtonColor.Ocean),
                    new SceneObject("Off", Off()),
                }.FillTop(140, 76),
                new SceneObject("Price", Price()).Size(214, 72).At(Anchor.TopLeft, 0, -230),
                Look.Toggle("Toggle", toggle).At(Anchor.TopLeft, 240, -244),
                Look.Toggle("Toggle Off", new FancyToggle()).At(Anchor.TopLeft, 340, -244),
                Look.IconButton("Information", "information", static () => { }).Size(60, 60).At(Anchor.TopLeft, 450, -236),
                Look.Slider("Slider", slider).FillTop(44, 330, 24, 24),
                Look.Field("Name", new TextField { Placeholder = "Your name" }).FillTop(60, 400),
                new SceneObject("Card", new Panel(Look.Card))
                {
                    Look.Framed(new Picture("archeans"), 78).At(Anchor.Left, 10),
                    Look.Text("A card", Look.Heading).Size(300, 32).At(Anchor.TopLeft, 104, -12),
                    Look.Text("With a line of text that says more", Look.Body).Size(460, 30).At(Anchor.TopLeft, 104, -46),
                }.FillTop(96, 480),
                new SceneObject("Nothing") { Look.Empty("telescope", "CONFIRM_QUIT") }.FillTop(300, 600));
            // The page must hang under "Screens" before its popup is spawned, registered and
            // shown.
            SceneObject.Find("Screens")!.Add(page);
            screen.OnSpawned();
            screen.SetPopupType(PopAbleType.Unknown);
            GameMaster.PopupManager.RegisterPopup(screen, PopAbleType.Unknown);
            GameMaster.PopupManager.Show(PopAbleType.Unknown);
            // Comes last, when the tabs have been built into the page and the page is shown.
            tabs.Setup(null, 0);
        }

        /// <summary>
        /// The object takes its name from the colour, so each button can be told apart in the tree.
        /// </summary>
        private static SceneObject Button(ButtonColor color) => new(color.ToString(), new ButtonLoader("BUTTON_CONTINUE", color));

        /// <summary>
        /// Green like one of the buttons beside it, so that on and off can be compared.
        /// </summary>
        private static ButtonLoader Off()
        {
            var button = new ButtonLoader("", ButtonColor.Green);
            button.UpdateText("OFF", true);
            button.IsEnabled = false;
            return button;
        }

        /// <summary>
        /// Text, icon and price are set by separate calls, and IsPriceBelow puts the price on a
        /// line under the text.
        /// </summary>
        private static ButtonLoader Price()
        {
            var button = new ButtonLoader("", ButtonColor.Green) { IsPriceBelow = true };
            button.UpdateText("CREATE x10", true);
            button.UpdateIcon(TextIcon.Jule);
            button.UpdatePrice("3.1t");
            return button;
        }
    }

    private sealed class Shown : PopableObject
    {
        /// <summary>
        /// The page is shown without a parameter and is already complete, so there is nothing to
        /// set up.
        /// </summary>
        public override void Setup(object? parameter) { }
    }
}
