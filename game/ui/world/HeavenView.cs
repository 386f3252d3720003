using System.Numerics;
using OrrisKit.Tweens;
using SkiaSharp;

namespace Tarvello;

/// <summary>The sky with its clouds, which the player scrolls. He finds it again as he left it.</summary>
internal sealed class HeavenView(HeavenPlace[] places) : Component
{
    private const float Width = 720;
    private const float Height = 1340;

    /// <summary>So much slower is the sky than the clouds.</summary>
    private const float SkyShare = 1 / 3f;

    private const float SecondsToGlide = 0.25f;

    private static float _lastPosition = 1;

    private readonly SceneObject _clouds = new SceneObject("Clouds").Size(Width, Height);
    private readonly SceneObject _sky = new("Sky");
    private ScrollView? _scroll;
    private Vector2 _window;
    private float _middle;
    private float _aside;

    protected override void OnStart()
    {
        _clouds.Add(new SceneObject("Rising Sparks", new RisingSparks { CatchesPointer = false }).Size(150, 760).At(Anchor.Top, 0, -500));
        foreach (var place in places)
            _clouds.Add(place.Create());
        _scroll = new ScrollView { Content = _clouds, HasBar = false };
        _scroll.Scrolled += Scroll;
        SceneObject.Add(_sky.Fill(0, 0, 0, -(Height - Screen.DesignSize.Y) * SkyShare));
        SceneObject.Add(new SceneObject("Scroll", _scroll, new HitArea()));
        Fit();
        _scroll.VerticalPosition = _lastPosition;
    }

    protected override void OnUpdate()
    {
        if (Box.ActualSize != _window)
            Fit();
        Glide();
    }

    private void Fit()
    {
        _window = Box.ActualSize;
        _middle = Math.Max(Screen.FreeWidth / 2, Math.Min(_window.X / 2, Screen.FreeWidth - (Width / 2)));
        var place = WorldPlace.In(_window with { Y = _window.Y + 20 }, 2 * Math.Max(_middle, _window.X - _middle)) with { Middle = _middle };
        _sky.DestroyChildren();
        _sky.Add(new SceneObject("Back", new WorldSheet("worlds/heaven/back", place) { CatchesPointer = false }).Fill(0, 0, (Screen.FreeWidth / 2) - _middle, 0));
        MoveAside(_aside);
    }

    /// <summary>In a wide window it makes way for the column in which a screen opens.</summary>
    private void Glide()
    {
        var step = (float)Time.Delta / SecondsToGlide;
        var aside = Math.Clamp(_aside + (GameMaster.PopupManager.GetCurrentPopup<PopableObject>() != null ? step : -step), 0, 1);
        if (aside != _aside)
            MoveAside(aside);
    }

    private void MoveAside(float share)
    {
        _aside = share;
        var way = (_middle - (Screen.FreeWidth / 2)) * Curves.EaseInOut(share);
        _sky.Box.Position = _sky.Box.Position with { X = -way };
        _scroll!.SceneObject.FillLeft(Width, _middle - (Width / 2) - way);
    }

    private void Scroll()
    {
        _lastPosition = _scroll!.VerticalPosition;
        _sky.Box.Position = _sky.Box.Position with { Y = (_scroll.Offset.Y * SkyShare) - ((Height - Screen.DesignSize.Y) * SkyShare / 2) };
    }

    /// <summary>From everything that lives down there, up to the soul.</summary>
    private sealed class RisingSparks : Graphic
    {
        private const int Count = 42;

        private Pace _pace = new(12);

        protected override void OnUpdate()
        {
            if (_pace.IsDue())
                MarkDirty();
        }

        protected override void Draw(Painter painter, SKRect bounds)
        {
            for (var i = 0; i < Count; i++)
            {
                var way = (float)(((Time.UnscaledNow / (15 + (9 * (i * 0.414 % 1)))) + (i * 0.618)) % 1);
                // The way grows narrow towards the soul.
                var x = bounds.MidX + (((i * 0.732f % 1) - 0.5f) * bounds.Width * (1 - (0.6f * way))) + (5 * MathF.Sin((way * 26) + i));
                var y = bounds.Bottom - (bounds.Height * way);
                var light = MathF.Sin(way * MathF.PI) * (0.7f + (0.3f * MathF.Sin((way * 60) + i)));
                if (i % 3 == 0)
                    painter.Circle(x, y, 2 + (3 * (i * 0.236f % 1)), SKColor.Parse("#FFD98A").WithAlpha((byte)(190 * light)));
                else
                    Sparkle.Star(painter, x, y, (5 + (9 * (i * 0.236f % 1))) * light, SKColors.White);
            }
        }
    }
}
