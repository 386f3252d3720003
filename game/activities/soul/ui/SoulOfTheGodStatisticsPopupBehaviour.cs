/*
 * Builds a popup with a soul stone over a pedestal, a night sky behind it and a sheet of effects
 * below. Create lays out the whole tree but fills in no player; Setup does that, logging in first
 * where needed, and then hands one record to table, stone and level text. The pedestal is painted
 * by code and cached by name and bounds, as nothing in it depends on the player.
 */
using SkiaSharp;

namespace Dazadozer;

/// <summary>Any player's soul stone on its pedestal, with all that it gives him.</summary>
public sealed class SoulOfTheGodStatisticsPopupBehaviour : PopableObject
{
    /// <summary>
    /// Measured from the shrine's upper edge. The sky gets the same number, so its light stays
    /// behind the stone; the stone's offset is 435 / 2 - 355 = -137.5, which puts the middle of a
    /// box 435 high at 355.
    /// </summary>
    private const float StoneMiddle = 355;
    private const float StoneHeight = 435;
    private const float SheetTop = 706;

    /// <summary>With all nine stones.</summary>
    private const float SheetHeight = 556;

    private readonly SoulPlace _place = new(StoneMiddle);
    private readonly SoulStoneBehaviour _soul = new();
    private readonly SoulEnhanceStatisticTable _table = new(isList: true);
    private readonly Label _level = new("", Look.Title with { Size = 33, Outline = 0, Shadow = 2, Color = Look.Gold }) { FitsWidth = true };
    private SafeUser? _user;

    public SoulOfTheGodStatisticsPopupBehaviour() => (IsBottomMenuVisible, HideAll) = (false, true);

    public static SceneObject Create()
    {
        var popup = new SoulOfTheGodStatisticsPopupBehaviour();
        var shrine = new SceneObject("Shrine")
        {
            new SceneObject("Pedestal", new Drawing(static (painter, bounds) => painter.Cached("Soul's pedestal", bounds, DrawPedestal)) { CatchesPointer = false })
                .Size(600, 170).At(Anchor.Top, 0, -556),
            popup._soul.Create(StoneHeight).At(Anchor.Top, 0, (StoneHeight / 2) - StoneMiddle),
            new SceneObject("Level",
                new Panel(new PanelStyle { Fill = SKColor.Parse("#3A2480"), FillBottom = SKColor.Parse("#20134E"), Corners = 20, Border = Look.Gold, BorderWidth = 3 }),
                new Row { FitsContent = true, Padding = new Padding(32, 0), CrossAlign = Align.Stretch })
            {
                new SceneObject("Text", popup._level),
            }.Size(0, 60).At(Anchor.Top, 0, -640),
        }.Size(720, SheetTop).At(Anchor.Top);
        var sheet = new SceneObject("Sheet", new Panel(Look.Sheet), new RoundInColumn())
        {
            Head("I_AVATAR_LVL", TextAlign.Center).Size(60, 26).At(Anchor.TopLeft, 26, -13),
            Head("ENHANCE_EFFECT_TYPE_TITLE").Size(180, 26).At(Anchor.TopLeft, 108, -13),
            Head("ENHANCE_NAME_OF_STONE").Size(180, 26).At(Anchor.TopLeft, 316, -13),
            Head("ENHANCE_VALUE_TITLE", TextAlign.Right).Size(150, 26).At(Anchor.TopRight, -28, -13),
            popup._table.Create("Effects").Fill(16, 48, 16, 0),
        }.Fill();
        var screen = Look.Place("Soul Statistics", popup, "SOUL_HEADER", popup._place.Create(),
            new SceneObject("Soul", new HeroRoom(shrine, sheet, SheetHeight)) { shrine, sheet }.Fill(-16, -104, -16, -16));
        // The room's insets are negative and reach past its parent, by 104 at the top, so the
        // header goes last to stay in front of it.
        screen.Find("Header")!.MakeLastSibling();
        return screen;
    }

