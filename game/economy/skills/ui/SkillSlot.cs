/*
 * Shows one skill as a bulb with its value, its title and a label for choosing, and lets the
 * player choose it. Create builds the scene, and Set fills it from a skill and derives the light,
 * the colours and whether it reacts. A click asks for confirmation before the skill is chosen.
 * Await and Burn then change the light alone, so that the bulb can catch fire later than the
 * choice; a further Set overrides both.
 */
using System.Globalization;
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>One skill: an idea, and so a bulb. All of it is the button.</summary>
public sealed class SkillSlot : Component
{
    public const float Width = 214;

    private const float _alphaToSetWhenOtherIsChosen = 0.6f;
    private const float SecondsToDim = 0.3f;
    private const float Flare = 0.15f;

    /// <summary>
    /// Set looks up the title and the picture here by type. A skill whose type has no entry is
    /// hidden and logged, so a new SkillType needs a line here.
    /// </summary>
    private static readonly IReadOnlyList<SkillSlotSetup> _slotSetups =
    [
        new(SkillType.JulesModifier, "SKILL_JULES", "jules"), new(SkillType.WattsModifier, "SKILL_WATTS", "watts"),
        new(SkillType.ExperienceModifier, "SKILL_EXPERIENCE", "experience"), new(SkillType.ResearchTimeModifier, "SKILL_RESEARCH_TIME", "skill research"),
        new(SkillType.IncomeTimeModifier, "SKILL_INCOME_TIME", "skill income"), new(SkillType.PassiveIncomeMaxOfflineTimeModifier, "SKILL_OFFLINE_TIME", "skill nap"),
        new(SkillType.GuildDonateXpModifier, "SKILL_DONATION_EXPERIENCE", "skill donation"),
            new(SkillType.GuildDonateCooldownModifier, "SKILL_DONATION_TIME", "skill rest"),
        new(SkillType.GiftsCooldownModifier, "SKILL_GIFTS", "gift"), new(SkillType.AeonProcessCostModifier, "SKILL_EON_COST", "skill eon"),
        new(SkillType.ExtraExpModifier, "SKILL_EXTRA_EXPERIENCE", "skill lesson"), new(SkillType.ExtraExpBooster, "SKILL_EXTRA_LEVELS", "skill rocket"),
        new(SkillType.CatalystDropModifier, "SKILL_CATALYST", "catalyst"), new(SkillType.EnhanceBoost, "SKILL_ENHANCE", "soul stone gold"),
    ];

    internal readonly Label _title = new("", Look.Body with { Size = 20, Align = TextAlign.Center, Color = SKColors.White, MaxLines = 1, SmallestSize = 16, Outline = 3 });
    internal readonly Label _value = new("", Look.BadgeText with { Size = 21 }) { FitsWidth = true };
    internal readonly SceneObject _tapToChooseLabel;
    internal readonly Picture _imageForType = new() { CatchesPointer = false };
    /// <summary>
    /// Carries both the dimming and whether the slot can be clicked.
    /// </summary>
    internal readonly CanvasGroup _isActive = new();

    private readonly Drawing _bulb;
    /// <summary>
    /// Corners of 19 are half the pill's height of 38, which rounds its ends fully. Set copies this
    /// style with another fill.
    /// </summary>
    private static readonly PanelStyle Pill = new() { Corners = 19, Border = Look.Ink, BorderWidth = 3 };

    private readonly Panel _valuePill = new(Pill) { CatchesPointer = false };
    private readonly Bounce _bounce = new();
    private Skill? _skill;
    /// <summary>
    /// The language key for the explanation in the confirmation, made from the title's key and
    /// "_WHAT".
    /// </summary>
    private string _what = "";

    public SkillSlot()
    {
        // The light is read while drawing, so a change of Light shows after a Redraw.
        _bulb = new Drawing((painter, bounds) => SkillBulb.Draw(painter, bounds, Light)) { CatchesPointer = false };
        _tapToChooseLabel = new SceneObject("Choose", new Panel(Look.Green.Normal) { CatchesPointer = false }) { Look.Translated("SKILLS_CHOOSE",
            Look.ButtonText with { Size = 20, SmallestSize = 16 }).Fill(6, 0, 6, 5) };
    }

    internal BulbLight Light { get; private set; }

    /// <summary>On the whole picture.</summary>
    internal Vector2 Middle => Vector2.Transform(new Vector2(_bulb.Box.Width / 2, _bulb.Box.Height - SkillBulb.Middle), _bulb.Box.ToWorld);

    public SceneObject Create() => new SceneObject("Skill", new HitArea(), new Button(OnClickChoose), _isActive, this)
    {
        new SceneObject("Bulb", _bulb, _bounce)
        {
            // The offset is 38 - 94 - 4 = -60. With half its size of 76 added, the icon's centre
            // lies 98 below the top, where the glass has the centre of its glow.
            new SceneObject("Kind", _imageForType).Size(76, 76).At(Anchor.Top, 0, 38 - SkillBulb.Middle - 4),
        }.Size(SkillBulb.Width, SkillBulb.Height).At(Anchor.Top).PivotAt(0.5f, 1),
        new SceneObject("Value", _valuePill, new Row { FitsContent = true, Padding = new Padding(12, 0), CrossAlign = Align.Stretch })
        {
            new SceneObject("Text", _value),
        }.Size(0, 38).At(Anchor.Top, 0, -138),
        new SceneObject("Title", _title).FillTop(28, 177, 4, 4),
        _tapToChooseLabel.Size(160, 50).At(Anchor.Top, 0, -209),
    }.Size(Width, 264);

