/*
 * Lists the running boosts, and after them what the pendant's lines tell, as cards with a
 * countdown. Setup builds the list from nothing: it asks both sources, makes a card per entry
 * through Row, and fits the window to their number. Row leaves the time labels in _times, and
 * OnUpdate writes the remaining time into them when a new second begins. A change of the boosts
 * runs Setup again.
 */
namespace Tarvello;

/// <summary>All that the pendant over the world tells, with the names for which it has no room.</summary>
public sealed class BoostsPopupBehaviour : PopableObject
{
    private const float RowHeight = 84;
    private const float Gap = 8;

    private readonly WindowHost _host;
    private readonly StandingPicture _sun;
    private readonly SceneObject _rows = new("Rows", new Column { Spacing = Gap, CrossAlign = Align.Stretch, FitsContent = true });
    private readonly SceneObject _none = Look.Translated("BOOSTS_NONE", Look.Body with { Size = 21, Align = TextAlign.Center, Color = Look.Lilac }, "None");
    private readonly List<(Label Time, Func<int> SecondsLeft)> _times = [];
    private int _second;

    private BoostsPopupBehaviour() => _host = WindowHost.Boosts(out _sun);

    public static SceneObject Create()
    {
        var popup = new BoostsPopupBehaviour();
        return Look.Hosted("Running Boosts", popup, "BOOSTS_HEADER", popup._host, Look.List("Boosts", popup._rows).Fill(), popup._none.FillTop(RowHeight, 0, 20, 20));
    }

    public override void Setup(object? parameter)
    {
        _rows.DestroyChildren();
        // Goes together with the rows: OnUpdate would otherwise go on writing into the labels of
        // destroyed cards.
        _times.Clear();
        // The clock does not give -1, so the next OnUpdate fills in the new, still empty labels at
        // once.
        _second = -1;
        PendantLine.Help[] all = [.. GameManager.DynamicIncomeModyfiers.GetActiveModyfiers().OrderBy(static boost => boost.EndTimestamp()).Select(HelpOf), .. IncomeModifiersBarBehaviour.Helpers];
        foreach (var help in all)
            _rows.Add(Row(help));
        _none.SetActive(all.Length == 0);
        _sun.Id = all.Length == 0 ? "things/quiet/sun" : "1f31e";
        // Three entries take 3 * 92 - 8 = 268. With none, the height of one card stays for the
        // text that says so.
        _host.Fit((Math.Max(1, all.Length) * (RowHeight + Gap)) - Gap);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnIncomeModifiersChanged, () => Setup(null));
    }

    protected override void OnUpdate()
    {
        var second = (int)Time.UnscaledNow;
        if (second == _second)
            return;
        _second = second;
        foreach (var (time, secondsLeft) in _times)
            time.Text = StringFormat.Duration(secondsLeft());
    }

    private static PendantLine.Help HelpOf(IncomeModyfier boost)
    {
        var item = new Item(GameManager.Items.TryGetTemplateById(boost.ItemId));
        var gain = GameManager.Language.Get("CURRENT_MODIFIER_INFO", IconStringGetter.GetCurrencyIcon(boost.CurrencyType), StringFormatter.FormatToPercents(boost.Multiplier));
        // SecondsLeft goes along as a method, not as a number, so the countdown can ask anew each
        // second.
        return new(item.Graphic, item.GetName(), gain, boost.SecondsLeft);
    }

    private SceneObject Row(PendantLine.Help help)
    {
        var time = new Label("", Look.Amount with { Size = 22, Align = TextAlign.Right });
        // An entry without a time keeps an empty label and has no part in the countdown.
        if (help.SecondsLeft is { } secondsLeft)
            _times.Add((time, secondsLeft));
        return new SceneObject("Boost", new Panel(Look.Card))
        {
            Look.Framed(new Picture(help.Picture), 64).At(Anchor.Left, 10),
            new SceneObject("Name", new Label(help.Name, Look.Heading with { Size = 21 })).Fill(88, 12, 130, 42),
            new SceneObject("Gain", new Label(help.Gain, Look.Body with { Size = 19, Color = Look.Gold })).Fill(88, 42, 130, 10),
            new SceneObject("Time Left", time).FillRight(120, 16),
        }.Size(0, RowHeight);
    }
}
