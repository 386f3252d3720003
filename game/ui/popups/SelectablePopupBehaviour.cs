/*
 * Shows a list of elements in a window that fits their number and reports choices through the
 * caller's callback. Create builds the window and puts a SelectorBehaviour on it, which gets
 * CreateRow as its template and the column as parent. OnCreate looks that selector up, and Setup
 * hands it the elements, the callback and the test for what is chosen.
 */
using OrrisKit.SelectorBehaviour;

namespace Tarvello;

/// <summary>Lets the player choose from any list.</summary>
public class SelectablePopupBehaviour : PopableObject
{
    private const float RowHeight = 68;
    private const float Gap = 8;

    private readonly WindowHost _host = WindowHost.Shortcuts();
    private Config? _config;
    private SelectorBehaviour? _selector;

    /// <summary>The screen that asks stays as it is, with all that was typed there.</summary>
    public SelectablePopupBehaviour() => DontConceal = true;

    public static SceneObject Create()
    {
        var rows = new SceneObject("Rows", new Column { FitsContent = true, Spacing = Gap, CrossAlign = Align.Stretch });
        var screen = new SelectablePopupBehaviour();
        var popup = Look.Hosted("Choices", screen, "SELECTION_HEADER", screen._host, Look.List("List", rows).Fill());
        popup.Add(new SelectorBehaviour { _template = CreateRow, _parent = rows });
        return popup;
    }

    public override void Setup(object? parameter)
    {
        _config = parameter as Config;
        // Each row brings its gap except the last: three rows need 3 * 76 - 8 = 220.
        _host.Fit(((_config?.Elements.Count ?? 0) * (RowHeight + Gap)) - Gap);
        _selector?.Setup(_config?.Elements, _config?.OnStateChanged, _config?.GetIsEnabled);
    }

    protected override void OnCreate()
    {
        // Until this has run _selector is null, and Setup only fits the window.
        base.OnCreate();
        _selector = Get<SelectorBehaviour>();
    }

    private static SceneObject CreateRow()
    {
        var element = new SelectionElementBehaviour { _icon = new Picture { CatchesPointer = false },
            _text = new Label("", Look.Body with { Size = 22, MaxLines = 1 }), _isSelected = new SwitchBehaviour() };
        // The whole row and its switch call the same method, so a tap on either does the same. The
        // width of 0 relies on the column, which stretches its rows.
        return new SceneObject("Choice", new Panel(Look.Card), new Button(element.OnClickSelectDeselect) { PressedScale = 1, IsMeantOnce = true }, element)
        {
            Look.Framed(element._icon, 52).At(Anchor.Left, 8),
            new SceneObject("Name", element._text).Fill(74, 4, 116, 4),
            Look.Switch("Switch", element._isSelected, element.OnClickSelectDeselect).At(Anchor.Right, -14),
        }.Size(0, RowHeight);
    }

    /// <param name="GetIsEnabled">Tells whether an element is chosen.</param>
    public sealed record Config(IReadOnlyList<ElementToSelect> Elements, Action<ElementToSelect> OnStateChanged, IsEnabled GetIsEnabled);
}
