/*
 * Puts the glutton into heaven as a place that can be locked by level. CreateThing builds both the
 * living character and a plain shape of his body, and ShowThing switches between them by the lock.
 * The plate's text follows the state of his digesting, and clicks are passed on to the character.
 */
using Fellcwright;
using SkiaSharp;

namespace Tarvello;

/// <summary>The glutton on his cloud in heaven, where he lives whether anybody feeds him or not.</summary>
internal sealed class GluttonyButtonBehaviour : HeavenPlace
{
    private readonly GluttonyCharacterBehaviour _glutton = new();
    private readonly StandingPicture _shape = new() { Id = "things/glutton/body", IsShape = true, CatchesPointer = false };
    private SceneObject? _living;

    /// <summary>
    /// A function, so the configured level is read when it is asked for and not when the place is
    /// constructed.
    /// </summary>
    public GluttonyButtonBehaviour()
        : base("Glutton", "HEAVEN_GLUTTON", "") => RequiredLevel = static () => Gluttony.Config.MinimumLevel;

    /// <summary>He says himself what he is up to.</summary>
    protected override string PlateText => IsLocked ? base.PlateText : GameManager.Backend.Gluttony switch
    {
        { IsStarted: true, IsFinished: false } => GameManager.Language.Get("HEAVEN_DIGESTING"),
        { IsStarted: false, InsertedSeconds: 0 } => GameManager.Language.Get("HEAVEN_HUNGRY"),
        { IsStarted: false } => GameManager.Language.Get("HEAVEN_FED"),
        _ => "",
    };

    protected override SKColor PlateColor => IsLocked ? base.PlateColor : SKColor.Parse("#FFC9A6");

    protected override SceneObject CreateThing(float size) => new SceneObject("Thing")
    {
        (_living = _glutton.Create(184 * size)).At(Anchor.Bottom),
        new SceneObject("Shape", _shape).Size(160 * size, 200 * size).At(Anchor.Bottom),
    }.Size(190 * size, 200 * size).At(Anchor.Center, 0, 94 * size).PivotAt(0.5f, 0);

    protected override void ShowThing(bool isLocked)
    {
        // Needs CreateThing to have run, since that is where _living is set. Exactly one of the
        // two is active.
        _living!.SetActive(!isLocked);
        _shape.SceneObject.SetActive(isLocked);
    }

    protected override void Click() => _glutton.OnClick();
}
