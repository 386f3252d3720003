/*
 * Builds one trophy's place as a scene object and takes it from dark to lit. Create lays out
 * picture, light, board and amount tag; Show then fills them for an item and leaves light and tag
 * invisible; SwitchOn fades them in later, if the trophy is unlocked. _trophy, set by Show, is
 * what SwitchOn and OnClick go by, so until Show has run neither has any effect. A tap opens the
 * item's popup, or an alert with a hint if it is still locked. The hero's place has larger sizes
 * and the background that DrawNiche paints.
 */
using System.Globalization;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>A trophy on its shelf: lit when the player has it, a dark outline when he hasn't.</summary>
internal sealed class TrophyPlace : Component
{
    public const float BoardHeight = 18;

    private static readonly PanelStyle Back = new() { Fill = SKColor.Parse("#1D1252"), FillBottom = SKColor.Parse("#4A339C") };
    private static readonly PanelStyle Board = new() { Fill = SKColor.Parse("#A084F0"), FillBottom = SKColor.Parse("#6046BC") };

    private static readonly SKColor Lamplight = SKColor.Parse("#FFECB4");

    private readonly StandingPicture _thing = new() { CatchesPointer = false };
    private readonly CanvasGroup _light = new() { Alpha = 0, BlocksRaycasts = false };
    private readonly CanvasGroup _tag = new() { Alpha = 0, BlocksRaycasts = false };
    private readonly Label _amount = new("", Look.BadgeText with { Size = 18 }) { FitsWidth = true };
    private readonly Bounce _hop = new();
    private readonly bool _isHero;
    /// <summary>
    /// Null means an empty place: it stays dark and ignores taps.
    /// </summary>
    private Item? _trophy;

    /// <param name="isHero">It stands in the golden niche.</param>
    public TrophyPlace(bool isHero) => _isHero = isHero;

    public SceneObject Create()
    {
        var size = _isHero ? 204 : 104;
        var made = new SceneObject("Trophy", new Panel(Back), new Button(OnClick) { PressedScale = 1 }, this)
        {
            // The niche is cached under one fixed name, so DrawNiche may depend on nothing but the
            // size it is given. The hero's light ends at the board's upper edge; the lamp of the
            // others reaches 6 units lower, behind that edge.
            new SceneObject("Light", _light, _isHero ? new Drawing(static (painter, bounds) =>
                painter.Cached("Golden niche", bounds, DrawNiche)) { CatchesPointer = false } : Lamp.Light())
                .Fill(0, 0, 0, _isHero ? BoardHeight : BoardHeight - 6),
            new SceneObject("Thing", _thing, _hop).Size(_isHero ? 214 : 118, size).At(Anchor.Bottom, 0, BoardHeight + (_isHero ? 44 : 3)),
            new SceneObject("Board", new Panel(Board) { CatchesPointer = false }).FillBottom(BoardHeight),
            new SceneObject("Amount", _tag, new Panel(Look.GreenBadge) { CatchesPointer = false },
                new Row { FitsContent = true, Padding = new Padding(10, 0), CrossAlign = Align.Stretch })
            {
                new SceneObject("Text", _amount),
            }.Size(0, 23).At(Anchor.Bottom, 0, 0),
        };
        return made;
    }

    /// <summary>Stays dark until <see cref="SwitchOn"/>.</summary>
    public void Show(Item? trophy)
    {
        _trophy = trophy;
        SceneObject.Name = trophy?.GetName() ?? "Empty";
        // Comparing with true makes an empty place count as not owned, the same as a locked
        // trophy.
        var isOwned = trophy?.IsTrophyUnlocked() == true;
        _thing.Id = trophy?.Graphic ?? "";
        _thing.IsShape = !isOwned;
        // A place can be filled again after it was lit, so both groups go back to zero here and
        // wait for the next SwitchOn.
        _light.Alpha = _tag.Alpha = 0;
        _amount.Text = "x" + (trophy?.GetOwnedAmount() ?? 0).ToString("0", CultureInfo.InvariantCulture);
    }

    /// <param name="isNew">The player sees it here for the first time.</param>
    public void SwitchOn(bool isNew)
    {
        if (_trophy?.IsTrophyUnlocked() != true)
            return;
        this.Fade(_light, true);
        // A single trophy gets no tag: "x1" is written by Show but stays invisible, and the tag
        // appears from "x2" on.
        if (_trophy.GetOwnedAmount() > 1)
            this.Fade(_tag, true);
        // The tap has to reach the button on the parent, so both flags are cleared after the fades
        // have been started, whatever those calls did to them.
        _light.BlocksRaycasts = _tag.BlocksRaycasts = false;
        if (isNew)
            _hop.Play(0.3f);
    }

    private void OnClick()
    {
        if (_trophy == null)
            return;
        _hop.Play(0.1f);
        // The alert is chosen by the craft that has this trophy as its main reward. Without such a
        // craft the lookup gives null and the parties text; a craft on the mine tab gives the mine
        // text, and any other tab the general one.
        if (_trophy.IsTrophyUnlocked())
            _trophy.ShowPopup(true);
        else
            AlertManager.Show(GameManager.Crafts.FindByMainReward(_trophy.Id)?.Data.BelongTab switch
            {
                null => "TROPHY_OF_PARTIES_ALERT",
                CraftTab.MineTrophies => "TROPHY_OF_MINE_ALERT",
                _ => "TROPHY_NOT_UNLOCKED_ALERT",
            }, _trophy.GetName());
    }

