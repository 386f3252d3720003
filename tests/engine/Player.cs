using System.Numerics;
using Engine;

namespace Tarvello.Engine.Tests;

/// <summary>What a player does with mouse and keys, a sixtieth of a second for each step.</summary>
internal static class Player
{
    public static void Frames(int count)
    {
        for (; count > 0; count--)
            Runtime.Step(1 / 60.0);
    }

    public static void Tap(float x, float y) => Drag(new Vector2(x, y), Vector2.Zero);

    public static void Drag(Vector2 from, Vector2 way)
    {
        PressAt(from);
        for (var i = 1; i <= 4 && way != Vector2.Zero; i++)
            MoveTo(from + (way * i / 4));
        Release();
    }

    public static void PressAt(Vector2 place)
    {
        Input.ReportPointer(place);
        Input.ReportButton(true);
        Frames(1);
    }

    public static void MoveTo(Vector2 place)
    {
        Input.ReportPointer(place);
        Frames(1);
    }

    public static void Release()
    {
        Input.ReportButton(false);
        Frames(1);
    }

    public static void Press(Key key, bool shift = false, bool control = false)
    {
        Input.ReportKey(key, true, shift, control);
        Input.ReportKey(key, false, shift, control);
        Frames(1);
    }
}
