/*
 * Shows an emblem as three stacked pictures, each chosen by an item id in a record that this view
 * keeps for itself. Create builds the pictures but chooses none, so a Setup method has to follow.
 * Those methods replace the record or change one id in it, then Draw looks up the graphics of all
 * three.
 */
namespace Tarvello;

/// <summary>A guild's emblem: ground, symbol and frame, one on the other. The view owns its record, so choosing parts changes nobody else's emblem.</summary>
public sealed class GuildEmblemBehaviour : Component
{
    /// <summary>Of the sheets that grounds and frames are painted on.</summary>
    public const float HeightOfWidth = 1.1f;

    internal readonly Picture _symb = new() { CatchesPointer = false };
    internal readonly Picture _bg = new() { CatchesPointer = false };
    internal readonly Picture _frame = new() { CatchesPointer = false };

    private GuildEmblemModel? _emblemModel;

    private static GuildEmblemModel Base => GuildEmblems.BaseEmblem;

    /// <summary>
    /// A view without a record starts from a copy of the base, so SetupBg on a new one keeps the
    /// base's symbol and frame. Without the copy it would change the base for everybody.
    /// </summary>
    public GuildEmblemModel EmblemModel => _emblemModel ??= Copy(Base);

    public static SceneObject Create() => new GuildEmblemBehaviour().Create("Emblem", 100);

    public SceneObject Create(string name, float width)
    {
        var height = width * HeightOfWidth;
        return new SceneObject(name, this)
        {
            new SceneObject("Ground", _bg).Fill(),
            new SceneObject("Symbol", _symb).Size(width * 0.52f, width * 0.52f).At(Anchor.Center, 0, height * 0.035f),
            new SceneObject("Frame", _frame).Fill(),
        }.Size(width, height);
    }

    /// <summary>
    /// Null is logged and shown as the base emblem. Later changes to the given record don't show
    /// until Setup is called again.
    /// </summary>
    public void Setup(GuildEmblemModel? emblem)
    {
        if (emblem == null)
            Log.Error("Given emblem is null");
        _emblemModel = Copy(emblem ?? Base);
        Draw();
    }

    public void Setup(int bg, int symb, int frame) => Setup(new GuildEmblemModel { B = bg, S = symb, F = frame });

    public void SetupBg(int id)
    {
        EmblemModel.B = id;
        Draw();
    }

    public void SetupSymbol(int id)
    {
        EmblemModel.S = id;
        Draw();
    }

    public void SetupFrame(int id)
    {
        EmblemModel.F = id;
        Draw();
    }

    public void SetupBasic() => Setup(Base);

    private static GuildEmblemModel Copy(GuildEmblemModel emblem) => new() { B = emblem.B, S = emblem.S, F = emblem.F };

    private void Draw() => (_bg.Id, _symb.Id, _frame.Id) = (GraphicOf(EmblemModel.B), GraphicOf(EmblemModel.S), GraphicOf(EmblemModel.F));

    /// <summary>
    /// An id without an item gives an empty graphic instead of failing.
    /// </summary>
    private static string GraphicOf(int id) => GameManager.Items.GetItem(id)?.Graphic ?? "";
}
