using System.Numerics;
using Engine;
using SkiaSharp;

namespace Tarvello.Engine.Tests;

public sealed class SceneRendererTests : IDisposable
{
    private static readonly SKColor Red = new(255, 0, 0);
    private static readonly SKColor Green = new(0, 255, 0);
    private static readonly SKColor Blue = new(0, 0, 255);

    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(360, 640, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
    private readonly SceneRenderer _renderer = new();

    public SceneRendererTests()
    {
        Runtime.Start();
        Screen.SetPixels(360, 640);
    }

    public void Dispose()
    {
        _renderer.Dispose();
        _surface.Dispose();
        Runtime.Start();
        Screen.SetPixels(720, 1280);
    }

    [Fact]
    public void AFrameInWhichNothingHappensLeavesNoMemoryBehind()
    {
        for (var i = 0; i < 100; i++)
            Scenes.Keep(new SceneObject("button", new Button(), new Panel(Red)) { new SceneObject("text", new Label("+1", TextStyle.Default)).Fill() }.Size(20, 20));
        Frames(500);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Frames(100);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 5000);

        void Frames(int count)
        {
            for (var i = 0; i < count; i++)
            {
                Runtime.Step(1 / 60.0);
                _renderer.Render(_surface.Canvas);
            }
        }
    }

    /// <summary>Whatever changes, drawing only the changed places must end in the same picture as drawing all of it.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    public void AKeptPictureEqualsAFreshOneAfterAnyChange(int seed)
    {
        var random = new Random(seed);
        // A turned layer's edges are softened twice, so that its pixels depend on where it was drawn first.
        var hasLayers = seed % 2 == 0;
        var all = new List<SceneObject>();
        for (var i = 0; i < 25; i++)
            Grow();

        for (var frame = 0; frame < 120; frame++)
        {
            for (var n = random.Next(3); n >= 0; n--)
                ChangeSomething();
            Runtime.Step(1 / 60.0);
            _renderer.Render(_surface.Canvas);
            if (frame % 6 == 0)
                AssertSame(frame);
        }

        void Grow()
        {
            var parent = all.Count == 0 || random.Next(3) == 0 ? Scenes.Root : all[random.Next(all.Count)];
            var style = new PanelStyle
            {
                Fill = Color(),
                Corners = random.Next(20),
                FillBottom = random.Next(2) == 0 ? Color() : null,
                Shadow = random.Next(2) == 0 ? SKColors.Black : default,
                ShadowBlur = 6,
                ShadowDrop = 3,
            };
            var child = new SceneObject("o" + all.Count, new Panel(style)).Size(40 + random.Next(300), 40 + random.Next(300)).At(Anchor.Center, random.Next(-250, 250), random.Next(-400, 400));
            switch (random.Next(7))
            {
                case 0: child.Add(new Mask { Corners = random.Next(2) * 12 }); break;
                case 1 when hasLayers: child.Add(new Layer()); break;
                case 2: child.Add(new CanvasGroup { Alpha = random.NextSingle() }); break;
                case 3: child.Add(new Canvas { OverridesSorting = true, Order = random.Next(-3, 4) }); break;
                case 4: child.Add(new SceneObject("label", new Label("Text " + all.Count, new TextStyle { Size = 30, Outline = 2 })).Size(200, 40)); break;
            }

            parent.Add(child);
            all.Add(child);
        }

        void ChangeSomething()
        {
            var one = all[random.Next(all.Count)];
            switch (random.Next(11))
            {
                case 0: one.Box.Position += new Vector2(random.Next(-30, 30), random.NextSingle() * 9); break;
                case 1: one.Get<Panel>()!.Style = one.Get<Panel>()!.Style with { Fill = Color() }; break;
                case 2: one.SetActive(!one.IsActiveSelf); break;
                case 3: one.Box.Scale = new Vector2(0.5f + random.NextSingle()); break;
                case 4 when !hasLayers: one.Box.Rotation = random.Next(-40, 40); break;
                case 5: one.SiblingIndex = random.Next(5); break;
                case 6: one.Box.Size = new Vector2(20 + random.Next(300), 20 + random.Next(300)); break;
                case 7 when one.Get<CanvasGroup>() is { } group: group.Alpha = random.NextSingle(); break;
                case 8 when one.Get<Canvas>() is { } canvas: canvas.Order = random.Next(-3, 4); break;
                case 9 when one.Find("label") is { } label: label.Get<Label>()!.Text = "Now " + random.Next(1000); break;
                case 10: Grow(); break;
            }
        }

        SKColor Color() => new((byte)random.Next(256), (byte)random.Next(256), (byte)random.Next(256), (byte)(random.Next(3) == 0 ? random.Next(100, 256) : 255));

        void AssertSame(int frame)
        {
            using var kept = _surface.Snapshot();
            using var fresh = SceneRenderer.Shot();
            using var a = kept.PeekPixels();
            using var b = fresh.PeekPixels();
            var off = 0;
            for (var y = 0; y + 3 <= 640; y += 3)
            {
                for (var x = 0; x + 3 <= 360; x += 3)
                {
                    if (IsBlockWrong(a, b, x, y))
                        off++;
                }
            }

            // Edges may fall a hair's breadth elsewhere; a place that was not drawn again is wrong in whole blocks.
            Assert.True(off == 0, $"seed {seed}, frame {frame}: {off} blocks differ");
        }

        static bool IsBlockWrong(SKPixmap a, SKPixmap b, int x, int y)
        {
            for (var i = 0; i < 9; i++)
            {
                var (left, right) = (a.GetPixelColor(x + (i % 3), y + (i / 3)), b.GetPixelColor(x + (i % 3), y + (i / 3)));
                if (Math.Abs(left.Red - right.Red) + Math.Abs(left.Green - right.Green) + Math.Abs(left.Blue - right.Blue) <= 12)
                    return false;
            }

            return true;
        }
    }

