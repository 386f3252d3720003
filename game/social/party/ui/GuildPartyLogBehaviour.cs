/*
 * Shows the first entries of the guild party's log as rows of text. The log's Setup takes the list
 * in the order given and fills up to _numberToDisplay rows, which are made when first needed, kept
 * in _spawned and hidden when the list is shorter. A row's Setup turns one entry into a translated
 * sentence and trims the player's name until the sentence fits.
 */
namespace Tarvello;

/// <summary>Who has thrown in what, the latest first.</summary>
public sealed class GuildPartyLogBehaviour : Component
{
    internal int _numberToDisplay = 3;

    private readonly List<GuildPartyLogLineBehaviour> _spawned = [];
    private readonly SceneObject _parent = new SceneObject("Lines", new Column { Spacing = 0 }).Fill(6, 4, 6, 4);
    private readonly SceneObject _nobody = Look.Translated("GUILD_PARTY_LOG_NOBODY", Look.Body with { Align = TextAlign.Center, Color = Look.Lilac }, "Nobody").Fill(8, 0, 8, 0);

    internal SceneObject Create() => new("Log", new Panel(Look.Plaque with { Fill = SkiaSharp.SKColor.Parse("#1E1250").WithAlpha(0xE8) }) { CatchesPointer = false }, this) { _parent, _nobody };

    public void Setup(List<GuildPartyLogLine> lines)
    {
        _nobody.SetActive(lines.Count == 0);
        for (var i = 0; i < _numberToDisplay; i++)
        {
            // Rows are added as the list grows: with one row and three lines, i = 1 and i = 2 make
            // two more. When there is neither a row nor a line for i, the loop ends below.
            if (i == _spawned.Count && i < lines.Count)
            {
                var line = new GuildPartyLogLineBehaviour();
                _spawned.Add(line);
                _parent.Add(line.Create());
            }

            if (i >= _spawned.Count)
                break;
            _spawned[i].SceneObject.SetActive(i < lines.Count);
            if (i < lines.Count)
                _spawned[i].Setup(lines[i]);
        }
    }
}

public sealed class GuildPartyLogLineBehaviour : Component
{
    /// <summary>
    /// U, T and C are not format specifiers, so they are printed as they stand. FromUnixTimeSeconds
    /// gives offset zero, which makes the label true.
    /// </summary>
    private const string Format = "HH:mm:ss UTC";
    private const int ShortestNick = 2;

    /// <summary>Of the line.</summary>
    private const float Width = 484;

    internal readonly Label _logText = new("", Look.Body with { Size = 19.8f, Align = TextAlign.Center, Color = SkiaSharp.SKColors.White, MaxLines = 1, SmallestSize = 19.8f });

    internal SceneObject Create() => new SceneObject("Line", _logText, this).Size(0, 26);

    public void Setup(GuildPartyLogLine? line)
    {
        if (line == null || GameManager.Backend.GuildParty.GetIngredientById(line.ItemId) is not { Item: { } item } ingredient)
        {
            Log.Warning($"Didn;t found ingredient with id: {line?.ItemId}");
            _logText.Text = "";
            return;
        }

        // A name is only text, whatever it holds.
        var nick = GameManager.Backend.Guilds.MyGuild?.GetNickForUserId(line.UserId).Replace('<', '‹') ?? "N/A";
        // Whoever has a long name is known by its begin.
        for (var letters = nick.Length; ; letters--)
        {
            // The first pass tries the whole name, the next ones cut one more letter and add the
            // ellipsis: ten letters, then nine, then eight. At ShortestNick the text stays even if
            // it is too wide.
            _logText.Text = Write(letters == nick.Length ? nick : nick[..letters] + "…");
            if (letters <= ShortestNick || TextLayout.Get(_logText.Text, _logText.Style).Width <= Width)
                return;
        }

        string Write(string name) => GameManager.Language.Get(line.IsBoosted ? "GUILD_PARTY_LOG_BOOST_FORMAT" : "GUILD_PARTY_LOG_FORMAT",
            DateTimeOffset.FromUnixTimeSeconds((long)line.Timestamp).ToString(Format, System.Globalization.CultureInfo.InvariantCulture), name,
            StringFormat.FormatCurrency(line.Amount), item.GetName(), ingredient.GetPointsForAmount(line.Amount, false));
    }

    public void ScrollCellIndex(int index, object? data) => Setup(data as GuildPartyLogLine);
}
