using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>One eon of the collection: a strip of its world with those who lived there.</summary>
public sealed class AgeSpeciesSubPanelBehaviour : Component, IListCell
{
    public const float Height = 292;

    /// <summary>With its legendary creature, which needs more sky.</summary>
    public const float GreatHeight = 352;

    private const float WorldScale = 1.25f;

    /// <summary>Room for an egg, or for what is written below the smallest creature.</summary>
    private const float LeastRoom = 132;

    private const float Gap = 12;

    /// <summary>Heights in the painted worlds, from their upper edge: the land ends at the first, and the sea bed is cut at the second.</summary>
    private const float ShoreEnd = 640;
    private const float BedEnd = 1138;

    private const float GroundHeight = 16;

    /// <summary>The ground of each eon, in which the strip ends.</summary>
    private static readonly SKColor[] _colors =
    [
        SKColor.Parse("#221733"), SKColor.Parse("#6E3F30"), SKColor.Parse("#8A7468"), SKColor.Parse("#2A2A7C"), SKColor.Parse("#7A4F7F"),
        SKColor.Parse("#6B5540"), SKColor.Parse("#2C5138"), SKColor.Parse("#8E6A58"), SKColor.Parse("#55653C"), SKColor.Parse("#27503A"),
        SKColor.Parse("#356B3C"), SKColor.Parse("#0E3536"), SKColor.Parse("#7A5220"), SKColor.Parse("#42607E"), SKColor.Parse("#3F5F38"),
    ];

    /// <summary>Eons in which life is still, or again, at its best under water.</summary>
    private static readonly AgeType[] Seas = [AgeType.Archean, AgeType.Proterozoik, AgeType.Kambr, AgeType.Ordowik, AgeType.Sylur, AgeType.Dewon,
        AgeType.Trias];

    /// <summary>Of the water's light around the rarest.</summary>
    private const float Reach = 330;
    private const float MiddleOfLight = 170;

    internal readonly Label _ageName = new("", Look.Title with { Size = 29, Align = TextAlign.Left, Outline = 4, SmallestSize = 18 });
    internal readonly SceneObject _parentForSlots = new("Creatures");

    private readonly WorldStill _world = new() { Shore = default, Scale = WorldScale, IsEmpty = true, CatchesPointer = false };
    private readonly Drawing _ground;
    private readonly SceneObject _light = new Glow(SKColor.Parse("#A0FFF0").WithAlpha(0xC8)).Create(Reach, LampLife.Breathes);
    private readonly SpeciePopup _about = new();
    private readonly List<SpecieSlotBehaviour> _spawnedBehaviours = [];
    private Age? _ageToDisplay;

    public AgeSpeciesSubPanelBehaviour()
    {
        _ground = new Drawing(DrawGround) { CatchesPointer = false };
    }

    public static SceneObject Create()
    {
        var cell = new AgeSpeciesSubPanelBehaviour();
        return new SceneObject("Eon", cell, new Mask())
        {
            new SceneObject("World", cell._world).Fill(),
            cell._light,
            new SceneObject("Ground", cell._ground).Fill(),
            new SceneObject("Name", cell._ageName).FillTop(40, 26, 24, 24),
            cell._parentForSlots.Fill(),
            cell._about.Create().FillTop(98, 12, 16, 16),
        };
    }

    /// <summary>For the list, which asks before it makes the cell.</summary>
    public static float HeightOf(object entry) => entry is Age age && LegendaryOf(age) != null ? GreatHeight : Height;

    public void ScrollCellIndex(int index, object data) => Setup(data as Age);

    public void Setup(Age? ageToDisplay)
    {
        if (_ageToDisplay != ageToDisplay)
            _about.Hide(isAtOnce: true);
        _ageToDisplay = ageToDisplay;
        SceneObject.Name = ageToDisplay?.Name ?? "Eon";
        _ageName.Text = ageToDisplay?.Name ?? "";
        var height = HeightOf(ageToDisplay!);
        var end = ageToDisplay != null && Seas.Contains(ageToDisplay.Type) ? BedEnd : ShoreEnd;
        _world.Shore = new SKPoint(0.5f, 1 - ((GroundHeight + ((end - WorldStill.ShoreHeight) * WorldScale)) / height));
        _world.Show(ageToDisplay?.Type, WorldLife.Full);
        _ground.Redraw();
        SetupSlots();
    }

    public void SetupSlots()
    {
        var species = _ageToDisplay == null ? [] : GameManager.Species.GetSpeciesFromAge(_ageToDisplay.Type);
        while (_spawnedBehaviours.Count < species.Count)
        {
            var slot = new SpecieSlotBehaviour(Tell);
            _parentForSlots.Add(slot.Create());
            _spawnedBehaviours.Add(slot);
        }

        var legendary = _ageToDisplay == null ? null : LegendaryOf(_ageToDisplay);
        var places = PlacesOf(species, legendary, out var size);
        for (var i = 0; i < _spawnedBehaviours.Count; i++)
        {
            var slot = _spawnedBehaviours[i];
            slot.Setup(i < species.Count ? species[i] : null, size);
            if (i < species.Count)
                Place(slot.SceneObject, places[i], GroundHeight + 12);
        }

        _light.SetActive(legendary != null);
        if (legendary != null)
            Place(_light, places[species.IndexOf(legendary)], MiddleOfLight - Reach);
    }

