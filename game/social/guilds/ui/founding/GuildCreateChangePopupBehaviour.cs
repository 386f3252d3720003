/*
 * Serves two tasks with one form: founding a guild, and changing the one the player leads. Setup
 * chooses between them by its parameter, fills the fields and remembers the values it began with.
 * Founding sends everything in a single call, while saving compares the fields with the remembered
 * values and sends one difference after another, each started by the answer to the one before. The
 * emblem's parts are chosen in a selection popup and are sent along with the rest, not at the
 * moment of choosing.
 */
using System.Globalization;
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>Founds a guild, or lets its leader change it. The emblem stands on a stem whose leaves grow with the name.</summary>
public sealed class GuildCreateChangePopupBehaviour : PopableObject
{
    private const float EmblemWidth = 292;
    private const float SheetHeight = 476;
    /// <summary>
    /// Allows levels up to 999 to be typed; InvalidateLevel then lowers them to what the player may
    /// ask for.
    /// </summary>
    private const int MostLevelDigits = 3;

    private static readonly SoundSource Turns = new("page");

    internal readonly TextField _ifGuildName = new() { CharacterLimit = GuildTextRule.LongestName };
    internal readonly TextField _ifDescription = new() { CharacterLimit = GuildTextRule.LongestDescription, HasLines = true };
    internal readonly TextField _ifLevel = new() { Kind = TextKind.Integer, CharacterLimit = MostLevelDigits };
    /// <summary>
    /// Its limit comes from the remote configuration, so Setup sets it.
    /// </summary>
    internal readonly TextField _ifTagField = new();
    internal readonly SwitchBehaviour _isApplicationRequired = new();
    internal readonly ButtonLoader _btnCreateGuild;
    internal readonly ButtonLoader _btnJoinGuild;
    internal readonly GuildEmblemBehaviour _emblemBehaviour = new();

    private readonly Wreath _wreath = new();
    private readonly SceneObject _emblem;
    /// <summary>
    /// The small pictures on the three part buttons. ShowParts and Part look them up by type, so a
    /// type without an entry here would throw.
    /// </summary>
    private readonly Dictionary<ItemType, Picture> _parts = new() { [ItemType.EmblemBg] = new(), [ItemType.EmblemSymbol] = new(), [ItemType.EmblemFrame] = new() };
    private TranslatorBehaviour? _title;
    private bool _creation;
    /// <summary>
    /// True from the click on save until the last answer, a refusal or the closing of the page.
    /// GoOn stops when it finds it false.
    /// </summary>
    private bool _isSaving;
    private Guild? _myGuild;
    /// <summary>
    /// What the server is known to have. SaveNext sends whatever differs from these values, and
    /// each is replaced only after its change was taken.
    /// </summary>
    private string _initialName = "";
    private string _initialDesc = "";
    private string _initialTag = "";
    private int _initialLevel;
    private bool _initialApplicationReq;
    private GuildEmblemModel _initialEmblem = new();

    private GuildCreateChangePopupBehaviour()
    {
        (IsTopBarVisible, TakesPlaceOfWorld) = (true, true);
        _btnCreateGuild = new ButtonLoader("BUTTON_CREATE_GUILD", ButtonColor.Green, OnClickCreate) { IsPriceBelow = true };
        _btnJoinGuild = new ButtonLoader("GUILD_SAVE", ButtonColor.Green, OnClickUpdateGuildData);
        _emblem = _emblemBehaviour.Create("Emblem", EmblemWidth);
        // Runs from 0 to 1, because the field takes no more than LongestName characters. Without
        // the cast the division would give 0 for all but the longest name.
        _ifGuildName.Changed += name => _wreath.Grow(name.Length / (float)GuildTextRule.LongestName);
    }

    private const float SunMiddle = 290;
    private const float SunRises = 40;

    /// <summary>
    /// Create hands this to the landscape, and Show moves the same object.
    /// </summary>
    private readonly SceneObject _sun = SkyLamp.Sun(232, "#FFDE8C", 600);

    private static Guilds Guilds => GameManager.Backend.Guilds;

    private static GuildEmblemsConfig Emblems => GameMaster.ScriptableObjectConfigsManager.GuildEmblemsConfigScriptable.Config;