    [Fact]
    public void CanvasesGroupsMasksAndCamerasDecideWhatIsSeen()
    {
        var low = Square("low", Red, 0, 0, 100);
        var high = Square("high", Green, 50, 0, 100);
        Scenes.Root.Add(low);
        Scenes.Root.Add(high);
        Assert.Equal(Green, At(25, 0));

        low.Add(new Canvas { OverridesSorting = true, Order = 5 });
        Assert.Equal(Red, At(25, 0));
        low.Get<Canvas>()!.Order = -1;
        Assert.Equal(Green, At(25, 0));

        var outer = new SceneObject("outer", new CanvasGroup { Alpha = 0.5f }, new Mask()).Size(100, 100).At(Anchor.Center, 0, 300);
        var inner = Square("inner", SKColors.White, 50, 0, 100);
        inner.Add(new CanvasGroup { Alpha = 0.5f });
        outer.Add(inner);
        Scenes.Root.Add(outer);
        var mixed = At(30, 300).Red;
        Assert.InRange(mixed, 64 + 8, 64 + 20);
        Assert.Equal(SceneRenderer.Background, At(70, 300));

        var world = new SceneObject("world", new WorldCamera()).Size(720, 1280).At(Anchor.Center);
        world.Add(Square("creature", Blue, 200, -300, 40));
        Scenes.Root.Add(world);
        var camera = world.Get<WorldCamera>()!;
        Assert.Equal(Blue, At(200, -300));
        camera.Position = new Vector2(200, -300);
        camera.Zoom = 2;
        Assert.Equal(Blue, At(35, 0));
        Assert.Equal(new Vector2(360, 640), camera.ToPicture(new Vector2(200, -300)));
        camera.IsEnabled = false;
        Assert.Equal(Green, At(35, 0));
    }