    protected override void OnEnable() => Listen(EventManager.OnSpeciesPanelUpdateSpecies, SetupSlots);

    /// <summary>The board hangs at the strip's upper edge, which comes back when it has gone behind the page's head.</summary>
    private void Tell(Specie specie)
    {
        _about.Show(specie);
        var list = SceneObject.GetInParents<ScrollView>()!;
        var hidden = Visibility.Corners(SceneObject).Max.Y - Visibility.Corners(list.SceneObject).Max.Y;
        if (hidden <= 0)
            return;
        new TweenFloat(offset => list.Offset = new Vector2(0, offset), list.Offset.Y, list.Offset.Y - hidden)
        {
            Creator = this, Time = Motions.Short, UnscaledTime = true, AnimationCurve = Curves.EaseOut,
        }.Play();
    }

    private static Specie? LegendaryOf(Age age) =>
        GameManager.Species.GetSpeciesFromAge(age.Type).Find(static specie => specie.Rarity == Rarity.Legendary && specie.IsUnlocked());

    /// <summary>Side by side, in shares of the width, each with the room that it needs; the legendary one stands in the middle.</summary>
    /// <param name="size">How large they can be without touching each other.</param>
    private static float[] PlacesOf(List<Specie> species, Specie? legendary, out float size)
    {
        var order = species.ToList();
        if (legendary != null)
        {
            order.Remove(legendary);
            order.Insert(order.Count / 2, legendary);
        }

        var rooms = species.Sum(RoomOf);
        size = Math.Min(1, Screen.DesignSize.X / Math.Max(1, rooms));
        var places = new float[species.Count];
        var from = 0f;
        foreach (var specie in order)
        {
            var room = RoomOf(specie);
            places[species.IndexOf(specie)] = (from + (room / 2)) / rooms;
            from += room;
        }

        return places;
    }

    private static float RoomOf(Specie specie) =>
        Gap + (specie.IsUnlocked() ? Math.Max(LeastRoom, SpecieSlotBehaviour.LookOf(specie.Rarity).Width) : LeastRoom);

    private static void Place(SceneObject thing, float share, float bottom)
    {
        var box = thing.Box;
        box.AnchorMin = box.AnchorMax = new Vector2(share, 0);
        // Light breathes around its middle.
        var isLight = thing.Get<Glow>() != null;
        box.Pivot = new Vector2(0.5f, isLight ? 0.5f : 0);
        box.Position = new Vector2(0, isLight ? bottom + (box.Size.Y / 2) : bottom);
    }

    /// <summary>Earth at the lower edge, and at the upper one that of the eon before, which throws its shadow on this sky.</summary>
    private void DrawGround(Painter painter, SKRect bounds)
    {
        if (_ageToDisplay is not { } age)
            return;
        var place = (int)age.Type - 1;
        // Both reach over the edges, where the strip seldom ends with a whole pixel.
        painter.Cached((nameof(DrawGround), place), SKRect.Create(bounds.Left, bounds.Bottom - 70, bounds.Width, 74), (canvas, size) =>
        {
            var color = _colors[place];
            using var earth = new SKPaint { Shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, size.Height),
                [color.WithAlpha(0), color.WithAlpha(0xB0), color], [0, 0.6f, 0.82f], SKShaderTileMode.Clamp) };
            canvas.DrawRect(SKRect.Create(size), earth);
        });
        if (place == 0)
            return;
        painter.Cached(("Ground above", place), SKRect.Create(bounds.Left, bounds.Top - 4, bounds.Width, 48), (canvas, size) =>
        {
            using var outline = new SKPathBuilder();
            outline.MoveTo(-20, -20);
            for (var x = -20f; x <= size.Width + 20; x += 10)
                outline.LineTo(x, 17 + (6 * MathF.Sin((x / 84) + (place * 1.9f))) + (3 * MathF.Sin((x / 31) + place)));
            outline.LineTo(size.Width + 20, -20);
            outline.Close();
            using var edge = outline.Detach();
            using var shadow = new SKPaint { IsAntialias = true, Color = new SKColor(8, 4, 30, 0xA0),
                MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6) };
            canvas.Save();
            canvas.Translate(0, 6);
            canvas.DrawPath(edge, shadow);
            canvas.Restore();
            using var earth = new SKPaint { IsAntialias = true, Color = _colors[place - 1] };
            canvas.DrawPath(edge, earth);
        });
    }
}