    public static SceneObject Create()
    {
        var popup = new GuildCreateChangePopupBehaviour();
        var description = Look.Field("Description", popup._ifDescription);
        // Without markup, whatever is typed appears as it stands.
        popup._ifDescription.Style = Look.Body with { HasMarkup = false, MaxLines = 0, SmallestSize = 0, Color = SKColors.White };
        var screen = GuildPieces.Page("Found a Guild", popup, "GUILD_FOUND_HEADER",
            new SceneObject("Garden")
            {
                GuildLand.Dawn.Place(624, 112, popup._sun.At(Anchor.Top, 0, -SunMiddle)).Fill(),
                popup._wreath.Create().Fill(),
                popup._emblem.At(Anchor.Top, 0, -126),
            }.Fill(0, 0, 0, SheetHeight - 30),
            new SceneObject("Paper", new Panel(Look.Sheet))
            {
                new SceneObject("Parts", new Row { Spacing = 16, CrossAlign = Align.Stretch })
                {
                    popup.Part("Ground", "GUILD_GROUND", ItemType.EmblemBg, popup.OnClickChangeEmblemBg),
                    popup.Part("Symbol", "GUILD_SYMBOL", ItemType.EmblemSymbol, popup.OnClickChangeEmblemSymbol),
                    popup.Part("Frame", "GUILD_FRAME", ItemType.EmblemFrame, popup.OnClickChangeEmblemFrame),
                }.FillTop(86, 26, 24, 24),
                Caption("GUILD_NAME", 128, 28), Look.Field("Name", popup._ifGuildName).FillTop(58, 158, 24, 206),
                Caption("GUILD_TAG", 128, 534), Look.Field("Tag", popup._ifTagField).Size(166, 58).At(Anchor.TopRight, -24, -158),
                Caption("GUILD_DESCRIPTION", 222, 28), description.FillTop(86, 252, 24, 24),
                Caption("GUILD_FROM_LEVEL", 344, 28), Look.Field("Level", popup._ifLevel).Size(150, 58).At(Anchor.TopLeft, 24, -374),
                Caption("GUILD_MUST_APPLY", 344, 194), Look.Switch("Must Apply", popup._isApplicationRequired, popup.OnClickSwitchFreeToJoin).At(Anchor.TopLeft, 194, -381),
                new SceneObject("Found", popup._btnCreateGuild).Size(296, 84).At(Anchor.TopRight, -24, -352),
                new SceneObject("Save", popup._btnJoinGuild).Size(296, 84).At(Anchor.TopRight, -24, -352),
            }.FillBottom(SheetHeight));
        // Kept for Setup, which changes the header with the task, so Create has to come first.
        popup._title = screen.Find("Header/Title")!.Get<TranslatorBehaviour>();
        return screen;
    }

    /// <summary>It is morning, and something begins.</summary>
    public override void Show()
    {
        base.Show();
        // Positions count upwards here: the sun goes from -330 to -290 within a second, slowing
        // down towards the end.
        new TweenFloat(at => _sun.Box.Position = new(0, -SunMiddle - (SunRises * (1 - at))), 0, 1) { Creator = this, Time = 1, UnscaledTime = true, AnimationCurve = Curves.EaseOut }.Play();
    }

