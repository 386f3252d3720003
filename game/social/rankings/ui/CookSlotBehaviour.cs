/*
 * Shows a cook's score as a spoon that is pushed in from the left, longer the closer he is to the
 * best score. The constructor makes the pieces and Create puts them into one object; Setup then
 * measures the spoon by the config, and Push slides it in. OnUpdate rocks it up and down
 * meanwhile. Sliding and rocking share the position of _spoon, so each writes one coordinate and
 * leaves the other as it is.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>A cook's spoon. It reaches as far into the soup as he has helped.</summary>
public sealed class CookSlotBehaviour : LeaderboardSlotBehaviour
{
    public const float Height = 125;

    private const float SecondsToPush = 0.5f;
    private const float BetweenTwo = 0.06f;
    private const float Stirring = 4;

    /// <summary>Of the bowl's middle, for nothing and for the best score.</summary>
    private const float Shortest = 100;
    private const float Longest = 370;

    private const float Large = 140;
    private const float Usual = 128;

    private static readonly PanelStyle Handle = new()
    {
        Fill = SKColor.Parse("#C98A5E"), FillBottom = SKColor.Parse("#9C5E42"), Corners = 4, Shadow = new SKColor(0x60, 0x18, 0x30, 0x70), ShadowBlur = 8, ShadowDrop = 5,
    };

    private static readonly PanelStyle Bowl = new()
    {
        Fill = SKColor.Parse("#B47650"), FillBottom = SKColor.Parse("#7A4534"), Corners = Usual / 2, Border = SKColor.Parse("#B97D58"), BorderWidth = 8,
        Shadow = new SKColor(0x60, 0x18, 0x30, 0x80), ShadowBlur = 10, ShadowDrop = 6,
    };

    private static readonly SoundSource[] Waters = [new("water 1"), new("water 2"), new("water 3")];

    private readonly SceneObject _spoon = new SceneObject("Spoon").Fill();
    private readonly SceneObject _handle = new("Handle", new Panel(Handle) { CatchesPointer = false });
    private readonly SceneObject _bowl;
    private readonly SceneObject _words;
    private readonly SceneObject _hat = new SceneObject("Hat", new Picture("things/rankings/hat") { CatchesPointer = false }).Size(104, 94).At(Anchor.Center, 0, 76);
    private Liveliness _stirring = new(15);
    private int _index;

    private CookSlotBehaviour()
    {
        // The labels come from the base class. "with" makes a changed copy, so the shared styles
        // stay as they are for others.
        _nameLabel.Style = GuildPieces.Name with { Size = 26, Outline = 4 };
        _scoreLabel.Style = Look.Heading with { Size = 29, Outline = 4, Align = TextAlign.Right, Color = SKColor.Parse("#FFE08A") };
        _levelLabel.Style = Look.Small with { Size = 18, Outline = 3.5f, Color = SKColors.White };
        _scoreTypeLabel.Style = Look.Small with { Size = 18, Outline = 3.5f, Color = SKColors.White, Align = TextAlign.Right };
        _rankLabel.Style = Look.Heading with { Size = 23, Outline = 3.5f };
        var ripple = new Drawing(static (painter, bounds) =>
            painter.Circle(bounds.MidX - 8, bounds.MidY + 10, bounds.Width / 2, SKColor.Parse("#FFD0A8").WithAlpha(0x60), 3)) { CatchesPointer = false };
        // The hat belongs to the bowl and so goes wherever Setup puts it.
        _bowl = new SceneObject("Bowl", new Panel(Bowl) { CatchesPointer = false }) { CreateFace(92).At(Anchor.Center), _hat };
        _spoon.Add(new SceneObject("Ripple", ripple).Size(158, 158));
        _spoon.Add(_handle);
        _spoon.Add(_bowl);
        _handle.Add(new SceneObject("Rank", _rankLabel).Size(56, 34).At(Anchor.Left, 14, 0));
        // The words aren't part of the spoon: they stand still while it slides and rocks.
        _words = new SceneObject("Words") { new SceneObject("Name", _nameLabel).FillTop(36, 28), new SceneObject("Level", _levelLabel).FillTop(26, 62) };
    }

    public static new SceneObject Create()
    {
        var slot = new CookSlotBehaviour();
        return new SceneObject("Cook", slot)
        {
            slot._spoon, slot._words,
            new SceneObject("Score", slot._scoreLabel).Size(176, 38).At(Anchor.TopRight, -16, -27),
            new SceneObject("Score Type", slot._scoreTypeLabel).Size(200, 26).At(Anchor.TopRight, -16, -62),
        };
    }

    protected override void Setup()
    {
        // Comes first, because the room for the words is measured below by the text of the score
        // label.
        base.Setup();
        // Without a config, or with a best score of 0, the share is 0 and nothing is divided.
        // Otherwise 3060 of 5240 gives 0.584, and a reach of 100 + 0.584 × 270, about 258.
        var share = _config is { Best: > 0 } config ? (float)Math.Clamp(config.UserScore.Score / config.Best, 0, 1) : 0;
        var isFirst = _config?.UserScore.Rank == 1;
        var (reach, size) = (Shortest + (share * (Longest - Shortest)), isFirst ? Large : Usual);
        // 0 stands for no config; Push treats it like the first place.
        _index = _config?.UserScore.Rank ?? 0;
        _hat.SetActive(isFirst);
        _nameLabel.Color = IsOwn ? Look.Gold : SKColors.White;
        // It comes in from beyond the edge.
        _handle.Size(reach + 40, 40).At(Anchor.Left, -40, 0);
        // The handle begins 40 beyond the edge, so 54 on it is 14 within the slot.
        _handle.Find("Rank")!.At(Anchor.Left, 54, 0);
        // The bowl's middle lies at the reach. For the first at full reach it goes from 300 to
        // 440, and the words begin at 454.
        _bowl.Size(size, size * 0.9f).At(Anchor.Left, reach - (size / 2), 0);
        // Half of the ripple's 158, so that its middle is the bowl's.
        _spoon.Find("Ripple")!.At(Anchor.Left, reach - 79, 0);
        // A short score leaves more room for a long name.
        _words.Fill(reach + (size / 2) + 14, 0, 30 + (16 * Math.Max(4, _scoreLabel.Text.Length)), 0);
    }

    /// <summary>Pushes the spoon in from the edge.</summary>
    internal void Push()
    {
        // -510. Even the longest spoon ends at 440, so it is wholly out of sight there.
        var first = -Longest - Large;
        // Set at once, since the tween waits for its delay and the spoon would otherwise be seen
        // in its place until then.
        Move(first);
        var water = Waters[Math.Max(0, _index - 1) % Waters.Length];
        // Spoons follow each other by rank: the first starts at once, the second after 0.06 and
        // the eighth after 0.42.
        new TweenFloat(Move, first, 0)
        {
            Creator = this, Time = SecondsToPush, Delay = BetweenTwo * Math.Max(0, _index - 1), UnscaledTime = true, AnimationCurve = Curves.EaseOut,
            OnFinished = () =>
            {
                // Only the first three places splash; from the fourth on the spoons come in
                // silently.
                if (_index <= Waters.Length)
                    water.Play();
            },
        }.Play();
    }

    protected override void OnUpdate()
    {
        // One swing takes 3, 3.5 or 4, depending on the rank's remainder by 3, so neighbours don't
        // rock in step. "% 1" keeps the part of the swing that has passed, which Tau turns into an
        // angle.
        if (_stirring.IsDue(out var strength))
            _spoon.Box.Position = _spoon.Box.Position with { Y = Stirring * strength * MathF.Sin((float)(Time.UnscaledNow / (3 + (_index % 3 * 0.5)) % 1 * Math.Tau)) };
    }

    private void Move(float way) => _spoon.Box.Position = new Vector2(way, _spoon.Box.Position.Y);
}
