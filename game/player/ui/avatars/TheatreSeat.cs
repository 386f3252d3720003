/*
 * Holds one avatar on a seat in the rows: its picture, the mark that says it is new, and the spot
 * where it sits. Theatre creates the seat, gives it an avatar with Show and a spot with Place, and
 * during a swap shifts it with Move, which leaves Position and Size as they are. SeatedFace does
 * the drawing: a won avatar in its colours with a dark edge, a locked one as a violet shape with
 * faint features. A click opens the avatar's popup.
 */
using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>One face in the theatre. Who is not won yet sits there in the dark.</summary>
internal sealed class TheatreSeat : Component
{
    /// <summary>They are as different in width as they like.</summary>
    private const float WidthOfHeight = 1.06f;

    private readonly SeatedFace _face = new() { CatchesPointer = false };
    private readonly SceneObject _figure;

    /// <summary>Few ever need one.</summary>
    private SceneObject? _new;
    private Tween? _tween;

    /// <summary>
    /// The pivot is at the foot, so a nod lowers the head and leaves the lower edge where it is.
    /// </summary>
    public TheatreSeat() => _figure = new SceneObject("Face", _face).Fill().PivotAt(0.5f, 0);

    public Item? Avatar { get; private set; }

    /// <summary>
    /// False for an empty seat. It is asked anew each time, while the drawn face keeps the answer
    /// from the last Show.
    /// </summary>
    public bool IsUnlocked => Avatar?.IsAvatarUnlocked() == true;

    /// <summary>Of its foot, from the middle of the house's upper edge.</summary>
    public Vector2 Position { get; private set; }

    public float Size { get; private set; }

    public SceneObject Create() => new SceneObject("Seat", new HitArea(), new Button(OnClick) { PressedScale = 1 }, this)
    {
        new SceneObject("Shadow", new Drawing(static (painter, bounds) => painter.Cached("Shadow on a seat", bounds, DrawShadow)) { CatchesPointer = false }).FillBottom(12, -5, -2, -2),
        _figure,
    };

    /// <param name="avatar">None leaves the seat empty.</param>
    /// <param name="isNew">The player sees him here for the first time.</param>
    public void Show(Item? avatar, bool isNew)
    {
        // A mark stays for as long as the player is here.
        isNew |= _new != null && avatar?.Id == Avatar?.Id;
        // Set only now, since the line above compares with the avatar that sat here before.
        Avatar = avatar;
        SceneObject.SetActive(avatar != null);
        if (avatar == null)
            return;
        SceneObject.Name = avatar.GetName();
        (_face.Id, _face.IsWon) = (avatar.Graphic, IsUnlocked);
        // IsUnlocked reads the Avatar just set, so a locked one gets no mark even if the caller
        // says it is new.
        isNew &= IsUnlocked;
        // If the mark is already as wanted it is left alone, and the seat doesn't nod again.
        if (isNew == (_new != null))
            return;
        ForgetNew();
        if (!isNew)
            return;
        SceneObject.Add(_new = Look.Badge("!", Look.RedBadge, "New").At(Anchor.TopRight, 2, 6));
        Nod();
    }

    public void Place(Vector2 position, float size)
    {
        (Position, Size) = (position, size);
        // Size is the height; 66 gives a width of about 70. With this pivot, Position is the
        // middle of the foot.
        SceneObject.Size(size * WidthOfHeight, size).PivotAt(0.5f, 0);
        (Box.AnchorMin, Box.AnchorMax) = (new Vector2(0.5f, 1), new Vector2(0.5f, 1));
        // Also undoes any shift or scale left from a swap.
        Move(Vector2.Zero, 1);
    }

    /// <summary>So far away from the seat.</summary>
    public void Move(Vector2 away, float scale) => (Box.Position, Box.Scale) = (Position + away, new Vector2(scale));

    /// <summary>Bows a little, and up again.</summary>
    public void Nod()
    {
        // Two tweens on the same scale would work against each other.
        _tween?.StopAndDestroy();
        if (!IsRunning)
            return;
        // The sine runs through a whole turn and its absolute value peaks twice, so the figure
        // dips to 0.93 of its height at shares 0.25 and 0.75 and ends at 1.
        _tween = new TweenFloat(share => _figure.Box.Scale = new Vector2(1, 1 - (0.07f * MathF.Abs(MathF.Sin(share * MathF.Tau)))), 0, 1) { Creator = this, Time = 0.7f };
        _tween.Play();
    }

