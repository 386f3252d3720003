using System.Globalization;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>One skill as a glowing sphere. All of it is the button.</summary>
public sealed class SkillSlot : Component
{
    public const float Width = 214;

    /// <summary>Middle of the sphere, from the slot's upper edge.</summary>
    public const float SphereMiddle = 62;

    private const float SphereSize = 116;
    private const float _alphaToSetWhenOtherIsChosen = 0.6f;
    private const float SecondsToDim = 0.3f;

    private static readonly IReadOnlyList<SkillSlotSetup> _slotSetups =
    [
        new(SkillType.JulesModifier, "SKILL_JULES", "jules"), new(SkillType.WattsModifier, "SKILL_WATTS", "watts"),
        new(SkillType.ExperienceModifier, "SKILL_EXPERIENCE", "experience"), new(SkillType.ResearchTimeModifier, "SKILL_RESEARCH_TIME", "researches"),
        new(SkillType.IncomeTimeModifier, "SKILL_INCOME_TIME", "sun"), new(SkillType.PassiveIncomeMaxOfflineTimeModifier, "SKILL_OFFLINE_TIME", "sleeping"),
        new(SkillType.GuildDonateXpModifier, "SKILL_DONATION_EXPERIENCE", "heart"),
            new(SkillType.GuildDonateCooldownModifier, "SKILL_DONATION_TIME", "handshake"),
        new(SkillType.GiftsCooldownModifier, "SKILL_GIFTS", "gift"), new(SkillType.AeonProcessCostModifier, "SKILL_EON_COST", "hourglass"),
        new(SkillType.ExtraExpModifier, "SKILL_EXTRA_EXPERIENCE", "glowing star"), new(SkillType.ExtraExpBooster, "SKILL_EXTRA_LEVELS", "rocket"),
        new(SkillType.CatalystDropModifier, "SKILL_CATALYST", "catalyst"), new(SkillType.EnhanceBoost, "SKILL_ENHANCE", "soul stone gold"),
    ];

    internal readonly Label _title = new("", Look.Body with { Size = 20, Align = TextAlign.Center, Color = SKColors.White, MaxLines = 1, SmallestSize = 12 });
    internal readonly Label _value = new("", Look.BadgeText with { Size = 21 }) { FitsWidth = true };
    internal readonly SceneObject _tapToChooseLabel;
    internal readonly Picture _imageForType = new() { CatchesPointer = false };
    internal readonly CanvasGroup _isActive = new();

    private readonly Drawing _sphere;
    private readonly Panel _valuePill = new(Look.GreenBadge) { CatchesPointer = false };
    private readonly Bounce _bounce = new();
    private Skill? _skill;
    private bool _isLit;

    public SkillSlot()
    {
        _sphere = new Drawing((painter, bounds) => painter.Cached((nameof(SkillSlot), _isLit), bounds, (canvas, size) =>
            DrawSphere(canvas, size, _isLit))) { CatchesPointer = false };
        _tapToChooseLabel = new SceneObject("Choose", new Panel(Look.Green.Normal) { CatchesPointer = false }) { Look.Translated("SKILLS_CHOOSE",
            Look.ButtonText with { Size = 18 }).Fill(6, 0, 6, 5) };
    }

    public SceneObject Create() => new SceneObject("Skill", new HitArea(), new Button(OnClickChoose), _isActive, this)
    {
        new SceneObject("Sphere", _sphere, _bounce)
        {
            new SceneObject("Kind", _imageForType).Size(62, 62).At(Anchor.Center, 0, 4),
        }.Size(200, 200).At(Anchor.Top, 0, 100 - SphereMiddle),
        new SceneObject("Value", _valuePill, new Row { FitsContent = true, Padding = new Padding(12, 0), CrossAlign = Align.Stretch })
        {
            new SceneObject("Text", _value),
        }.Size(0, 32).At(Anchor.Top, 0, -104),
        new SceneObject("Title", _title).FillTop(28, 139, 4, 4),
        _tapToChooseLabel.Size(152, 42).At(Anchor.Top, 0, -174),
    }.Size(Width, 222);

