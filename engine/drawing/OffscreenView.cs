using SkiaSharp;

namespace Engine;

/// <summary>
/// A part of the tree that never shows where it stands, but in every <see cref="ViewPicture"/> that looks at it. Nothing of
/// it is drawn while nobody does.
/// </summary>
public sealed class OffscreenView : Component
{
    private int _users;

    /// <summary>Pictures that show the view now.</summary>
    public int Users
    {
        get => _users;
        internal set
        {
            if (_users == value)
                return;
            _users = value;
            UsersChanged?.Invoke(value);
        }
    }

    public event Action<int>? UsersChanged;
}

/// <summary>Shows an <see cref="OffscreenView"/> in its own rectangle.</summary>
public sealed class ViewPicture : Graphic
{
    private OffscreenView? _view;

    public ViewPicture(OffscreenView? view = null) => _view = view;

    public OffscreenView? View
    {
        get => _view;
        set
        {
            var before = _view;
            if (!Set(ref _view, value) || !IsRunning)
                return;
            if (before != null)
                before.Users--;
            if (value != null)
                value.Users++;
        }
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        if (_view != null)
            _view.Users++;
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        if (_view != null)
            _view.Users--;
    }

    /// <summary>The renderer puts the view's picture here.</summary>
    protected internal override void Draw(Painter painter, SKRect bounds)
    {
    }
}
