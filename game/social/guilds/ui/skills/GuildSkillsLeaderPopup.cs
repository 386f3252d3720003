/*
 * Shows the guild's skills as six fruits on a tree, above a sign with the points that can still be
 * given out. Create builds the scene with the fruits already in it, and Setup then fills them and
 * writes the points. While the popup is enabled, a newly assigned skill rewrites only the number,
 * but a refreshed guild runs the whole Setup again.
 */
using System.Globalization;
using SkiaSharp;

namespace Tarvello;

/// <summary>The tree of the guild's skills. Its leader makes it grow.</summary>
public sealed class GuildSkillsLeaderPopup : PopableObject
{
    /// <summary>
    /// One place for each entry of _skillsOrder, in the same order. CreateFruits reads them by the
    /// index of the skill, so a seventh skill without a seventh place here would throw.
    /// </summary>
    private static readonly (float, float)[] Places = [(0, 104), (-152, 334), (152, 334), (-234, 566), (0, 566), (234, 566)];

    internal readonly GuildSkillsBehaviour _skills = new();
    internal readonly Label _pointsToAssign = new("", Look.Floating with { Size = 72, Outline = 6, SmallestSize = 30, Color = Look.Gold }) { FitsWidth = true };

    private GuildSkillsLeaderPopup() => (IsTopBarVisible, TakesPlaceOfWorld) = (true, true);

    public static SceneObject Create()
    {
        var popup = new GuildSkillsLeaderPopup();
        var tree = new SceneObject("Tree")
        {
            new SceneObject("Crown", new Picture("things/guilds/tree") { CatchesPointer = false }).FillTop(876, 80),
            popup._skills.CreateFruits(Places).FillTop(820, 112),
        }.Size(744, 956).At(Anchor.Top);
        return GuildPieces.Page("Guild Skills", popup, "GUILD_SKILLS_HEADER",
            GuildLand.Night.Place(1070, 172).Fill(),
            new SceneObject("Garden", new HeroRoom(tree, null, 110)) { tree }.Fill(),
            new SceneObject("Sign", new Picture("things/guilds/sign") { CatchesPointer = false }, new Row { Align = Align.Center, CrossAlign = Align.Center, Spacing = 12 })
            {
                new SceneObject("Points", popup._pointsToAssign).Size(60, 90),
                new SceneObject("Words", new Label("", Look.Heading with { Size = 26, Outline = 4 }) { FitsWidth = true }, new TranslatorBehaviour("GUILD_SKILL_POINTS")).Size(0, 50),
            }.Size(352, 106).At(Anchor.Bottom, 0, 82));
    }

    public override void Setup(object? parameter)
    {
        _skills.Setup(null, true);
        WritePoints();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventManager.OnGuildSkillAssigned, WritePoints);
        Listen(EventManager.OnGuildRefreshed, () => Setup(null));
    }

    private void WritePoints()
    {
        // Without a guild the sign shows 0, so the popup can be written before there is any guild
        // data.
        var points = GameManager.Backend.Guilds.MyGuild?.PointsToDistributeBetweenGuildSkills ?? 0;
        _pointsToAssign.Text = GameManager.Language.Get("GUILD_SKILLS_POPUP_POINTS_TO_ASSIGN", points.ToString(CultureInfo.InvariantCulture));
    }
}