    /// <param name="parameter">The player's public record.</param>
    public override async void Setup(object? parameter)
    {
        // Null, or a parameter of another type, ends up as null here and is only logged; further
        // down the logged-in player takes its place.
        _user = parameter as SafeUser;
        if (_user == null)
            OrrisKit.Log.Warning("Safe user is null");
        if (!GameManager.Backend.IsLoggedIn)
        {
            // Input stays blocked while the login runs; leaving the using scope frees it, also
            // when the login throws.
            using (InputBlocker.While())
                await GameManager.Backend.LogInAsync();
            if (!GameManager.Backend.IsLoggedIn)
            {
                GameMaster.PopupManager.Hide(PopupType);
                return;
            }
        }

        // The popup can be destroyed during the await, and its widgets must not be touched after
        // that.
        if (IsDestroyed)
            return;
        _user ??= GameManager.Backend.LoggedInUser!.GetAsSafeUser();
        _table.Setup(_user);
        _soul.Setup(_user);
        // Light is read after the stone's setup, so that the sky takes the colour of this player's
        // stone.
        _place.Show(_soul.Light, 1);
        _level.Text = GameManager.Language.Get("SOUL_LEVEL", _user.EnhanceLevel);
    }

    public override void Show()
    {
        base.Show();
        AudioManagerBehaviour.PlaySlideIn();
    }

    private static SceneObject Head(string tag, TextAlign align = TextAlign.Left) => Look.Translated(tag, Look.Small with { Size = 18, Align = align }, tag);

    private static void DrawPedestal(SKCanvas canvas, SKSize size)
    {
        using var paint = new SKPaint { IsAntialias = true };
        var x = size.Width / 2;
        // Each step holds the middle of its upper face, its half width, its half height and its
        // thickness. The lower step comes first, since the upper one stands on it: 46 + 34 = 80,
        // just above the lower face's middle at 84.
        foreach (var (y, wide, high, thick) in (ReadOnlySpan<(float, float, float, float)>)[(84, 276, 44, 30), (46, 200, 36, 34)])
        {
            using (var shadow = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 12))
            {
                (paint.Color, paint.MaskFilter) = (SKColor.Parse("#0E0630").WithAlpha(0x90), shadow);
                canvas.DrawOval(x, y + thick + 6, wide, high, paint);
                (paint.Color, paint.MaskFilter) = (SKColors.White, null);
            }

            paint.Shader = SKShader.CreateLinearGradient(new SKPoint(x - wide, 0), new SKPoint(x + wide, 0),
                [SKColor.Parse("#2A1760"), SKColor.Parse("#4A2C9A"), SKColor.Parse("#24124E")], SKShaderTileMode.Clamp);
            canvas.DrawOval(x, y + thick, wide, high, paint);
            canvas.DrawRect(x - wide, y, wide * 2, thick, paint);
            paint.Shader = SKShader.CreateLinearGradient(new SKPoint(x - wide, 0), new SKPoint(x + wide, 0),
                [SKColor.Parse("#B96A2A"), SKColor.Parse("#FFE09A"), SKColor.Parse("#B0602A")], SKShaderTileMode.Clamp);
            canvas.DrawOval(x, y, wide, high, paint);
            paint.Shader = SKShader.CreateLinearGradient(new SKPoint(0, y - high), new SKPoint(0, y + high),
                [SKColor.Parse("#6A44BE"), SKColor.Parse("#4A2C96")], SKShaderTileMode.Clamp);
            // Smaller by 7 and 6 than the golden oval under it, which leaves a golden rim.
            canvas.DrawOval(x, y, wide - 7, high - 6, paint);
            // A shader would win over the plain colour, and the next step's shadow and the light
            // at the end need that colour.
            paint.Shader = null;
        }

        using var light = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 10);
        (paint.Color, paint.MaskFilter) = (SKColor.Parse("#FFC46A").WithAlpha(0xD0), light);
        canvas.DrawOval(x, 46, 140, 19, paint);
        paint.Color = SKColor.Parse("#FFF2C8");
        canvas.DrawOval(x, 46, 84, 9, paint);
    }
}