    public void Set(Skill? skill)
    {
        var isOther = skill != _skill;
        _skill = skill;
        if (skill == null)
        {
            Log.Error("Given skill is null");
            SceneObject.SetActive(false);
            return;
        }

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
        _imageForType.Id = look.Image;
        var canChoose = skill.IsAbleToChoose();
        _tapToChooseLabel.SetActive(canChoose);
        _isLit = canChoose || skill.IsChosen();
        _valuePill.Style = _isLit ? Look.GreenBadge with { Corners = 16 } : Look.GreenBadge with { Corners = 16, Fill = SKColor.Parse("#4B3C86") };
        _sphere.Redraw();
        _isActive.IsInteractable = canChoose;
        Dim(_isLit ? 1 : _alphaToSetWhenOtherIsChosen, isAtOnce: isOther);
    }

    public void OnClickChoose()
    {
        if (_skill is not { } skill || !skill.IsAbleToChoose())
            return;
        GameMaster.PopupManager.Show(PopAbleType.ConfirmPopup, new ConfirmPopup.SetupConfig(isSure =>
        {
            if (!isSure || !skill.IsAbleToChoose())
                return;
            skill.Choose();
            _bounce.Play(0.2f);
            AudioManagerBehaviour.PlayLevelUp();
        }, "ARE_YOU_SURE_SKILL", _title.Text));
    }

    internal static string ValueOf(Skill skill)
    {
        var percents = StringFormatter.FormatToPercents(skill.Modifier);
        return skill.Type switch
        {
            SkillType.Unknown => "",
            SkillType.ResearchTimeModifier => "-" + StringFormatter.TimeWithSymbols((int)skill.Modifier),
            SkillType.IncomeTimeModifier or SkillType.GuildDonateCooldownModifier or SkillType.GiftsCooldownModifier or SkillType.AeonProcessCostModifier => "-" + percents,
            SkillType.CatalystDropModifier => $"+{skill.Modifier.ToString(CultureInfo.InvariantCulture)}%",
            SkillType.EnhanceBoost => "+" + StringFormatter.FormatToPercents(skill.Modifier / 100),
            _ => "+" + percents,
        };
    }

    private void Dim(float alpha, bool isAtOnce)
    {
        if (isAtOnce || !IsRunning || _isActive.Alpha == alpha)
            _isActive.Alpha = alpha;
        else
            new TweenCanvasGroup(_isActive, _isActive.Alpha, alpha) { Creator = this, Time = SecondsToDim, UnscaledTime = true }.Play();
    }

    private static void DrawSphere(SKCanvas canvas, SKSize size, bool isLit)
    {
        var middle = new SKPoint(size.Width / 2, size.Height / 2);
        const float radius = SphereSize / 2;
        if (isLit)
            SpecieSlotBehaviour.DrawGlow(canvas, size, SKColor.Parse("#FFB04A").WithAlpha(0x90));
        using (var ball = new SKPaint { IsAntialias = true, Shader = SKShader.CreateRadialGradient(new SKPoint(middle.X, middle.Y - 22), radius * 1.5f,
            isLit ? [SKColor.Parse("#A07CF5"), SKColor.Parse("#5B37C4"), SKColor.Parse("#2B1670")]
                : [SKColor.Parse("#5B4A9E"), SKColor.Parse("#3A2B7A"), SKColor.Parse("#241858")], [0, 0.55f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawCircle(middle, radius, ball);
        using (var shine = new SKPaint { IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(new SKPoint(0, middle.Y - radius), new SKPoint(0, middle.Y),
                [SKColors.White.WithAlpha((byte)(isLit ? 0x78 : 0x40)), SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp) })
            canvas.DrawOval(middle.X, middle.Y - (radius * 0.48f), radius * 0.68f, radius * 0.42f, shine);
        using var rim = new SKPaint
        {
            IsAntialias = true, IsStroke = true, StrokeWidth = isLit ? 7 : 4,
            Shader = SKShader.CreateLinearGradient(new SKPoint(0, middle.Y - radius), new SKPoint(0, middle.Y + radius), isLit
                ? [SKColor.Parse("#FFF0BE"), SKColor.Parse("#FFB83C")] : [SKColor.Parse("#7E6CC4"), SKColor.Parse("#54439A")], SKShaderTileMode.Clamp),
        };
        canvas.DrawCircle(middle, radius, rim);
    }

    private sealed record SkillSlotSetup(SkillType SkillType, string LanguageTagForTitle, string Image);
}
