using System.Globalization;

namespace Tarvello.MiniGames;

/// <summary>During a round: its points in large figures, and in small ones what the player owned before.</summary>
public sealed class MinigameScoreTopBarBehaviour : EventPopupComponent
{
    internal readonly ItemQuantityBehaviour _icon = new();
    internal readonly Label _score = new("0", Look.Title with { Size = 92, Outline = 9, SmallestSize = 40 });

    private readonly Bounce _bounce = new();

    internal SceneObject Create() => new SceneObject("During", this)
    {
        _icon.Create("Owned").At(Anchor.TopLeft, 16, -36),
        new SceneObject("Points", _score, _bounce).Size(300, 110).At(Anchor.Top, 0, -16),
    }.Fill();

    public override void Setup(int eventId)
    {
        base.Setup(eventId);
        _icon.SetupItem(Event?.MiniGame?.Token?.Id ?? 0);
    }

    /// <param name="obj">The points so far.</param>
    public void SetupScore(int obj)
    {
        _score.Text = obj.ToString(CultureInfo.InvariantCulture);
        if (obj > 0)
            _bounce.Play(0.22f);
    }

    /// <param name="obj">Whatever the round has brought, the next begins without it.</param>
    public void Reset(int obj) => _score.Text = "0";

    protected override void OnEnable() => Listen(EventManager.OnMiniGameScored, SetupScore);
}
