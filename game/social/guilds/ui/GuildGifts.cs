/*
 * Shows the guild's latest gifts as three fixed rows, each with a face or shadow, a sentence and a
 * time. `Create` builds the rows and has to run before `Show` or `FoldIn`, because both reach into
 * the scene objects it makes. `Show` fills the rows from the guild's sorted donations and hides
 * those without a gift. `FoldIn` only moves and fades rows that are already filled, and
 * `OnDisable` puts them back at rest.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The last gifts to the guild: who, how much, and when. Who has left since is only a shadow.</summary>
internal sealed class GuildGifts : Component
{
    public const float Height = Lines * LineHeight;

    private const int Lines = 3;
    private const float LineHeight = 28;
    private const float SecondsToFold = 0.25f;

    private static readonly PanelStyle Gone = new() { Fill = SKColor.Parse("#4A388E"), Corners = 14 };

    private readonly Line[] _lines = [.. Enumerable.Range(0, Lines).Select(static _ => new Line())];
    private readonly SceneObject _nobody = Look.Translated("GUILD_NO_DONATIONS", Look.Body with { Size = 18, Align = TextAlign.Center, Color = Look.Lilac }, "Nobody").Fill();

    public SceneObject Create()
    {
        var made = new SceneObject("Donations", this) { _nobody };
        foreach (var (index, line) in _lines.Index())
            made.Add(line.Create().FillTop(LineHeight, index * LineHeight));
        return made;
    }

    public void Show(Guild guild)
    {
        var donations = guild.Donations;
        // Sorts in place by the gifts' own comparison, and only the first three of that order get
        // a row.
        donations.Sort();
        _nobody.SetActive(donations.Count == 0);
        // Past the end of the list the gift is null, which hides the row: with one donation, the
        // second and third rows vanish.
        foreach (var (index, line) in _lines.Index())
            line.Show(donations.ElementAtOrDefault(index), guild.Members);
    }

    /// <summary>A new line pushes the others down.</summary>
    public void FoldIn() => new TweenFloat(at =>
    {
        // Each row starts one place too high and ends in its own. Halfway, at 0.5, the rows lie at
        // -14, 14 and 42, and only the first, still half transparent, is fading in.
        foreach (var (index, line) in _lines.Index())
            line.Place((index - 1 + at) * LineHeight, index == 0 ? at : 1);
    }, 0, 1) { Creator = this, Time = SecondsToFold, UnscaledTime = true, AnimationCurve = Curves.EaseOut }.Play();

    /// <summary>Whoever left while the lines moved finds them in their places.</summary>
    protected override void OnDisable()
    {
        foreach (var (index, line) in _lines.Index())
            line.Place(index * LineHeight, 1);
    }

    private sealed class Line
    {
        private readonly AvatarBehaviour _face = new() { _isUsedAsOtherPlayerAvatar = true };
        private readonly Label _text = new("", Look.Body with { Size = 19, MaxLines = 1, Color = Look.Lilac });
        private readonly Label _time = new("", Look.Body with { Size = 17, MaxLines = 1, Align = TextAlign.Right, Color = Look.Lilac });
        private readonly CanvasGroup _group = new();
        private SceneObject? _made;
        private SceneObject? _member;
        private SceneObject? _gone;

        public SceneObject Create()
        {
            _member = _face.Create("Face", 26, hasLevel: false).At(Anchor.Left, 3);
            _gone = new SceneObject("Gone", new Panel(Gone))
            {
                new SceneObject("Shadow", new Picture("1f464") { CatchesPointer = false, Color = SKColor.Parse("#0A0620") }).Size(20, 20).At(Anchor.Center, 0, -1),
            }.Size(26, 26).At(Anchor.Left, 3);
            return _made = new SceneObject("Donation", _group)
            {
                _member, _gone,
                new SceneObject("Text", _text).Fill(38, 0, 100, 0),
                new SceneObject("Time", _time).FillRight(110),
            };
        }

        public void Show(GuildDonate? gift, List<SafeUser> members)
        {
            _made!.SetActive(gift != null);
            if (gift == null)
                return;
            // No match means that the giver is no longer a member. The face then keeps its former
            // player but is hidden behind the shadow, so it needs no setup.
            var giver = members.Find(member => member.UserId == gift.MemberId);
            _member!.SetActive(giver != null);
            _gone!.SetActive(giver == null);
            if (giver != null)
                _face.Setup(giver);
            _text.Text = GameManager.Language.Get("GUILD_DONATION_INFO", $"<color=#FFFFFF>{gift.GetNameFromGuildMembers(members)}</color>", gift.Exp, gift.GetTimeFromDonation());
            _time.Text = gift.GetTimeFromDonation();
        }

        public void Place(float down, float alpha)
        {
            // Position and alpha are set together, so that a row is fully described by one call
            // whatever state a tween left it in.
            _made!.FillTop(LineHeight, down);
            _group.Alpha = alpha;
        }
    }
}
