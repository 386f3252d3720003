/*
 * Lays out four cards of things that move through ready-made components, with hardly any code of
 * their own. Create calls one small builder for each exhibit, and Card puts the results in a row
 * under a heading. The first card's builders go through Place, which frames an object and attaches
 * the motion to the frame; the reeds, the button and the strip put their own objects together.
 * Nothing here starts a motion by a call: the tweens have RunOnEnable set, and the button answers
 * to clicks and holds.
 */
using System.Numerics;
using CaskmereHoldings;
using Engine;
using OrrisKit.Tweens;
using SkiaSharp;
using static OrrisKit.Samples.SampleLook;

namespace OrrisKit.Samples;

/// <summary>What moves by itself or under the finger without any code of its own.</summary>
internal static class MotionSamples
{
    private const float Tile = 130;

    private static readonly string[] Pictures = ["plants", "animals", "fungi"];

    [Sample("framework motion")]
    public static SceneObject Create() => new SceneObject("Motion", new Panel(Night), new SampleServices(), new Stage())
    {
        Text("MOTION", Title).FillTop(48, top: 18),
        new SceneObject("Cards", new Column { Spacing = 12, Padding = new Padding(16, 0) })
        {
            Card("BY ITSELF", Colour(), Turning(), Line(), Curve()),
            Card("OUT OF STEP", [.. Enumerable.Range(0, 7).Select(static _ => Reed())]),
            Card("PRESS AND HOLD", Held()),
            Card("AN ENDLESS STRIP", Strip()),
        }.Fill(top: 78),
    }.Fill();

    private static SceneObject Card(string title, params ReadOnlySpan<SceneObject> things)
    {
        var content = new SceneObject("Things", new Row { Spacing = 18, Align = Align.Center });
        foreach (var thing in things)
            content.Add(thing);
        return new SceneObject(title, new Panel(SampleLook.Card)) { Text(title, Heading).FillTop(24, top: 8, left: 18), content.Fill(18, 36, 18, 10) }.Size(0, 190);
    }

    /// <summary>
    /// The motion sits on the frame and not on the object it moves, so each tween has to be told
    /// its target through its own property.
    /// </summary>
    private static SceneObject Place(SceneObject moved, Component motion) => new SceneObject("Place", new Panel(Hollow), motion) { moved }.Size(140, 120);

    private static SceneObject Dot(float size = 50) => new SceneObject("Dot", new Panel(Chosen)).Size(size, size);

    private static SceneObject Colour()
    {
        var dot = Dot(80);
        // Both ends are white and only the alpha differs, 255 against 0x30, which is 48 or about
        // 19 percent, so the dot fades without changing its hue.
        return Place(dot, new TweenCycleColorComponent { ToChange = dot.Get<Panel>(), From = SKColors.White, To = SKColors.White.WithAlpha(0x30), Time = 1, RunOnEnable = true, Loop = true });
    }

    private static SceneObject Turning()
    {
        var picture = new SceneObject("Leaf", new Picture(Pictures[0])).Size(80, 80);
        return Place(picture, new TweenRotationComponent { ToRotate = picture, From = -40, To = 40, Time = 1, RunOnEnable = true, Loop = true, BackAndForth = true });
    }

    private static SceneObject Line()
    {
        var dot = Dot();
        return Place(dot, new TweenTransformPosition
        {
            ToMoveTransform = dot, From = new Vector2(-40, 0), To = new Vector2(40, 0), _animationCurve = Curves.EaseInOut,
            Time = 1, RunOnEnable = true, Loop = true, LoopBackAndForth = true,
        });
    }

    private static SceneObject Curve()
    {
        var dot = Dot(30);
        // The Y keys are 0, 1, 0 at times 0, 0.5 and 1, so the height peaks half way and comes
        // down again while x crosses from -50 to 50: an arc and not a slanted line.
        return Place(dot, new TweenRectTransformWhichAnimationCurve
        {
            ToMove = dot.Box, From = new Vector2(-50, -30), To = new Vector2(50, 30), _animationCurveY = Curves.Keys((0, 0), (0.5f, 1), (1, 0)),
            Time = 1, RunOnEnable = true, Loop = true, LoopBackAndForth = true,
        });
    }

    private static SceneObject Reed()
    {
        // The pivot is at the middle of the lower edge, so rotation swings the top while the foot
        // stays where it is.
        var reed = new SceneObject("Reed", new Panel(SwitchOn)).Size(14, 100).PivotAt(0.5f, 0);
        // A way of 0.25 gives 14 degrees, 0.75 gives -14, and both 0 and 1 give 0, so the loop
        // closes without a jump.
        var sway = new ClipPlayer { First = "sway", ["sway"] = new Clip(2, way => reed.Box.Rotation = 14 * MathF.Sin(way * MathF.Tau)) { Loops = true } };
        reed.Add(sway);
        // Max equals the clip's length of 2, so a random start can fall anywhere in the sway.
        // Change the two together, or the reeds will bunch up in part of it.
        reed.Add(new RandomizedAnimatorPlaybackTime { Max = 2 });
        return new SceneObject("Ground") { reed.At(Anchor.Bottom) }.Size(60, 110);
    }

    private static SceneObject Held()
    {
        var (picture, label) = (new SceneObject("Picture", new Picture(Pictures[0])).Size(90, 90), new Label("Press it", Body));
        var pictures = new ImageSpriteSwitchBehaviour { _image = picture.Get<Picture>(), _sprites = [.. Pictures] };
        // Captured by the click handler, so the count lives as long as the button does. It starts
        // at 0 because the picture already shows the first entry.
        var shown = 0;
        var button = new AnimatedButtonBehaviour
        {
            AnimationTarget = picture, HoldFunctionalityEnabled = true,
            OnClick = () =>
            {
                // The count goes up before it is used: the first click gives 1, the second 2, and
                // the third 3 % 3 = 0, back to the first picture.
                pictures.SwitchImage(++shown % Pictures.Length);
                label.Text = "A click";
            },
            OnHold = () => label.Text = "Held",
            OnHoldFinished = () => label.Text = "Let go",
        };
        return new SceneObject("Held", new Row { Spacing = 20, CrossAlign = Align.Center }, pictures)
        {
            new SceneObject("Button", button) { picture }.Size(110, 110), new SceneObject("State", label).Size(200, 30),
        }.Size(340, 120);
    }

    private static SceneObject Strip()
    {
        // With a tile of 130 the limits come to -455 and 650, and the left one lies half a tile
        // beyond the first tile at -390.
        var strip = new SlideableTilesBehaviour
        {
            _speed = 60, _usePixelPerfectPosition = true, _tileSize = new Vector2(Tile, 0), _minPosVector = new Vector2(-3.5f * Tile, 0), _maxPosVector = new Vector2(5 * Tile, 0),
        };
        var view = new SceneObject("Strip", strip, new Panel(Hollow), new Mask { Corners = 16 }).Size(640, 120);
        // Range takes a start and a count, so the places are -3 to 3, or -390 to 390 in steps of
        // 130. The lambda also adds each tile to the view, which therefore has to exist first; the
        // spread runs it once per place.
        strip._toSlide = [.. Enumerable.Range(-3, 7).Select(place =>
        {
            var picture = new Picture();
            var tile = new SlideableBackgroundTileBehaviour(new Vector2(place * Tile, 0)) { _image = picture, _possibleImages = Pictures };
            view.Add(new SceneObject("Tile", tile, picture).Size(90, 90));
            return tile;
        })];
        return view;
    }
}
