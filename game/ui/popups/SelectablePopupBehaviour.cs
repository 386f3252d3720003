using OrrisKit.SelectorBehaviour;

namespace Tarvello;

/// <summary>Lets the player choose from any list.</summary>
public class SelectablePopupBehaviour : PopableObject
{
    private Config? _config;
    private SelectorBehaviour? _selector;

    public override void Setup(object? parameter)
    {
        _config = parameter as Config;
        _selector?.Setup(_config?.Elements, _config?.OnStateChanged, _config?.GetIsEnabled);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _selector = Get<SelectorBehaviour>();
    }

    /// <param name="GetIsEnabled">Tells whether an element is chosen.</param>
    public sealed record Config(IReadOnlyList<ElementToSelect> Elements, Action<ElementToSelect> OnStateChanged, IsEnabled GetIsEnabled);
}