    /// <summary>An arch of gold, a lamp at its top, and the stand below it.</summary>
    internal static void DrawNiche(SKCanvas canvas, SKSize size)
    {
        // Half the arch's width stops at 134, which is reached from a width of 292 on. A narrower
        // place keeps 12 units free at each side: a width of 240 gives 120 - 12 = 108.
        var (middle, half) = (size.Width / 2, Math.Min(134, (size.Width / 2) - 12));
        using (var rim = Arch(middle, half, 8, size.Height))
        using (var gold = new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height),
            [SKColor.Parse("#FFF0B8"), SKColor.Parse("#F5B53C"), SKColor.Parse("#C9801C")], SKShaderTileMode.Clamp) })
            canvas.DrawPath(rim, gold);
        // 10 less in radius and 10 lower at the top gives the same centre as the rim's arch, so an
        // even band of gold, 10 units wide, stays visible around it.
        using var hollow = Arch(middle, half - 10, 18, size.Height);
        canvas.Save();
        // Everything up to Restore is cut to the hollow, so the light, the glow and the stand
        // can't spill onto the gold rim.
        canvas.ClipPath(hollow, SKClipOperation.Intersect, true);
        using (var ground = new SKPaint
        {
            Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, size.Height),
                [SKColor.Parse("#1A1254"), SKColor.Parse("#2E2182"), SKColor.Parse("#3E2C9A")], SKShaderTileMode.Clamp),
        })
            canvas.DrawRect(SKRect.Create(size), ground);
        using (var outline = new SKPathBuilder())
        {
            // The cone of light widens from 52 units under the lamp to 2 * half - 52 above the
            // stand, which is 216 for the widest arch.
            outline.AddPoly([new(middle - 26, 58), new(middle + 26, 58), new(middle + half - 26, size.Height - 30), new(middle - half + 26, size.Height - 30)], true);
            using var cone = outline.Detach();
            using var light = new SKPaint
            {
                IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5),
                Shader = SKShader.CreateLinearGradient(new SKPoint(0, 50), new SKPoint(0, size.Height),
                    [Lamplight.WithAlpha(0xC8), Lamplight.WithAlpha(0x30)], SKShaderTileMode.Clamp),
            };
            canvas.DrawPath(cone, light);
        }

        Glow.Paint(canvas, new SKPoint(middle, 56), 76, Lamplight.WithAlpha(0xD0));
        using (var lamp = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#FFFBE8") })
        {
            // The bulb spans 48 to 64 in height. The dome is painted after it and ends at 56, so
            // only the bulb's lower half looks out.
            canvas.DrawOval(middle, 56, 15, 8, lamp);
            lamp.Shader = SKShader.CreateLinearGradient(new SKPoint(0, 30), new SKPoint(0, 56), [SKColor.Parse("#FF8A80"), SKColor.Parse("#D8485C")], SKShaderTileMode.Clamp);
            using var dome = new SKPathBuilder();
            dome.AddArc(new SKRect(middle - 33, 30, middle + 33, 82), 180, 180);
            dome.Close();
            using var shade = dome.Detach();
            canvas.DrawPath(shade, lamp);
            // A shader takes precedence over the paint's colour, so it has to go before the cord
            // can be drawn in plain violet.
            lamp.Shader = null;
            lamp.Color = SKColor.Parse("#4A3A70");
            canvas.DrawRect(middle - 1.5f, 0, 3, 32, lamp);
        }

        using (var stand = new SKPaint { IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(new SKPoint(0, size.Height - 44), new SKPoint(0, size.Height),
                [SKColor.Parse("#7458D0"), SKColor.Parse("#3A2684")], SKShaderTileMode.Clamp) })
        {
            // The lower step runs 20 units past the bottom, where the clip cuts it, so only its
            // upper corners look round. The upper step shares its gradient, and the two blend
            // where they overlap.
            canvas.DrawRoundRect(new SKRect(middle - 102, size.Height - 24, middle + 102, size.Height + 20), 8, 8, stand);
            canvas.DrawRoundRect(new SKRect(middle - 86, size.Height - 44, middle + 86, size.Height), 8, 8, stand);
        }

        using var edge = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 2.5f, Color = SKColor.Parse("#D9C8FF") };
        canvas.DrawOval(middle, size.Height - 42, 86, 9, edge);
        canvas.Restore();
    }

    /// <summary>
    /// Goes up the left side, over a half circle and down the right side. The sides end at top +
    /// half, so bottom must lie below that; with top 8 and half 134 the curve starts at 142. The
    /// caller owns the path and disposes it.
    /// </summary>
    private static SKPath Arch(float middle, float half, float top, float bottom)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(middle - half, bottom);
        outline.LineTo(middle - half, top + half);
        outline.ArcTo(new SKRect(middle - half, top, middle + half, top + (2 * half)), 180, 180, false);
        outline.LineTo(middle + half, bottom);
        outline.Close();
        return outline.Detach();
    }
}
