/*
 * Lists what can lie on the board and maps ids to pictures and colours. Catalogue gives the game
 * kit a template for each kind, and most of these call CellDot.Create with a picture's name and a
 * light. The picture methods build the same names for goals, flying cells and ice, so a renamed
 * picture has to be changed in both places.
 */
using OrrisKit.MiniGames.Dots;
using SkiaSharp;

namespace Tarvello.MiniGames;

/// <summary>The five kinds of cells and all else that may lie on their board.</summary>
internal static class Cells
{
    public const int Egg = 1;
    public const int Clam = 2;

    private const string Art = "things/dots/";
    private const int EmptyCell = 1;
    private const int HitsOfClam = 3;
    private const int RadiusOfBomb = 1;

    /// <summary>
    /// Names and Lights belong together by position, and a colour's id is its position plus one: 1
    /// is pink with the first light, 5 is green with the last. A new colour needs an entry in both
    /// at the same place. An id of 0 or above 5 throws in PictureOf and LightOf.
    /// </summary>
    private static readonly string[] Names = ["pink", "blue", "violet", "yellow", "green"];
    private static readonly SKColor[] Lights = [.. new[] { "#F0609A", "#3FA6EE", "#9470F0", "#F8B535", "#48C766" }.Select(SKColor.Parse)];

    public static int Count => Names.Length;

    /// <summary>
    /// Normal cells are given a name without a mood, such as "pink". CellFace finds no picture
    /// under it and adds the mood, while an egg or a rock is found as it is.
    /// </summary>
    public static BoardObjectsConfig Catalogue { get; } = new()
    {
        EmptyGridDefinition = EmptyCell,
        Dots = [.. Enumerable.Range(1, Names.Length).Select(static id => new BoardDotModel(id, () => CellDot.Create(Art + Names[id - 1], Lights[id - 1])))],
        Objectives =
        [
            new(Egg, IsFalling: true, Template: static () => CellDot.Create(Art + "egg", Look.Gold)),
            new(Clam, IsFalling: false, HitsOfClam, static () => CellDot.Create(Art + "clam", Look.Gold)),
        ],
        GridDefinitions = [new(EmptyCell, "Empty"), new(2, "Rock", static () => CellDot.Create(Art + "rock", Look.Lilac))],
        SpecialEffectModels =
        [
            new(1, DotEffectType.Bomb, RadiusOfBomb, static () => CellDot.Create(PictureOf(DotEffectType.Bomb), Look.Gold)),
            new(2, DotEffectType.HorizontalRocket, Template: static () => CellDot.Create(PictureOf(DotEffectType.HorizontalRocket), Look.Gold)),
            new(3, DotEffectType.VerticalRocket, Template: static () => CellDot.Create(PictureOf(DotEffectType.VerticalRocket), Look.Gold)),
        ],
        DefaultBackgroundSlot = CellTile.Create,
    };

    /// <param name="colour">From 1 on.</param>
    public static string PictureOf(int colour, string mood = "awake") => $"{Art}{Names[colour - 1]}-{mood}";

    /// <summary>
    /// Effects without a picture of their own, Unknown too, get the scissors.
    /// </summary>
    public static string PictureOf(DotEffectType effect) => Art + effect switch
    {
        DotEffectType.Bomb => "bomb",
        DotEffectType.HorizontalRocket => "across",
        DotEffectType.VerticalRocket => "up",
        _ => "scissors",
    };

    /// <summary>
    /// Only the egg is asked for; every other id gets the clam, so a third objective needs a case
    /// here.
    /// </summary>
    public static string PictureOfObjective(int id) => Art + (id == Egg ? "egg" : "clam");

    /// <summary>
    /// There are three stages of ice. 5 hits left look like 3, and 0 still looks like 1.
    /// </summary>
    public static string PictureOfIce(int left) => $"{Art}ice-{Math.Clamp(left, 1, 3)}";

    public static SKColor LightOf(int colour) => Lights[colour - 1];

    /// <summary>Deep enough for a cell of the same colour to stand out from it.</summary>
    public static SKColor OnTiles(SKColor light) => new((byte)(light.Red * 0.84f), (byte)(light.Green * 0.84f), (byte)(light.Blue * 0.88f));
}
