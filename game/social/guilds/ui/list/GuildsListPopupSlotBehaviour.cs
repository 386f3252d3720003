/*
 * One cell of the list of guilds: emblem, level, facts and a gate that holds the ways in, all
 * before a landscape drawn to suit the emblem. The list calls ScrollCellIndex whenever the cell
 * gets a guild, which places the parts, fills the texts and then sets up buttons and emblem. The
 * static First, set by the popup before it refills the list, decides which guild gets the larger
 * layout. Emblems arrive later through a callback, which has to check that the cell still shows
 * the guild it asked for.
 */
using System.Globalization;
using SkiaSharp;

namespace Tarvello;

/// <summary>One guild that could be joined, before a country of its own. The first one found is the largest.</summary>
public sealed class GuildsListPopupSlotBehaviour : Component, IListCell
{
    private const float Large = 224;
    private const float Small = 158;

    internal readonly Label _txtLevelValue = new();
    internal readonly Label _txtMembersCountValue = new("", Look.Body with { Size = 18, MaxLines = 1, Color = SKColors.White });
    internal readonly Label _txtGuildName = new("", GuildPieces.Name);
    internal readonly Label _txtTotalExperience = new("", Look.Body with { Size = 18, MaxLines = 1, Color = Look.Gold });
    internal readonly Label _txtDescription = new("", GuildPieces.Words with { Size = 17, MaxLines = 2, SmallestSize = 12 });
    internal readonly ButtonLoader _btnJoin;
    internal readonly ButtonLoader _btnApply;
    internal readonly SwitchBehaviour _isAlreadyApplied = new();
    internal readonly GuildEmblemBehaviour _emblem = new();

    private readonly LevelGate _lockerSwitch;
    private readonly Drawing _country;
    private readonly SceneObject _view;
    private readonly SceneObject _shield;
    private readonly SceneObject _level;
    private readonly SceneObject _facts = new("Facts");
    private readonly SceneObject _gate;
    private MiniGuild? _guild;
    /// <summary>
    /// What the drawing of the country reads when it paints. Show replaces it and then has to ask
    /// for a redraw.
    /// </summary>
    private GuildLand _land = GuildLand.Of(null);

    public GuildsListPopupSlotBehaviour()
    {
        _btnJoin = new ButtonLoader("GUILD_JOIN", ButtonColor.Green, OnClickJoinGuild);
        _btnApply = new ButtonLoader("GUILD_APPLY", ButtonColor.Blue, OnClickApplyGuild);
        // Takes both buttons, so they have to exist by now.
        _lockerSwitch = new LevelGate(_btnJoin, _btnApply, _isAlreadyApplied);
        // The shield is made two lines further down; the drawing asks for it when it paints and
        // thus also gets its present width. The point lies at 0.7 of that width and a little above
        // the middle.
        _country = new Drawing((painter, bounds) => _land.DrawView(painter, bounds, new SKPoint(_shield!.Box.Width * 0.7f, bounds.Height * 0.45f))) { CatchesPointer = false };
        _view = new SceneObject("Country", new Mask { Corners = 20 }) { new SceneObject("View", _country).Fill() };
        _shield = _emblem.Create("Emblem", 170);
        _level = GuildPieces.Level(_txtLevelValue, 60);
        _gate = _lockerSwitch.Create();
        _facts.Add(new SceneObject("Name", _txtGuildName));
        _facts.Add(new SceneObject("Description", _txtDescription));
        _facts.Add(Fact("Members", "friends", _txtMembersCountValue));
        _facts.Add(Fact("Experience", "experience", _txtTotalExperience));
    }

    /// <summary>The best find of the list that is shown now.</summary>
    internal static MiniGuild? First { get; set; }

    private static Guilds Guilds => GameManager.Backend.Guilds;

    public static SceneObject Create()
    {
        var slot = new GuildsListPopupSlotBehaviour();
        // The whole card is a button that opens the guild's page, not just the emblem.
        return new SceneObject("Guild", new Panel(Look.Card), new Button(slot.OnClickEmblem) { PressedScale = 0.99f }, slot)
        {
            slot._view,
            slot._shield, slot._level, slot._facts, slot._gate,
        };
    }

    /// <summary>
    /// Compares references, so it has to be the very object that was put into First. That one gets
    /// 224, the others 158.
    /// </summary>
    public static float HeightOf(object guild) => guild == First ? Large : Small;