    /// <summary>
    /// Hides the slot when the skill is null, not unlocked or of a type without a setup; otherwise
    /// shows it anew from the current state of the game.
    /// </summary>
    public void Set(Skill? skill)
    {
        // Compared before the field is overwritten. A slot that gets another skill takes its
        // brightness at once, while a change to the same skill fades.
        var isOther = skill != _skill;
        _skill = skill;
        if (skill == null)
        {
            Log.Error("Given skill is null");
            SceneObject.SetActive(false);
            return;
        }

        // Comparing with true also hides a skill that has no requirement at all.
        if (skill.UnlockRequirement?.IsUnlocked() != true)
        {
            SceneObject.SetActive(false);
            Log.Warning("Somehow skill was set but it isn't unlocked yet");
            return;
        }

        if (_slotSetups.FirstOrDefault(setup => setup.SkillType == skill.Type) is not { } look)
        {
            Log.Error("Didn't find setup for skill type: " + skill.Type);
            SceneObject.SetActive(false);
            return;
        }

        SceneObject.SetActive(true);
        SceneObject.Name = _title.Text = GameManager.Language.Get(look.LanguageTagForTitle);
        _value.Text = ValueOf(skill);
        _what = look.LanguageTagForTitle + "_WHAT";
        _imageForType.Id = look.Image;
        var canChoose = skill.IsAbleToChoose();
        _tapToChooseLabel.SetActive(canChoose);
        // Being chosen is asked first, because a chosen skill can't be chosen again and would
        // otherwise look as if it were out. What remains dark is a skill whose level already has
        // another choice.
        Light = skill.IsChosen() ? BulbLight.Burns : canChoose ? BulbLight.Glimmers : BulbLight.Out;
        _valuePill.Style = Pill with { Fill = SKColor.Parse(Light == BulbLight.Out ? "#4A3C90" : "#2FBF71") };
        _imageForType.IsGrey = Light == BulbLight.Out;
        _bulb.Redraw();
        _isActive.IsInteractable = canChoose;
        Dim(Light != BulbLight.Out ? 1 : _alphaToSetWhenOtherIsChosen, isAtOnce: isOther);
    }

    public void OnClickChoose()
    {
        // The skill is kept in a local, so the answer applies to the one that was clicked even if
        // Set changes the slot meanwhile.
        if (_skill is not { } skill || !skill.IsAbleToChoose())
            return;
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isSure =>
        {
            // Asked again, because the state may have changed while the popup was open.
            if (!isSure || !skill.IsAbleToChoose())
                return;
            skill.Choose();
            AudioManagerBehaviour.PlayLevelUp();
        }, "ARE_YOU_SURE_SKILL", _title.Text, GameManager.Language.Get(_what, _value.Text),
            $"{StringFormat.FormatPremiumCurrency(GameManager.Player.GemsSkillTreeResetCost())} {IconStringGetter.GetIcon(TextIcon.Premium)}"));
    }

    /// <summary>The light has reached it.</summary>
    internal void Burn()
    {
        // Changes the light and nothing else; the pill, the label and the brightness stay as Set
        // left them.
        Light = BulbLight.Burns;
        _bulb.Redraw();
        _bounce.Play(Flare);
    }

    /// <summary>It was chosen, but the light is still on its way.</summary>
    internal void Await()
    {
        // Has to follow Set, which shows a chosen skill as burning already.
        Light = BulbLight.Glimmers;
        _bulb.Redraw();
    }

    /// <summary>All ideas are free again: one after the other goes out, and then they glimmer.</summary>
    internal void GoOut(float delay) => new TweenFloat(alpha => _isActive.Alpha = alpha, 0.1f, 1) { Creator = this, Delay = delay, Time = SecondsToDim, UnscaledTime = true }.Play();

    /// <summary>
    /// The sign matches what SkillTree does with the type: a minus where it takes away, a plus
    /// where it adds. Research time is in seconds and loses its fraction, so 90.7 is shown as 90
    /// seconds. EnhanceBoost is in points, so 25 becomes a share of 0.25 first.
    /// </summary>
    internal static string ValueOf(Skill skill)
    {
        var percents = StringFormatter.FormatToPercents(skill.Modifier);
        return skill.Type switch
        {
            SkillType.Unknown => "",
            SkillType.ResearchTimeModifier => "-" + StringFormatter.TimeWithSymbols((int)skill.Modifier),
            SkillType.IncomeTimeModifier or SkillType.GuildDonateCooldownModifier or SkillType.GiftsCooldownModifier => $"-{percents} {IconStringGetter.GetIcon(TextIcon.Clock)}",
            SkillType.AeonProcessCostModifier => "-" + percents,
            SkillType.CatalystDropModifier => "+" + StringFormatter.Percents(skill.Modifier.ToString(CultureInfo.InvariantCulture)),
            SkillType.EnhanceBoost => "+" + StringFormatter.FormatToPercents(skill.Modifier / 100),
            _ => "+" + percents,
        };
    }

    private void Dim(float alpha, bool isAtOnce)
    {
        // Sets the value directly for a new skill, while the component isn't running, or when
        // nothing changes. Otherwise it fades from the present brightness in unscaled time, so a
        // slowed or paused game doesn't hold it up.
        if (isAtOnce || !IsRunning || _isActive.Alpha == alpha)
            _isActive.Alpha = alpha;
        else
            new TweenCanvasGroup(_isActive, _isActive.Alpha, alpha) { Creator = this, Time = SecondsToDim, UnscaledTime = true }.Play();
    }

    private sealed record SkillSlotSetup(SkillType SkillType, string LanguageTagForTitle, string Image);
}
