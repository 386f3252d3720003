using System.Globalization;
using SkiaSharp;

namespace Tarvello;

/// <summary>The tree of the guild's skills. Its leader makes it grow.</summary>
public sealed class GuildSkillsLeaderPopup : PopableObject
{
    private static readonly (float, float)[] Places = [(0, 104), (-152, 330), (152, 330), (-234, 560), (0, 560), (234, 560)];

    internal readonly GuildSkillsBehaviour _skills = new();
    internal readonly Label _pointsToAssign = new("", Look.Floating with { Size = 72, Outline = 6, SmallestSize = 30 }) { FitsWidth = true };

    private GuildSkillsLeaderPopup() => (IsTopBarVisible, HideAll) = (true, true);

    public static SceneObject Create()
    {
        var popup = new GuildSkillsLeaderPopup();
        return GuildPieces.Page("Guild Skills", popup, "GUILD_SKILLS_HEADER",
            GuildLand.Night.Place(1070, 172, 420).Fill(),
            new SceneObject("Tree") { new SceneObject("Crown", new Picture("things/guilds/tree") { CatchesPointer = false }).Fill() }.Size(730, 842).At(Anchor.Top, 0, -110),
            popup._skills.CreateFruits(Places).FillTop(820, 112),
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

    private void WritePoints() => _pointsToAssign.Text = GameManager.Language.Get("GUILD_SKILLS_POPUP_POINTS_TO_ASSIGN",
        (GameManager.Backend.Guilds.MyGuild?.PointsToDistributeBetweenGuildSkills ?? 0).ToString(CultureInfo.InvariantCulture));
}
