using Fellcwright;

namespace Tarvello;

/// <summary>The glutton on his cloud in heaven, where he lives whether anybody feeds him or not.</summary>
internal sealed class GluttonyButtonBehaviour : HeavenPlace
{
    private readonly GluttonyCharacterBehaviour _glutton = new();
    private readonly StandingPicture _shape = new() { Id = "things/glutton/body", IsShape = true, CatchesPointer = false };
    private SceneObject? _living;

    public GluttonyButtonBehaviour()
        : base("Glutton", "HEAVEN_GLUTTON", "") => RequiredLevel = static () => Gluttony.Config.MinimumLevel;

    protected override SceneObject CreateThing() => new SceneObject("Thing")
    {
        (_living = _glutton.Create(206)).At(Anchor.Bottom),
        new SceneObject("Shape", _shape).Size(160, 200).At(Anchor.Bottom),
    }.Size(190, 200);

    protected override void ShowThing(bool isLocked)
    {
        _living!.SetActive(!isLocked);
        _shape.SceneObject.SetActive(isLocked);
    }

    protected override void Click() => _glutton.OnClick();
}