    public override void Setup(object? parameter)
    {
        // Any bool means founding, whether true or false. GuildPopup opens the page without a
        // parameter, and that means changing.
        _creation = parameter is bool;
        _isSaving = false;
        _myGuild = _creation ? null : Guilds.MyGuild;
        // Nothing can be changed without a guild, so the page closes before any field is filled.
        if (!_creation && _myGuild == null)
        {
            AlertManager.Show("SOME_PROBLEM_OCCURED");
            Close();
            return;
        }

        _title!.SetTextTag(_creation ? "GUILD_FOUND_HEADER" : "GUILD_CHANGE_HEADER");
        // A tag the guild already has stays whole even if it is longer than the limit: with a
        // limit of 4 and a tag of 6, the field takes 6.
        _ifTagField.CharacterLimit = Math.Max((int)GameMaster.Firebase.Config.GetLongValue(FirebaseRemoteDefaultConfig.MAX_GUILD_TAG_CHARS), _myGuild?.Tag.Length ?? 0);
        (_initialName, _initialDesc, _initialTag) = (_myGuild?.Name ?? "", _myGuild?.Description ?? "", _myGuild?.Tag ?? "");
        (_ifGuildName.Text, _ifDescription.Text, _ifTagField.Text) = (_initialName, _initialDesc, _initialTag);
        var settings = _myGuild?.Settings;
        // Missing settings do not stop the page. They count as free to join, so the switch starts
        // switched off.
        if (settings is { Exist: false })
            Log.Warning("GuildSettings are null");
        (_initialLevel, _initialApplicationReq) = (settings?.MinLevel ?? 0, settings is { Exist: true, IsFreeToJoin: false });
        _ifLevel.Text = _initialLevel.ToString(CultureInfo.InvariantCulture);
        _isApplicationRequired.SetValue(_initialApplicationReq, false);
        SetupButtons();
        // Stands in until the guild's own emblem arrives; when founding, it is the one to start
        // from.
        ShowEmblem(GuildEmblems.BaseEmblem);
        if (_myGuild is { } guild)
        {
            GameManager.Backend.GuildEmblems.GetGuildEmblem(guild.GuildId, emblem =>
            {
                if (IsDestroyed)
                    return;
                ShowEmblem(emblem ?? GuildEmblems.BaseEmblem);
                // Taken from what is shown, so a base emblem that fills in for a missing one does
                // not count as a change. The copy is not touched by whatever happens to the shown
                // model later.
                _initialEmblem = Copy(_emblemBehaviour.EmblemModel);
            });
        }

        _wreath.Finish();
    }

    /// <summary>
    /// Brings the typed level into the range from 0 to the player's own. At level 30, a typed 45
    /// becomes 30; text that is no number, such as an empty field, goes back to the level the page
    /// began with. The result is written into the field, where CurrentSettings reads it.
    /// </summary>
    public void InvalidateLevel()
    {
        if (int.TryParse(_ifLevel.Text, CultureInfo.InvariantCulture, out var level))
        {
            level = Math.Clamp(level, 0, GameManager.Player.GetCurrentLevel());
        }
        else
        {
            Log.Warning("Can't parse level");
            level = _initialLevel;
        }

        _ifLevel.Text = level.ToString(CultureInfo.InvariantCulture);
    }

    public void OnClickSwitchFreeToJoin() => _isApplicationRequired.SetValue(!_isApplicationRequired.Value, false);

    public void OnClickChangeEmblemBg() => Choose(ItemType.EmblemBg, static emblem => emblem.EmblemModel.B, static (emblem, id) => emblem.SetupBg(id));

    public void OnClickChangeEmblemSymbol() => Choose(ItemType.EmblemSymbol, static emblem => emblem.EmblemModel.S, static (emblem, id) => emblem.SetupSymbol(id));

    public void OnClickChangeEmblemFrame() => Choose(ItemType.EmblemFrame, static emblem => emblem.EmblemModel.F, static (emblem, id) => emblem.SetupFrame(id));

    /// <summary>
    /// Leaving goes to the new guild if one has let the player in meanwhile, and takes the usual
    /// way otherwise. GoBack decides the same way, so the two have to stay alike.
    /// </summary>
    public override void OnClickExitButton()
    {
        if (CanEnter)
            GuildsListPopupBehaviour.EnterOwn();
        else
            base.OnClickExitButton();
    }

    internal override void GoBack()
    {
        if (CanEnter)
            GuildsListPopupBehaviour.EnterOwn();
        else
            base.GoBack();
    }

    /// <summary>Somebody has opened his guild's door to the player while he was writing.</summary>
    private bool IsLetIn => _creation && Guilds.IsInGuild;

    /// <summary>While the line is down nobody knows that guild yet, and the way back is free.</summary>
    private bool CanEnter => IsLetIn && Guilds.MyGuild != null;

    public void OnClickCreate()
    {
        if (!_creation)
        {
            Log.Warning("No guild can be founded here");
            return;
        }

        // A player who is in a guild by now is taken there instead of founding a second one.
        if (IsLetIn)
        {
            GuildsListPopupBehaviour.EnterOwn();
            return;
        }

        if (!GameManager.Backend.IsLoggedIn)
        {
            AlertManager.Show("WE_CANT_CONNECT_TO_SERVER_NOT_LOGGED_IN");
            return;
        }

        if (_ifTagField.Text.Length == 0)
        {
            AlertManager.Show("EMPTY_GUILD_TAG");
            return;
        }

        // Must run before CurrentSettings reads the level from the field.
        InvalidateLevel();
        Guilds.CreateGuild(_ifGuildName.Text, _ifDescription.Text, _ifTagField.Text, _emblemBehaviour.EmblemModel, CurrentSettings(), () =>
        {
            // Still without a guild, the founding has failed, and the page stays open with all
            // that was typed.
            if (!Guilds.IsInGuild)
                return;
            // The list that led here is of no use any more.
            GameMaster.PopupManager.HideAll(static () => Screens.Open(PopAbleType.GuildPopup, GameManager.Backend.LoggedInUser!.GuildId));
        });
    }