    [Fact]
    public void ALayerIsDrawnAgainOnlyWhenSomethingInsideChanged()
    {
        var draws = 0;
        var drawing = new Drawing((painter, bounds) =>
        {
            draws++;
            painter.Fill(bounds, Red);
        });
        var layer = new SceneObject("layer", new Layer(), new CanvasGroup()).Size(100, 100);
        layer.Add(new SceneObject("inside", drawing).Size(100, 100));
        Scenes.Root.Add(layer);
        Assert.Equal(Red, At(0, 0));
        var before = draws;

        layer.Box.Position = new Vector2(60, 60);
        Assert.Equal(Red, At(100, 100));
        layer.Get<CanvasGroup>()!.Alpha = 0.5f;
        Assert.InRange(At(100, 100).Red, 120, 145);
        layer.Box.Scale = new Vector2(0.9f);
        Assert.NotEqual(Red, At(60, 60));
        Assert.Equal(before, draws);

        drawing.Redraw();
        At(0, 0);
        Assert.True(draws > before);
    }

    [Fact]
    public void WhatLiesBehindAPageIsNotDrawnWhenAllOfThePageChanges()
    {
        var draws = 0;
        var veil = new CanvasGroup { Alpha = 0.2f };
        Scenes.Root.Add(new SceneObject("world", new Drawing((painter, bounds) =>
        {
            draws++;
            painter.Fill(bounds, Red);
        })).Fill());
        var page = new SceneObject("page", new Panel(Green)).Fill();
        Scenes.Root.Add(page);
        Scenes.Root.Add(new SceneObject("veil", veil, new Panel(Blue)).Fill());
        At(0, 0);
        var before = draws;

        veil.Alpha = 0.5f;
        Assert.InRange(At(0, 0).Blue, 120, 135);
        Assert.Equal(before, draws);

        // It shows at the edge as soon as the page leaves it.
        veil.Alpha = 0;
        page.Box.Position = new Vector2(2, 0);
        Assert.Equal(Red, At(-360, 0));
    }

    [Fact]
    public void AnOffScreenViewIsDrawnOnlyWhileAPictureShowsIt()
    {
        var draws = 0;
        var view = new OffscreenView();
        var stage = new SceneObject("stage", view, new Drawing((painter, bounds) =>
        {
            draws++;
            painter.Fill(bounds, Blue);
        })).Size(200, 200);
        Scenes.Root.Add(stage);
        Assert.Equal(SceneRenderer.Background, At(0, 0));
        Assert.Equal(0, draws);

        var frame = new SceneObject("frame", new ViewPicture(view)).Size(100, 100).At(Anchor.Center, 200, 200);
        Scenes.Root.Add(frame);
        Assert.Equal(1, view.Users);
        Assert.Equal(Blue, At(240, 240));
        Assert.Equal(SceneRenderer.Background, At(0, 0));

        frame.SetActive(false);
        Assert.Equal(0, view.Users);
        Assert.Equal(SceneRenderer.Background, At(240, 240));
    }

    [Fact]
    public void AGraphicThatFailsLeavesTheOthersOnTheScreen()
    {
        Scenes.Root.Add(new SceneObject("broken", new Drawing((_, _) => throw new InvalidOperationException("no"))).Size(50, 50));
        Scenes.Root.Add(Square("fine", Green, 0, 0, 50));
        Assert.Equal(Green, At(0, 0));
    }

    private static SceneObject Square(string name, SKColor color, float x, float y, float size) =>
        new SceneObject(name, new Panel(color)).Size(size, size).At(Anchor.Center, x, y);

    /// <summary>The colour at a point counted from the screen's middle, y upwards, in units.</summary>
    private SKColor At(float x, float y)
    {
        Runtime.Step(1 / 60.0);
        _renderer.Render(_surface.Canvas);
        using var picture = _surface.Snapshot();
        using var pixels = picture.PeekPixels();
        return pixels.GetPixelColor((int)(180 + (x / 2)), (int)(320 - (y / 2)));
    }
}
