using System.Numerics;
using OrrisKit.Tweens;

namespace Tarvello;

/// <summary>How many of a thing the player has. What is still in the air is not counted yet.</summary>
internal sealed class FindCounter : Component
{
    private const float Width = 158;

    /// <summary>How long one for a rare find stays after the last has come.</summary>
    private const double SecondsToStay = 2;

    private readonly Picture _icon = new() { CatchesPointer = false };
    private readonly Bounce _hop = new();
    private readonly Label _amount = new("", Look.Amount with { Size = 24 });
    private readonly CanvasGroup _group = new() { BlocksRaycasts = false };
    private readonly bool _isAlwaysThere;
    private double _leavesAt = double.PositiveInfinity;
    private int _item;
    private double _inTheAir;

    /// <param name="isAlwaysThere">Otherwise it comes with the first find and leaves after the last.</param>
    public FindCounter(bool isAlwaysThere)
    {
        _isAlwaysThere = isAlwaysThere;
        _group.Alpha = isAlwaysThere ? 1 : 0;
    }

    public int Item => _item;

    public bool IsFree => !_isAlwaysThere && _inTheAir <= 0 && _group.Alpha <= 0;

    /// <summary>Where finds of its kind fly to, in the whole picture.</summary>
    public Vector2 Target => _icon.Box.WorldCenter;

    public SceneObject Create(string name) => new SceneObject(name, new Panel(Look.Plaque with { Corners = 20 }) { CatchesPointer = false }, _group, this)
    {
        new SceneObject("Icon", _icon, _hop).Size(42, 42).At(Anchor.Left, 9, 0),
        new SceneObject("Amount", _amount).Fill(58, 4, 10, 4),
    }.Size(Width, 54);

    public void Show(int item)
    {
        if (_item != item)
            _inTheAir = 0;
        _item = item;
        _icon.Id = GameManager.Items.GetItem(item)?.Graphic ?? "";
        Refresh();
    }

    /// <summary>Each single one counts here, as long as there is room for the number.</summary>
    public static string Text(double amount) => amount < 1e6 ? StringFormat.Grouped(amount) : StringFormat.FormatCurrency(amount);

    public void Refresh() => _amount.Text = Text(Math.Max(0, (GameManager.Items.GetItem(_item)?.GetOwnedAmount() ?? 0) - _inTheAir));

    public void Expect(double amount)
    {
        _inTheAir += amount;
        _leavesAt = double.PositiveInfinity;
        if (!_isAlwaysThere)
            this.Fade(_group, true, then: () => _group.BlocksRaycasts = false);
        Refresh();
    }

    public void Arrive(double amount)
    {
        _inTheAir = Math.Max(0, _inTheAir - amount);
        _hop.Play(0.35f);
        if (_inTheAir <= 0)
            _leavesAt = Time.UnscaledNow + SecondsToStay;
        Refresh();
    }

    protected override void OnUpdate()
    {
        if (_isAlwaysThere || Time.UnscaledNow < _leavesAt)
            return;
        _leavesAt = double.PositiveInfinity;
        this.Fade(_group, false);
    }
}
