namespace Tarvello;

/// <summary>
/// How a player without a guild gets into this one: exactly one of four things stands here. He may join, apply, lacks a level, or
/// has applied already.
/// </summary>
internal sealed class LevelGate(ButtonLoader join, ButtonLoader apply, SwitchBehaviour isApplied)
{
    private static readonly TextStyle Words = Look.Body with { Align = TextAlign.Center, MaxLines = 1 };

    private readonly Label _level = new("", Words with { Color = SkiaSharp.SKColor.Parse("#FFC9A6") });
    private SceneObject? _locked;

    /// <param name="width">Of what stands in it, at its right end; 0 fills the place.</param>
    public SceneObject Create(float width = 0)
    {
        _locked = new SceneObject("Level", new Panel(Look.Grey.Normal)) { Look.Icon("lock", 24).At(Anchor.Left, 18), new SceneObject("Text", _level).Fill(44, 4, 12, 4) };
        isApplied._trueObject = new SceneObject("Applied", new Panel(Look.Grey.Normal))
        {
            Look.Icon("mailbox", 26).At(Anchor.Left, 18),
            Look.Translated("GUILD_APPLIED", Words with { Color = Look.Good }).Fill(44, 4, 12, 4),
        };
        var gate = new SceneObject("Gate", isApplied);
        foreach (var piece in (ReadOnlySpan<SceneObject>)[new SceneObject("Join", join), new SceneObject("Apply", apply), _locked, isApplied._trueObject])
            gate.Add((width > 0 ? piece.FillRight(width) : piece.Fill()).Hidden());
        return gate;
    }

    /// <param name="settings">None for a player who is in a guild.</param>
    public void Setup(GuildSettings? settings, bool isAlreadyApplied)
    {
        var isVisitor = settings != null;
        var level = settings?.MinLevel ?? 0;
        var isOldEnough = GameManager.Player.GetCurrentLevel() >= level;
        _level.Text = GameManager.Language.Get("LEADERBOARDS_LEVEL", level);
        isApplied.SetValue(isVisitor && isAlreadyApplied, false);
        var isOpen = isVisitor && isOldEnough && !isAlreadyApplied && settings!.Exist;
        join.SceneObject.SetActive(isOpen && settings!.IsFreeToJoin);
        apply.SceneObject.SetActive(isOpen && !settings!.IsFreeToJoin);
        _locked!.SetActive(isVisitor && !isOldEnough && !isAlreadyApplied);
    }
}