    /// <summary>Sends what differs, one change after another. Each counts as saved only once the server has taken it.</summary>
    public void OnClickUpdateGuildData()
    {
        // A second click while changes are on their way would start another row of them.
        if (_isSaving)
            return;
        _isSaving = true;
        InvalidateLevel();
        SaveNext();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _isSaving = false;
    }

    private void SaveNext()
    {
        // Read anew in each round and kept in locals, so what is remembered is exactly what was
        // sent, and anything typed meanwhile is found as a difference in a later round. With a new
        // name and a new tag, the first round sends the name, the second the tag, and the third
        // finds nothing and reports success. The switch says "must apply" and the settings say
        // "free to join", so equal values there mean a change.
        var (name, description, tag, settings, emblem) = (_ifGuildName.Text, _ifDescription.Text, _ifTagField.Text, CurrentSettings(), Copy(_emblemBehaviour.EmblemModel));
        if (name != _initialName)
            Guilds.ChangeGuildName(name, GoOn(() => _initialName = name));
        else if (description != _initialDesc)
            Guilds.ChangeGuildDescription(description, GoOn(() => _initialDesc = description));
        else if (settings.MinLevel != _initialLevel || settings.IsFreeToJoin == _initialApplicationReq)
            Guilds.ChangeGuildSettings(settings, GoOn(() => (_initialLevel, _initialApplicationReq) = (settings.MinLevel, !settings.IsFreeToJoin)));
        else if ((emblem.B, emblem.S, emblem.F) != (_initialEmblem.B, _initialEmblem.S, _initialEmblem.F))
            Guilds.ChangeGuildFlag(emblem, GoOn(() => _initialEmblem = emblem));
        else if (tag != _initialTag)
            Guilds.ChangeGuildTag(tag, GoOn(() => _initialTag = tag));
        else
        {
            // Also reached at once when nothing was changed, and success is reported then too.
            _isSaving = false;
            AlertManager.Show("ALERT_GUILD_CHANGE_SUCCESFUL");
        }
    }

    /// <summary>A refused change has said why, and the next save tries it again.</summary>
    private Action<bool> GoOn(Action remember) => isDone =>
    {
        // The page may have been closed before the answer came. The changes still waiting are then
        // not sent.
        if (IsDestroyed || !_isSaving)
            return;
        if (!isDone)
        {
            _isSaving = false;
            return;
        }

        // Has to come before SaveNext, which would otherwise find the same difference and send it
        // again.
        remember();
        SaveNext();
    };

    /// <summary>
    /// The switch is the opposite of IsFreeToJoin. Text that is no number counts as level 0.
    /// </summary>
    private GuildSettingsModel CurrentSettings() =>
        new() { IsFreeToJoin = !_isApplicationRequired.Value, MinLevel = int.TryParse(_ifLevel.Text, CultureInfo.InvariantCulture, out var level) ? level : 0 };

    private static GuildEmblemModel Copy(GuildEmblemModel emblem) => new() { B = emblem.B, S = emblem.S, F = emblem.F };

    private static void Close() => GameMaster.PopupManager.Hide(PopAbleType.GuildChangeCreate);

    private void SetupButtons()
    {
        // Both buttons have the same place on the sheet, so only one may be visible. The founding
        // button waits until its price is known.
        _btnCreateGuild.SceneObject.SetActive(false);
        _btnJoinGuild.SceneObject.SetActive(!_creation);
        if (!_creation)
            return;
        GameManager.Backend.GetConfiguration<NetworkConfig>(Backend.ConfigType.NetworkConfig, config =>
        {
            if (IsDestroyed)
                return;
            // Without a configuration there is no price to show, and the page closes.
            if (config == null)
            {
                AlertManager.Show("ALERT_GUILD_CREATE_POPUP");
                Close();
                return;
            }

            _btnCreateGuild.SceneObject.SetActive(true);
            _btnCreateGuild.UpdateIcon(TextIcon.Premium);
            _btnCreateGuild.UpdatePrice(StringFormat.FormatPremiumCurrency(config.GuildCreatePriceV2));
        });
    }