    /// <summary>
    /// Show takes a non-null _new to mean that the seat is marked, so clearing it here keeps an old
    /// mark from being carried into the next visit.
    /// </summary>
    protected override void OnDisable() => ForgetNew();

    private void ForgetNew()
    {
        _new?.Destroy();
        _new = null;
    }

    private void OnClick()
    {
        AudioManagerBehaviour.PlayButtonClick();
        Avatar.ShowPopup(true);
    }

    private static void DrawShadow(SKCanvas canvas, SKSize size)
    {
        using var dark = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#140A3C").WithAlpha(0x80), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3) };
        canvas.DrawOval(size.Width / 2, size.Height / 2, size.Width * 0.42f, size.Height * 0.28f, dark);
    }

    /// <summary>A face with an edge around it, or only its shape, with its features as one sees them in the dark.</summary>
    private sealed class SeatedFace : Graphic
    {
        private const float Edge = 1.8f;
        private const int Directions = 8;

        private static readonly SKColor InTheLight = SKColor.Parse("#1C1038");
        private static readonly SKColor InTheDark = SKColor.Parse("#A48AF0");

        /// <summary>Without colours, a little brighter than violet.</summary>
        private static readonly float[] Features =
        [
            0.3f, 0.5f, 0.2f, 0, 0,
            0.3f, 0.5f, 0.2f, 0, 0,
            0.3f, 0.5f, 0.2f, 0, 0,
            0, 0, 0, 0.2f, 0,
        ];

        private string _id = "";
        private bool _isWon;

        public string Id { get => _id; set => Set(ref _id, value); }

        public bool IsWon { get => _isWon; set => Set(ref _isWon, value); }

        protected override void Draw(Painter painter, SKRect bounds)
        {
            if (_id.Length == 0 || PictureStore.Current.Get(_id, Math.Max(bounds.Width, bounds.Height) * painter.Scale) is not { } face)
                return;
            // The face is fitted into bounds smaller by the edge and the result is widened again,
            // so the outline has room inside them. In between it is moved down to stand on the
            // lower border.
            bounds.Inflate(-Edge, -Edge);
            var place = Painter.Fit(bounds, face.Width, face.Height);
            place.Offset(0, bounds.Bottom - place.Bottom);
            place.Inflate(Edge, Edge);
            // Whatever decides the look must be in the key; without _isWon a won face could get
            // the picture of the dark one.
            painter.Cached((nameof(SeatedFace), face.UniqueId, _isWon), place, (canvas, size) => Paint(canvas, size, face, _isWon));
        }

        private static void Paint(SKCanvas canvas, SKSize size, SKImage face, bool isWon)
        {
            var place = SKRect.Create(Edge, Edge, size.Width - (2 * Edge), size.Height - (2 * Edge));
            // SrcIn keeps the face's transparency and replaces its colours by a single one, which
            // makes a flat silhouette.
            using var filter = SKColorFilter.CreateBlendMode(isWon ? InTheLight : InTheDark, SKBlendMode.SrcIn);
            using var paint = new SKPaint { ColorFilter = filter };
            // Eight silhouettes, each shifted by 1.8 in another direction, show around the face as
            // an outline; the one at 45 degrees moves by about 1.27 both ways.
            for (var i = 0; i < Directions; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / Directions);
                canvas.DrawImage(face, SKRect.Create(place.Left + (cos * Edge), place.Top + (sin * Edge), place.Width, place.Height), Sampling.Small, paint);
            }

            paint.ColorFilter = null;
            if (isWon)
            {
                canvas.DrawImage(face, place, Sampling.Small, paint);
                return;
            }

            // In a layer of its own the gradient is cut out by the face alone. Drawn straight on
            // the canvas it would also recolour the outline already there.
            canvas.SaveLayer();
            canvas.DrawImage(face, place, Sampling.Small, paint);
            using (var shape = new SKPaint { BlendMode = SKBlendMode.SrcIn, Shader = Shades.Down(0, size.Height, "#4A34A0", "#2C1B70") })
                canvas.DrawRect(SKRect.Create(size), shape);
            canvas.Restore();
            // Red, green and blue all become 0.3 red + 0.5 green + 0.2 blue, so (200, 100, 50)
            // turns into a grey of 120, laid over the gradient at a fifth of its opacity.
            using var grey = SKColorFilter.CreateColorMatrix(Features);
            paint.ColorFilter = grey;
            canvas.DrawImage(face, place, Sampling.Small, paint);
        }
    }
}