    /// <summary>
    /// A cell is used for one guild after another, so everything is written anew, also with nothing
    /// to show.
    /// </summary>
    public void ScrollCellIndex(int index, object data)
    {
        // Data of another kind becomes null: the cell warns and shows empty texts with the base
        // emblem.
        _guild = data as MiniGuild;
        if (_guild == null)
            Log.Warning("Given mini guild is null");
        SceneObject.Name = _guild?.Name ?? "Nothing";
        // The null check matters for an empty list: First is null then, and a cell without a guild
        // would otherwise count as the first.
        Place(_guild != null && _guild == First);
        _txtLevelValue.Text = _guild?.GetCurrentLevel().ToString(CultureInfo.InvariantCulture) ?? "";
        _txtMembersCountValue.Text = _guild == null ? "" : GameManager.Language.Get("GUILD_MEMBERS_COUNT", _guild.MembersCount, _guild.MaxPlayers(GameManager.Backend.NetworkConfiguration));
        _txtGuildName.Text = _guild?.Name ?? "";
        _txtTotalExperience.Text = _guild == null ? "" : GameManager.Language.Get("GUILD_TOTAL_EXPERIENCE", StringFormat.Grouped(_guild.Experience));
        _txtDescription.Text = _guild?.ShortDescription ?? "";
        SetupButtons();
        SetupEmblem();
    }

    public void OnClickJoinGuild()
    {
        if (Guilds.IsInGuild)
            Log.Warning("The player is in a guild already");
        else
            Guilds.JoinGuild(_guild, null);
    }

    public void OnClickApplyGuild()
    {
        // SetupButtons is handed over as the callback, so that the gate can reflect the
        // application. It checks itself whether the cell still exists.
        if (Guilds.IsInGuild)
            Log.Warning("The player is in a guild already");
        else
            Guilds.ApplyToGuild(_guild, SetupButtons);
    }

    public void OnClickEmblem()
    {
        if (_guild == null)
            return;
        AudioManagerBehaviour.PlayButtonClick();
        Screens.Open(PopAbleType.GuildPopup, _guild.GuildId);
    }

    private static SceneObject Fact(string name, string picture, Label text) => new(name) { Look.Icon(picture, 26).At(Anchor.Left), new SceneObject("Text", text).Fill(34, 0, 0, 0) };

    private void Place(bool isFirst)
    {
        // Width of the shield, left edge of the words, and the step from members to experience.
        // The step puts the experience at 88 + 30 = 118 in the large cell and at 66 + 30 = 96 in
        // the small one.
        var (shield, left, line) = isFirst ? (172f, 252f, 30f) : (124f, 200f, 30f);
        // The height follows from the emblem's own proportion, so changing the width is enough.
        _shield.Size(shield, shield * GuildEmblemBehaviour.HeightOfWidth).At(Anchor.Left, isFirst ? 30 : 32, 4);
        _shield.Find("Symbol")!.Size(shield * 0.52f, shield * 0.52f);
        _level.Size(isFirst ? 60 : 50, isFirst ? 60 : 50).At(Anchor.BottomLeft, isFirst ? 162 : 142, isFirst ? 12 : 4);
        // Behind the words the land has faded away.
        _view.FillLeft(left + 4);
        _facts.Fill(left, isFirst ? 16 : 8, 16, 8);
        _txtGuildName.Style = GuildPieces.Name with { Size = isFirst ? 31 : 25 };
        _facts.Find("Name")!.FillTop(isFirst ? 40 : 34);
        _facts.Find("Description")!.FillTop(isFirst ? 44 : 26, isFirst ? 40 : 34);
        // The small cell has room for one line of description, the large one for two.
        _txtDescription.Style = GuildPieces.Words with { Size = 17, MaxLines = isFirst ? 2 : 1, SmallestSize = isFirst ? 12 : 14 };
        _facts.Find("Members")!.FillTop(28, isFirst ? 88 : 66, 0, 180);
        _facts.Find("Experience")!.FillTop(28, (isFirst ? 88 : 66) + line, 0, 180);
        _gate.Size(isFirst ? 186 : 158, isFirst ? 68 : 54).At(Anchor.BottomRight, -14, 14);
    }

    private void SetupButtons()
    {
        // Somebody in a guild gets no conditions of entry at all, whatever the guild demands. The
        // check for IsDestroyed is for the callback of an application, which can outlive the cell.
        if (!IsDestroyed)
            _lockerSwitch.Setup(Guilds.IsInGuild ? null : _guild?.Settings, _guild?.IsAlreadyApplied == true);
    }

    private void SetupEmblem()
    {
        // The base emblem stands in until the answer comes; otherwise a reused cell would show the
        // emblem of the guild before.
        Show(null);
        if (_guild is { } asked)
        {
            GameManager.Backend.GuildEmblems.GetGuildEmblem(asked.GuildId, emblem =>
            {
                // While the answer was on its way the cell may have got another guild, whose
                // emblem this is not.
                if (!IsDestroyed && asked == _guild)
                    Show(emblem);
            });
        }
    }

    private void Show(GuildEmblemModel? emblem)
    {
        // The emblem goes first, because the land is chosen from the model it then holds. The
        // redraw comes last, when the drawing can read the new land.
        _emblem.Setup(emblem ?? GuildEmblems.BaseEmblem);
        _land = GuildLand.Of(_emblem.EmblemModel);
        _country.Redraw();
    }
}