    /// <summary>
    /// Sets the large emblem first, because ShowParts reads the ids back from its model.
    /// </summary>
    internal void ShowEmblem(GuildEmblemModel emblem)
    {
        _emblemBehaviour.Setup(emblem);
        ShowParts();
    }

    private void ShowParts()
    {
        var emblem = _emblemBehaviour.EmblemModel;
        foreach (var (type, id) in (ReadOnlySpan<(ItemType, int)>)[(ItemType.EmblemBg, emblem.B), (ItemType.EmblemSymbol, emblem.S), (ItemType.EmblemFrame, emblem.F)])
            _parts[type].Id = GameManager.Items.GetItem(id)?.Graphic ?? "";
    }

    /// <summary>What every guild may use, and what this one owns.</summary>
    private void Choose(ItemType type, Func<GuildEmblemBehaviour, int> current, Action<GuildEmblemBehaviour, int> set)
    {
        // OfType drops ids that have no item. The filter by type applies to the guild's inventory
        // as well, which holds other things too; without a guild only the base emblems remain.
        var items = Emblems.BaseEmblems.Select(static id => GameManager.Items.GetItem(id)).OfType<Item>()
            .Concat(Guilds.MyGuild?.Inventory.GetItems() ?? []).Where(item => item.Type == type);
        Screens.Open(PopAbleType.SelectionPopup, new SelectablePopupBehaviour.Config(
            [.. items.Select(static item => new ElementToSelect { Data = item, Icon = item.Graphic, ToDisplay = item.Data.NameTag })],
            element =>
            {
                if (element.Data is not Item item)
                    return;
                // The part changes halfway through the turn, while the selection closes at once.
                Turn(() => set(_emblemBehaviour, item.Id));
                GameMaster.PopupManager.Hide(PopAbleType.SelectionPopup);
            },
            element => element.Data is Item item && item.Id == current(_emblemBehaviour)));
    }

    /// <summary>The new part comes round the upright axis.</summary>
    private void Turn(Action change)
    {
        Turns.Play();
        // Makes sure that the change happens once, though the condition holds for the whole second
        // half.
        var isChanged = false;
        new TweenFloat(at =>
        {
            // Half the way is where the emblem is narrowest, so the exchange is hardly seen. A
            // step may jump past 0.5, so later values have to count as well.
            if (at >= 0.5f && !isChanged)
            {
                isChanged = true;
                change();
                ShowParts();
            }

            // The cosine takes the width from 1 through 0 and back to 1; at a quarter of the way
            // it is about 0.71. The floor of 0.04 keeps it from vanishing altogether.
            _emblem.Box.Scale = new Vector2(Math.Max(0.04f, Math.Abs(MathF.Cos(at * MathF.PI))), 1);
        }, 0, 1) { Creator = this, Time = 0.3f, UnscaledTime = true }.Play();
    }

    private SceneObject Part(string name, string tag, ItemType type, Action onClick)
    {
        _parts[type].CatchesPointer = false;
        // Flexible gives the three buttons equal shares of the row. The symbol is smaller and set
        // further in, so that all pictures share one middle: 18 + 31 and 10 + 39 are both 49.
        return new SceneObject(name, new Panel(Look.Purple.Normal), new Button(onClick) { Look = Look.Purple }, new LayoutElement { Flexible = 1 })
        {
            new SceneObject("Picture", _parts[type]).Size(type == ItemType.EmblemSymbol ? 62 : 78, type == ItemType.EmblemSymbol ? 62 : 84).At(Anchor.Left, type == ItemType.EmblemSymbol ? 18 : 10, 2),
            Look.Translated(tag, Look.ButtonText with { Align = TextAlign.Left }).Fill(92, 0, 8, 6),
        };
    }

    /// <summary>
    /// Takes the distance from the top as a positive number and turns it round, because At counts
    /// upwards.
    /// </summary>
    private static SceneObject Caption(string tag, float top, float left) => Look.Translated(tag, Look.Small with { Size = 18 }, "Caption").Size(330, 28).At(Anchor.TopLeft, left, -top);
}
